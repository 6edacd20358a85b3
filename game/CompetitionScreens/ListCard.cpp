/*
 * Sizes a card to the rows of its list and fits a cup picture into the space below them. Each
 * change of room, content or spare window height ends in Fit, which works out the whole layout
 * again from the stored values.
 */
#include "game/CompetitionScreens/ListCard.h"

#include <algorithm>

#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "game/Menus/Widgets/TiedToPage.h"

namespace kickvane {

ENGINE_COMPONENT(ListCard);

void ListCard::SetRoom(const engine::Vector4& room) {
    m_room = room;
    Fit();
}

void ListCard::SetContent(float height, const std::string& cup) {
    m_content = height;
    m_cup = cup;
    Fit();
}

void ListCard::SetFinal() { SetContent(0, ""); }

void ListCard::OnFrame() {
    if (TiedToPage::Spare(Object()) != m_spare) Fit();
}

void ListCard::Fit() {
    constexpr float Margin = 18, LeastRows = 140, LeastCup = 280, LargestCup = 680, FinalRow = 848;
    m_spare = TiedToPage::Spare(Object());
    // The height grows by twice the spare while the centre drops by once the spare, so the top
    // edge stays put: by default at -66 + 658 = 592.
    const float room = m_room.w + 2 * m_spare, rowsTop = m_room.y + m_room.w / 2;
    Find<engine::Panel>("ScrollView")->SetClipRegion({m_room.x, m_room.y - m_spare, m_room.z, room});

    auto* base = Find<engine::Widget>("Base");
    const float rows = std::clamp(m_cup.empty() ? FinalRow + 2 * m_spare : m_content, LeastRows, room);
    const float top = base->Object().LocalPosition().y + base->Height() / 2, bottom = rowsTop - rows - Margin;
    base->SetHeight(top - bottom);
    base->Object().SetLocalPosition({0, (top + bottom) / 2, 0});

    // Rows of 500 in a room of 1316 leave 816, or 780 inside both margins, which is capped to 680.
    // Rows of 1100 leave only 180, so the cup is hidden.
    const float left = room - rows, cup = std::min(left - 2 * Margin, LargestCup);
    engine::SceneObject& atStake = *Child("At_Stake");
    atStake.SetActive(!m_cup.empty() && cup >= LeastCup);
    if (!atStake.IsActiveSelf()) return;
    auto* picture = atStake.Find<engine::Sprite>("Item_Cup");
    picture->SetSprite(m_cup);
    atStake.SetLocalScale(cup / picture->Height());
    atStake.SetLocalPosition({0, bottom - left / 2, 0});
}

}  // namespace kickvane
