/*
 * Widens the button and moves it aside when a neighbour appears, and takes both back when the last
 * one goes.
 */
#include "game/Menus/Widgets/SharesRow.h"

#include <algorithm>
#include <utility>

#include "engine/ui/Widget.h"

namespace kickvane {

ENGINE_COMPONENT(SharesRow);

void SharesRow::DescribeFields(engine::FieldList& fields) {
    fields("button", m_button);
    fields("beside", m_beside);
}

void SharesRow::Arrange() {
    constexpr float WidthGained = 208, Shift = 112;
    const bool shares = std::ranges::any_of(m_beside, [](const auto& button) { return button->IsActiveSelf(); });
    // The changes below are relative, so they may run only when the state flips. Otherwise the
    // button would grow by 208 every frame.
    if (std::exchange(m_shares, shares) == shares) return;
    auto& button = m_button->Require<engine::Widget>();
    const float sign = shares ? 1 : -1;
    button.SetWidth(button.Width() + sign * WidthGained);
    m_button->SetLocalPosition(m_button->LocalPosition() + engine::Vector3{sign * Shift, 0, 0});
}

}  // namespace kickvane
