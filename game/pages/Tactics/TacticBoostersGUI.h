#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Tactics/Boosters.h"

namespace kickvane {

class BoostersMNG;
class TacticSlotConfigurer;

// Where the player plans his next match: all tactics that there are, with how many he has of each, and his slots. A
// tactic is dragged into a slot.
class TacticBoostersGUI : public engine::Component, public engine::Single<TacticBoostersGUI> {
public:
    void OpenTacticsPanel();
    void CloseTacticsPanel();
    bool IsOpen() const;
    // By a hand, until he does something himself.
    void ShowHowToEquip();

    // Tells what it does.
    void SelectTactic(Boosters::Type tactic);
    void DeselectAll() { SelectTactic(Boosters::Type::Empty); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    void Initialize();
    void AddCard(Boosters::Type tactic);
    void Refresh();
    void SetHeaderText();
    void BuyLevelSlotButton();
    void BuyLockedSlotButton();
    void BuySlot(BoosterSlot::Sockets socket, int gems, void (BoostersMNG::*unlock)());

    engine::TemplateName m_card, m_emptyCard;
    engine::Ref<engine::SceneObject> m_panel;
    std::vector<engine::Ref<TacticSlotConfigurer>> m_cards, m_slots;
    Boosters::Type m_selected = Boosters::Type::Empty;
};

}  // namespace kickvane
