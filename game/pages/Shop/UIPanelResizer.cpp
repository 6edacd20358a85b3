#include "game/pages/Shop/UIPanelResizer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"

namespace kickvane {

ENGINE_COMPONENT(UIPanelResizer);

void UIPanelResizer::StartTween(Stand from, Stand to, float seconds) {
    m_from = from;
    m_to = to;
    m_duration = seconds;
    const float left = std::abs((to.height - Require<engine::Panel>().ClipRegion().w) / (to.height - from.height));
    m_elapsed = std::clamp(1 - left, 0.0F, 1.0F) * seconds;
    SetEnabled(true);
}

void UIPanelResizer::OnFrame() {
    if (m_duration <= 0) return;
    m_elapsed = std::min(m_elapsed + engine::Clock::RealFrameSeconds(), m_duration);
    const float share = m_elapsed / m_duration;
    auto& panel = Require<engine::Panel>();
    engine::Vector4 region = panel.ClipRegion();
    region.y = std::lerp(m_from.centre, m_to.centre, share);
    region.w = std::lerp(m_from.height, m_to.height, share);
    panel.SetClipRegion(region);
    if (share >= 1) SetEnabled(false);
}

}  // namespace kickvane
