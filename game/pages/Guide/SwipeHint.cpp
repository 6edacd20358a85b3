#include "game/pages/Guide/SwipeHint.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/Widget.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Plays/JugadasMNG.h"

namespace kickvane {

ENGINE_COMPONENT(SwipeHint);

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

void SwipeHint::DescribeFields(engine::FieldList& fields) {
    fields("target", m_target);
    fields("targetName", m_targetName);
}

void SwipeHint::OnEnabled() {
    m_seconds = 0;
    ShowParts(false);
}

void SwipeHint::ShowParts(bool shown) {
    for (SceneObject* part : Object().Children()) part->SetActive(shown);
}

bool SwipeHint::FindEnds(const engine::Page& page, Vector2& from, Vector2& to) const {
    // Before his first drill he walks in while the trainer speaks.
    if (const SceneObject* trainer = Object().Parent()->ChildOptional("HelpTraining"); trainer && trainer->IsActive())
        return false;
    const JugadasMNG* plays = JugadasMNG::Instance();
    const BallShooter* ball = plays ? plays->Ball() : nullptr;
    const engine::Camera* camera = engine::Camera::Main();
    if (!ball || !camera || !ball->Object().IsActive() || ball->BallLaunched()) return false;
    if (!ball->Swipe() || ball->Swipe()->State() != BallMouseState::Idle) return false;
    const SceneObject* aim = m_targetName.empty() ? nullptr : plays->CurrentJugada()->DescendantOptional(m_targetName);
    const Vector3 target = aim ? aim->Position() : plays->CurrentJugada()->ToWorld(m_target);
    from = page.FromPixels(camera->ToScreen(ball->Position()).XY());
    to = page.FromPixels(camera->ToScreen(target).XY());
    return true;
}

void SwipeHint::OnLateFrame() {
    const engine::Page& page = *engine::Page::Of(Object());
    Vector2 from, to;
    if (!FindEnds(page, from, to)) {
        m_seconds = 0;
        return ShowParts(false);
    }
    constexpr float Wait = 0.5F, Way = 0.9F, Rest = 0.5F, FingerTip = 88;
    m_seconds += engine::Clock::RealFrameSeconds();
    if (m_seconds > Wait + Way + Rest) m_seconds = 0;
    ShowParts(true);
    const float share = std::clamp((m_seconds - Wait) / Way, 0.0F, 1.0F), eased = share * share * (3 - 2 * share);
    const Vector2 tip = from + (to - from) * eased;
    SceneObject& hand = *Child("Hand");
    hand.SetLocalPosition({tip.x + 14, tip.y - FingerTip, 0});
    hand.Require<engine::Widget>().SetAlpha(std::clamp(m_seconds / 0.2F, 0.0F, 1.0F));
    // What lies behind the finger.
    const auto dots = Child("Dots")->Children();
    for (std::size_t i = 0; i < dots.size(); ++i) {
        const float place = (static_cast<float>(i) + 1) / static_cast<float>(dots.size());
        dots[i]->SetActive(place <= eased);
        const Vector2 at = from + (to - from) * place;
        dots[i]->SetLocalPosition({at.x, at.y, 0});
    }
}

}  // namespace kickvane
