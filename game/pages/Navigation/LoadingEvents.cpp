#include "game/pages/Navigation/LoadingEvents.h"

#include "engine/core/Clock.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(LoadingEvents);
ENGINE_COMPONENT(BallAnimation);
}  // namespace

void LoadingEvents::DescribeFields(engine::FieldList& fields) {
    fields("tweenFullscreen", m_tweenFullscreen);
    fields.Optional("tweenPanel", m_tweenPanel);
}
void LoadingEvents::IntroAnimEvent() {
    for (engine::Tween* tween : {m_tweenFullscreen.Get(), m_tweenPanel.Get()})
        if (tween) tween->PlayForward();
}
void LoadingEvents::OutroAnimEvent() {
    for (engine::Tween* tween : {m_tweenFullscreen.Get(), m_tweenPanel.Get()})
        if (tween) tween->PlayReverse();
}

void BallAnimation::DescribeFields(engine::FieldList& fields) { fields("speed", m_degreesPerSecond); }

void BallAnimation::SetState(int state) {
    if (std::exchange(m_state, state) != Outro && state == Outro)
        if (auto* events = Object().GetInParents<LoadingEvents>()) events->OutroAnimEvent();
}
void BallAnimation::OnEnabled() {
    if (auto* events = Object().GetInParents<LoadingEvents>()) events->IntroAnimEvent();
}
void BallAnimation::OnFrame() {
    const float degrees = -m_degreesPerSecond * engine::Clock::RealFrameSeconds();
    Object().SetLocalRotation(Object().LocalRotation() * engine::Quaternion::AngleAxis(degrees, engine::Forward));
}

}  // namespace kickvane
