#include "game/pages/Tactics/TacticSlotConfigurer.h"

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Tween.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Tactics/TacticBoostersGUI.h"
#include "game/pages/Tactics/TacticColors.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(TacticSlotConfigurer);

void TacticSlotConfigurer::DescribeFields(FieldList& fields) {
    fields("type", SlotType);
    fields("socket", Slot.Socket);
}

void TacticSlotConfigurer::OnCreated() {
    Require<Button>().Tapped.AddOnce(this, &TacticSlotConfigurer::OnButtonClick);
    BoostersMNG& tactics = BoostersMNG::Required();
    if (SlotType == Type::Booster) return;
    for (Event<>* event :
         {&tactics.OnSlotsUpdatedCallback, &tactics.OnBoostersDataLoadedCallback, &tactics.OnBoostersUpdatedCallback})
        event->AddOnce(this, &TacticSlotConfigurer::UpdateSlot);
    UpdateSlot();
}

// --- its looks

void TacticSlotConfigurer::SetConfig(Boosters::Type tactic, bool draggable) {
    m_tactic = tactic;
    const int amount = BoostersMNG::Required().GetBoosterAmount(tactic);
    const bool isEmpty = tactic == Boosters::Type::Empty;
    m_isDraggable = draggable && amount > 0;
    const Paint rarity = isEmpty ? Theme::GetPaint("blue1") : PaintOf(tactic);
    Find<Sprite>("Frame")->SetPaint(rarity);
    Child("Tactic")->SetActive(!isEmpty);
    Child("Empty_Slot")->SetActive(isEmpty && SlotType == Type::SlotToEquip);
    if (auto* name = Object().Parent()->FindOptional<Label>("Label_K_Tactic_Name"))
        name->SetText(isEmpty ? "" : Localized("K_" + Boosters::NameOf(tactic)));
    if (isEmpty) return;
    Find<Sprite>("Tactic/Icon")->SetSprite(Boosters::GetBoosterSpriteName(tactic));
    Find<Sprite>("Tactic/Base_Amount")->SetPaint(rarity);
    Find<Label>("Tactic/Base_Amount/Label_Amount")->SetText(format("{:02}", amount));
    Child("Tactic/Deselected")->SetActive(amount == 0);
}

void TacticSlotConfigurer::SetUsedBooster() {
    Child("Tactic/Deselected")->SetActive(true);
    m_isDraggable = false;
}

void TacticSlotConfigurer::UpdateSlot() {
    const BoostersMNG& tactics = BoostersMNG::Required();
    const Boosters::Type held = tactics.Slots.at(Slot.Socket), before = m_tactic;
    const bool isFilled = !IsLocked() && tactics.GetBoosterAmount(held) > 0;
    SetConfig(isFilled ? held : Boosters::Type::Empty, SlotType == Type::SlotToUse);
    ShowLock(tactics.SlotsState.at(Slot.Socket));
    if (tactics.SlotsLockedMatch.at(Slot.Socket)) SetUsedBooster();
    if (SlotType == Type::SlotToEquip && isFilled && held != before) Land();
}

void TacticSlotConfigurer::Land() {
    SceneObject& tactic = *Child("Tactic");
    tactic.SetLocalScale({1.35F, 1.35F, 1});
    BeginTween<TweenScale>(tactic, 0.25F, One3);
}

void TacticSlotConfigurer::ShowLock(BoosterSlot::Type lock) {
    Child("Lock_Gems")->SetActive(lock == BoosterSlot::Type::Locked);
    Child("Lock_Gems_Level")->SetActive(lock == BoosterSlot::Type::LockedLevel);
    if (lock != BoosterSlot::Type::Unlocked) Child("Empty_Slot")->SetActive(false);
    Find<Label>("Lock_Gems_Level/Label_User_Level")->SetText(std::to_string(BoostersMNG::LEVEL_SLOT_UNLOCK_LEVEL));
}

void TacticSlotConfigurer::Select(bool selected) { Child("Selection")->SetActive(selected); }
void TacticSlotConfigurer::MarkAsEquiped(bool equipped) { Child("Tactic/Active")->SetActive(equipped); }

// --- what he does with it

bool TacticSlotConfigurer::IsLocked() const {
    return BoostersMNG::Required().SlotsState.at(Slot.Socket) != BoosterSlot::Type::Unlocked;
}

bool TacticSlotConfigurer::Equip(Boosters::Type tactic) {
    BoostersMNG& tactics = BoostersMNG::Required();
    if (IsLocked() || tactics.GetBoosterAmount(tactic) == 0 || tactics.IsBoosterEquiped(Boosters(tactic))) return false;
    tactics.Equip(Boosters(tactic), Slot.Socket);
    SoundMNG::Required().SoundOn();
    return true;
}

void TacticSlotConfigurer::OnButtonClick() {
    auto* panel = TacticBoostersGUI::Instance();
    if (!panel || SlotType == Type::SlotToUse || BoostersMNG::Required().SlotsLocked()) return;
    // On the way to a guided match nothing leads aside.
    if (GuideProgress::Required().CurrentStep < GuideProgress::TutorialSteps::End &&
        !MenuScene::Required().MainNavPanel()->IsActive())
        return;
    if (SlotType == Type::Booster)
        panel->SelectTactic(m_tactic);
    else
        panel->OpenTacticsPanel();
}

}  // namespace kickvane
