/*
 * Lowers the parent page when shown and lets it rise within 0.22 seconds of real time. This object
 * is moved against the page by the same step, so it seems to stand still.
 */
#include "game/Menus/Widgets/PageEntrance.h"

#include <algorithm>

#include "engine/core/Clock.h"

namespace kickvane {

ENGINE_COMPONENT(PageEntrance);

namespace {
constexpr float Seconds = 0.22F, Depth = 70;
}

void PageEntrance::OnEnabled() {
    m_left = Seconds;
    MoveTo(Depth);
}

void PageEntrance::OnFrame() {
    if (m_left <= 0) return;
    m_left = std::max(m_left - engine::Clock::RealFrameSeconds(), 0.0F);
    const float part = m_left / Seconds;
    // Squaring makes the page slow down as it arrives: with half the time left it is only 70 *
    // 0.25 = 17.5 units below its place.
    MoveTo(Depth * part * part);
}

// By steps, so that others may move the page meanwhile.
void PageEntrance::MoveTo(float depth) {
    engine::SceneObject* page = Object().Parent();
    if (!page || depth == m_depth) return;
    const engine::Vector3 step = engine::Up * (m_depth - depth);
    page->SetLocalPosition(page->LocalPosition() + step);
    Object().SetLocalPosition(Object().LocalPosition() - step);
    m_depth = depth;
}

}  // namespace kickvane
