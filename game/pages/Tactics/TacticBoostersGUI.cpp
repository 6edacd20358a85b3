#include "game/pages/Tactics/TacticBoostersGUI.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Tween.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Tactics/TacticSlotConfigurer.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/PriceText.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(TacticBoostersGUI);

static constexpr const char* Info = "Table/Container_Info_Booster/";
static constexpr const char* BuyLevelSlot = "Table/UnLock_Buttons/Button_Buy_LevelSlot";
static constexpr const char* BuyLockedSlot = "Table/UnLock_Buttons/Button_Buy_LockedSlot";

void TacticBoostersGUI::DescribeFields(FieldList& fields) {
    fields("card", m_card);
    fields("emptyCard", m_emptyCard);
}

void TacticBoostersGUI::OnCreated() {
    m_panel = Child("Panel_Tactics");
    for (TacticSlotConfigurer* slot :
         m_panel->Child("Table/Tactics_Slots")->GetAllInChildren<TacticSlotConfigurer>(true))
        m_slots.push_back(slot);
    const auto bind = [this](const std::string& button, void (TacticBoostersGUI::*action)()) {
        m_panel->Find<Button>(button)->Tapped.Add(this, action);
    };
    bind("Button_Close", &TacticBoostersGUI::CloseTacticsPanel);
    bind(BuyLevelSlot, &TacticBoostersGUI::BuyLevelSlotButton);
    bind(BuyLockedSlot, &TacticBoostersGUI::BuyLockedSlotButton);

    const auto price = [this](const std::string& button, int gems) {
        ShowPrice(*m_panel->Find<Label>(button + "/Label_Coins"), gems);
    };
    price(BuyLevelSlot, BoostersMNG::LEVEL_SLOT_PRICE);
    price(BuyLockedSlot, BoostersMNG::PAID_SLOT_PRICE);
    BoostersMNG& tactics = BoostersMNG::Required();
    tactics.OnSlotsUpdatedCallback.AddOnce(this, &TacticBoostersGUI::Refresh);
    tactics.OnBoostersUpdatedCallback.AddOnce(this, &TacticBoostersGUI::Refresh);
}

// Common, rare and epic ones below each other.
void TacticBoostersGUI::Initialize() {
    std::array<std::vector<Boosters::Type>, 3> rows;
    for (int i = 0; i < static_cast<int>(Boosters::Type::Empty); ++i) {
        const auto tactic = static_cast<Boosters::Type>(i);
        rows[static_cast<std::size_t>(Boosters::GetBoosterRarity(tactic))].push_back(tactic);
    }
    const std::size_t columns = std::max({rows[0].size(), rows[1].size(), rows[2].size()});
    for (std::size_t column = 0; column < columns; ++column)
        for (const auto& row : rows) AddCard(column < row.size() ? row[column] : Boosters::Type::Empty);
    m_panel->Find<Grid>("Table/Table_Booster_Selection/Horizontal_Scroll/Grid")->Reposition();
}

void TacticBoostersGUI::AddCard(Boosters::Type tactic) {
    const bool isEmpty = tactic == Boosters::Type::Empty;
    SceneObject* card = Instantiate(isEmpty ? m_emptyCard : m_card,
                                    m_panel->Child("Table/Table_Booster_Selection/Horizontal_Scroll/Grid"));
    if (!card) return;
    card->SetName(Boosters::NameOf(tactic));
    if (isEmpty) return;
    auto* shown = card->Find<TacticSlotConfigurer>("Slot_Tactic_Booster");
    shown->SetConfig(tactic, true);
    m_cards.push_back(shown);
}

// --- open and closed

bool TacticBoostersGUI::IsOpen() const { return m_panel->IsActiveSelf(); }

void TacticBoostersGUI::OpenTacticsPanel() {
    if (IsOpen()) return;
    if (m_cards.empty()) Initialize();
    m_panel->SetActive(true);
    DeselectAll();
}

void TacticBoostersGUI::CloseTacticsPanel() { m_panel->SetActive(false); }

void TacticBoostersGUI::ShowHowToEquip() {
    const auto card = std::ranges::find_if(m_cards, &TacticSlotConfigurer::IsDraggable);
    if (card == m_cards.end()) return;
    const auto below = [](const TacticSlotConfigurer& shown) {
        const Vector2 middle = shown.Require<Widget>().PageRect().Centre();
        return Vector3(middle.x + 20, middle.y - 110, 0);
    };
    auto* hand = m_panel->Find<TweenPosition>("Hand");
    hand->SetFrom(below(**card));
    hand->SetTo(below(*m_slots.front()));
    hand->Object().SetActive(true);
}

void TacticBoostersGUI::Refresh() {
    if (!IsOpen()) return;
    m_panel->Child("Hand")->SetActive(false);
    const BoostersMNG& tactics = BoostersMNG::Required();
    for (TacticSlotConfigurer* card : m_cards) {
        card->SetConfig(card->Tactic(), true);
        card->MarkAsEquiped(card->IsDraggable() && tactics.IsBoosterEquiped(Boosters(card->Tactic())));
        card->Select(card->Tactic() == m_selected);
    }
    m_panel->Child(BuyLevelSlot)
        ->SetActive(tactics.SlotsState.at(BoosterSlot::Sockets::Socket2) != BoosterSlot::Type::Unlocked);
    m_panel->Child(BuyLockedSlot)
        ->SetActive(tactics.SlotsState.at(BoosterSlot::Sockets::Socket3) != BoosterSlot::Type::Unlocked);
    SetHeaderText();
}

// --- the tactic that he looks at

void TacticBoostersGUI::SelectTactic(Boosters::Type tactic) {
    m_selected = tactic;
    Refresh();
}

void TacticBoostersGUI::SetHeaderText() {
    const auto show = [this](const char* label, const std::string& key) {
        m_panel->Find<Label>(std::string(Info) + label)->SetKey(key);
    };
    if (m_selected != Boosters::Type::Empty) {
        const std::string name = "K_" + Boosters::NameOf(m_selected);
        show("Label_K_Header", name);
        return show("Label_Info", name + "_Info");
    }
    show("Label_K_Header", "K_Tactics");
    show("Label_Info",
         std::ranges::any_of(m_cards, &TacticSlotConfigurer::IsDraggable) ? "K_MatchTactics_Info" : "K_Tactics_None");
}

// --- what he can get

void TacticBoostersGUI::BuyLevelSlotButton() {
    BuySlot(BoosterSlot::Sockets::Socket2, BoostersMNG::LEVEL_SLOT_PRICE, &BoostersMNG::UnlockLevelSlot);
}

void TacticBoostersGUI::BuyLockedSlotButton() {
    BuySlot(BoosterSlot::Sockets::Socket3, BoostersMNG::PAID_SLOT_PRICE, &BoostersMNG::UnlockLockedSlot);
}

void TacticBoostersGUI::BuySlot(BoosterSlot::Sockets socket, int gems, void (BoostersMNG::*unlock)()) {
    BoostersMNG& tactics = BoostersMNG::Required();
    if (tactics.SlotsState.at(socket) == BoosterSlot::Type::Unlocked) return;
    PlayerMNG& player = PlayerMNG::Required();
    if (player.Gems() < gems) return OvPopUpMNG::Required().ShowNotEnoughGems();
    const Files::Together together;
    player.AddGems(-gems);
    (tactics.*unlock)();
    SoundMNG::Required().SoundComprar();
}

}  // namespace kickvane
