#pragma once

#include "engine/scene/Component.h"
#include "game/career/Tactics/Boosters.h"

namespace kickvane {

// Shows a tactic on a card: in the collection, in a slot that is filled before the match, or in a slot of the match.
// Slots follow what they hold by themselves.
class TacticSlotConfigurer : public engine::Component {
public:
    enum class Type { Booster, SlotToEquip, SlotToUse };

    Type SlotType = Type::Booster;
    BoosterSlot Slot;

    // Grey and fixed while the player has none.
    void SetConfig(Boosters::Type tactic, bool draggable);
    void SetUsedBooster();
    void UpdateSlot();
    Boosters::Type Tactic() const { return m_tactic; }
    bool IsDraggable() const { return m_isDraggable; }
    // Dragged while a play runs; all others between the plays.
    bool HelpsPlay() const { return Boosters::EffectOf(m_tactic) == Boosters::Effect::Aim; }

    void Select(bool selected);
    void MarkAsEquiped(bool equipped);
    bool IsLocked() const;
    // Takes the tactic along, unless the slot is locked or another one holds it already.
    bool Equip(Boosters::Type tactic);

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    void OnButtonClick();
    void ShowLock(BoosterSlot::Type lock);
    void Land();

    Boosters::Type m_tactic = Boosters::Type::Empty;
    bool m_isDraggable = false;
};

}  // namespace kickvane
