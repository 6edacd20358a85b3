#include "game/widgets/Effects/TravelingParticle.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"

namespace kickvane {

ENGINE_COMPONENT(TravelingParticle);

engine::Vector3 TravelingParticle::RandomInCircle() {
    engine::RandomStream& random = engine::LooksRandom();
    const float angle = random.Real(0, 6.2831853F), radius = std::sqrt(random.Real(0, 1));
    return {std::cos(angle) * radius, std::sin(angle) * radius, 0};
}

void TravelingParticle::OnFrame() {
    const float frame = engine::Clock::FrameSeconds();
    m_seconds += frame;
    engine::SceneObject& object = Object();
    engine::Vector3 place = object.Position();
    if (m_seconds < 1) place += velocity * (frame * (1 - m_seconds));
    const engine::Vector3 way = end - place;
    const float step = frame * speed * (m_seconds < 1 ? m_seconds : m_seconds * m_seconds);
    if (way.Length() <= std::max(step, 1e-5F)) {
        object.Destroy();
        return;
    }
    object.SetPosition(place + way * (step / way.Length()));
    if (m_seconds > delayScaleReduction && object.LocalScale().x > minScale)
        object.SetLocalScale(object.LocalScale() * std::max(0.0F, 1 - scaleReductionSpeed * frame));
}

}  // namespace kickvane
