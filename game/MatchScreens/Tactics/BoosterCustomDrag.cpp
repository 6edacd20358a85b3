/*
 * Carries a tactic card from its slot to where it is let go. The drag begins only if the card and
 * BoostersMNG allow it. The copy then takes over the source's tactic and DragType, and its release
 * either equips a slot, in the menu, or plays the tactic on one of two named surfaces. In a match,
 * shooting is off from the copying to the release, wherever the card lands.
 */
#include "game/MatchScreens/Tactics/BoosterCustomDrag.h"

#include "engine/ui/PlayTween.h"
#include "game/Match/PartidoMNG.h"
#include "game/MatchScreens/Tactics/TacticBoostersGUI.h"
#include "game/MatchScreens/Tactics/TacticSlotConfigurer.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/JugadasMNG.h"
#include "game/Plays/TouchSwipeLauncher.h"
#include "game/Presentation/SoundMNG.h"
#include "game/Shop/BoostersMNG.h"
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {

ENGINE_COMPONENT(BoosterCustomDrag);

void BoosterCustomDrag::DescribeFields(engine::FieldList& fields) {
    DragItem::DescribeFields(fields);
    fields("use", DragType);
}

bool BoosterCustomDrag::OnDragBegins() {
    const BoostersMNG& tactics = BoostersMNG::Required();
    const auto& card = Require<TacticSlotConfigurer>();
    // Outside the menu a card must lie where its kind belongs: one that helps a play can be
    // dragged only as InGame, any other only as Comments.
    if (!card.IsDraggable() || (DragType != Type::Menu && card.HelpsPlay() != (DragType == Type::InGame))) return false;
    if (tactics.SlotsLocked || tactics.BoosterDragged || tactics.DragLocked) return false;
    // The copy moves over the screen that the card belongs to.
    for (const engine::SceneObject* screen = Object().Parent(); screen; screen = screen->Parent())
        if (engine::SceneObject* root = screen->ChildOptional("Drag_Root")) {
            // The nearest ancestor with a "Drag_Root" wins. If there is none, the drag root stays
            // as it was.
            SetDragRoot(root);
            break;
        }
    return true;
}

// The finger that holds a card neither shoots nor turns the camera.
void BoosterCustomDrag::AllowShots(bool allowed) {
    const JugadasMNG* plays = JugadasMNG::Instance();
    TouchSwipeLauncher* swipe = plays && plays->Ball() ? plays->Ball()->Swipe() : nullptr;
    if (swipe) swipe->ShootEnabled = allowed;
}

void BoosterCustomDrag::OnCopied(DragItem& source) {
    const Boosters::Type tactic = source.Require<TacticSlotConfigurer>().Tactic();
    Require<TacticSlotConfigurer>().SetConfig(tactic, true);
    // OnReleased chooses its path by this value, so the copy must have it before it is let go. The
    // cast relies on the source being a BoosterCustomDrag too.
    DragType = static_cast<const BoosterCustomDrag&>(source).DragType;
    BoostersMNG::Required().OnSliderStartDragCallback();
    if (DragType == Type::Menu) return TacticBoostersGUI::Required().SelectTactic(tactic);
    AllowShots(false);
    PartidoMNG::Required().BoosterStartDrag();
}

void BoosterCustomDrag::OnReleased(engine::SceneObject* surface) {
    BoostersMNG::Required().OnSliderEndDragCallback();
    if (DragType == Type::Menu) return Equip(Require<TacticSlotConfigurer>().Tactic(), surface);
    AllowShots(true);
    PartidoMNG::Required().BoosterEndDrag(&Object());
    Play(surface);
}

void BoosterCustomDrag::Equip(Boosters::Type tactic, const engine::SceneObject* surface) {
    // The card may land on a part of a slot, so the parents are searched as well. Anything but a
    // SlotToEquip leaves the slots as they are.
    auto* slot = surface ? surface->GetInParents<TacticSlotConfigurer>() : nullptr;
    if (slot && slot->SlotType == TacticSlotConfigurer::Type::SlotToEquip) slot->Equip(tactic);
}

void BoosterCustomDrag::Play(const engine::SceneObject* surface) {
    constexpr float EffectSeconds = 2;
    const bool onCommentary = surface && surface->Name() == "Usability_Booster";
    // Let go elsewhere, the tactic is not used, and m_lingers stays 0.
    if (!onCommentary && !(surface && surface->Name() == "Drop_Zone")) return;
    // OnDropped destroys the card after this time: 1 second over the commentary, 1.5 on the pitch.
    m_lingers = onCommentary ? 1 : 1.5F;
    SoundMNG::Required().SoundOn();
    Require<engine::PlayTween>().Play();
    Child("Effects")->SetActive(onCommentary);
    PartidoMNG::Required().BoosterUsed(EffectSeconds);
    BoostersMNG::Required().UseBooster(Boosters(Require<TacticSlotConfigurer>().Tactic()));
    if (onCommentary) TutorialManager::Required().OnBoosterTutorialMatchFinished();
}

}  // namespace kickvane
