#include "game/pages/Competitions/ListCard.h"

#include <algorithm>

#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "game/widgets/Motion/TiedToPage.h"

namespace kickvane {

ENGINE_COMPONENT(ListCard);

void ListCard::SetRoom(const engine::Vector4& room) {
    m_room = room;
    Fit();
}

void ListCard::SetContent(float height, const std::string& cup) {
    m_final = nullptr;
    m_content = height;
    m_cup = cup;
    Fit();
}

void ListCard::SetFinal(engine::SceneObject& row) {
    m_final = row.Child("Hall");
    m_grown = 0;
    Fit();
}

// Downwards, to the end of the room. The cup grows with it, and the shirts stay at its foot.
void ListCard::GrowFinal(float room) {
    constexpr float Margin = 12, CupShare = 0.4F, MostCup = 860;
    auto* stage = m_final->Find<engine::Widget>("Stage");
    const float more = room - Margin - stage->Height();
    const auto lower = [](engine::SceneObject& part, float way) {
        part.SetLocalPosition(part.LocalPosition() - engine::Up * way);
    };
    for (auto* part : {stage, m_final->Find<engine::Widget>("Light")}) part->SetHeight(part->Height() + more);
    lower(*m_final, more / 2);
    for (const char* part : {"Match", "Light/Ribbon", "Light/Shirt_01", "Light/Shirt_02"})
        lower(*m_final->Child(part), more / 2);
    m_grown += more;
    engine::SceneObject& cup = *m_final->Child("Light/Item_Cup");
    const float height = cup.Require<engine::Widget>().Height();
    cup.SetLocalScale(std::min(height + m_grown * CupShare, MostCup) / height);
}

void ListCard::OnFrame() {
    if (TiedToPage::Spare(Object()) != m_spare) Fit();
}

void ListCard::Fit() {
    constexpr float Margin = 18, LeastRows = 140, LeastCup = 280, LargestCup = 680;
    m_spare = TiedToPage::Spare(Object());
    engine::SceneObject* note = ChildOptional("Note");
    const float line = note && note->IsActiveSelf() ? note->Require<engine::Widget>().Height() : 0;
    const float room = m_room.w + 2 * m_spare - line, rowsTop = m_room.y + m_room.w / 2;
    Find<engine::Panel>("ScrollView")->SetClipRegion({m_room.x, rowsTop - room / 2, m_room.z, room});

    auto* base = Find<engine::Widget>("Base");
    if (m_final) GrowFinal(room);
    const float rows = m_final ? room : std::clamp(m_content, LeastRows, room);
    const float top = base->Object().LocalPosition().y + base->Height() / 2, bottom = rowsTop - rows - Margin;
    base->SetHeight(top - bottom);
    base->Object().SetLocalPosition({0, (top + bottom) / 2, 0});
    if (note) note->SetLocalPosition({0, bottom - line / 2, 0});

    const float left = room - rows, cup = std::min(left - 2 * Margin, LargestCup);
    engine::SceneObject& atStake = *Child("At_Stake");
    atStake.SetActive(cup >= LeastCup);
    if (!atStake.IsActiveSelf()) return;
    auto* picture = atStake.Find<engine::Sprite>("Item_Cup");
    picture->SetSprite(m_cup);
    atStake.SetLocalScale(cup / picture->Height());
    atStake.SetLocalPosition({0, bottom - line - left / 2, 0});
}

}  // namespace kickvane
