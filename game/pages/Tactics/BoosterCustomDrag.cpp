#include "engine/ui/DragItem.h"
#include "engine/ui/PlayTween.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Tactics/Boosters.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Tactics/TacticBoostersGUI.h"
#include "game/pages/Tactics/TacticSlotConfigurer.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

// Lets a tactic be dragged: before a match into a slot, in a match onto the pitch, where it is played. The match's
// clock stands still while it is held.
class BoosterCustomDrag : public engine::DragItem {
public:
    // Where the card lies: some tactics serve the match, others a play.
    enum class Type { Menu, InGame, Comments };

    Type DragType = Type::Comments;

    void DescribeFields(engine::FieldList& fields) override {
        DragItem::DescribeFields(fields);
        fields("use", DragType);
    }

protected:
    bool OnDragBegins() override {
        const auto& card = Require<TacticSlotConfigurer>();
        if (!card.IsDraggable() || (DragType != Type::Menu && card.HelpsPlay() != (DragType == Type::InGame)))
            return false;
        if (BoostersMNG::Required().DragLocked()) return false;
        if (DragType == Type::Comments && PartidoMNG::Required().IsMiniJuegoTime()) return false;  // he is called
        // The copy moves over the screen that the card belongs to.
        for (const engine::SceneObject* screen = Object().Parent(); screen; screen = screen->Parent())
            if (engine::SceneObject* root = screen->ChildOptional("Drag_Root")) {
                SetDragRoot(root);
                break;
            }
        return true;
    }
    void OnCopied(DragItem& source) override {
        const Boosters::Type tactic = source.Require<TacticSlotConfigurer>().Tactic();
        Require<TacticSlotConfigurer>().SetConfig(tactic, true);
        DragType = static_cast<const BoosterCustomDrag&>(source).DragType;
        BoostersMNG::Required().OnSliderStartDragCallback();
        if (DragType == Type::Menu) return TacticBoostersGUI::Required().SelectTactic(tactic);
        AllowShots(false);
        PartidoMNG::Required().BoosterStartDrag();
    }
    void OnReleased(engine::SceneObject* surface) override {
        BoostersMNG::Required().OnSliderEndDragCallback();
        if (DragType == Type::Menu) return Equip(Require<TacticSlotConfigurer>().Tactic(), surface);
        AllowShots(true);
        PartidoMNG::Required().BoosterEndDrag(&Object());
        Play(surface);
    }
    void OnDropped() override { Object().Destroy(m_lingers); }

private:
    // The finger that holds a card neither shoots nor turns the camera.
    static void AllowShots(bool allowed) {
        const JugadasMNG* plays = JugadasMNG::Instance();
        TouchSwipeLauncher* swipe = plays && plays->Ball() ? plays->Ball()->Swipe() : nullptr;
        if (swipe) swipe->ShootEnabled = allowed;
    }
    static void Equip(Boosters::Type tactic, const engine::SceneObject* surface) {
        auto* slot = surface ? surface->GetInParents<TacticSlotConfigurer>() : nullptr;
        if (slot && slot->SlotType == TacticSlotConfigurer::Type::SlotToEquip) slot->Equip(tactic);
    }
    void Play(const engine::SceneObject* surface) {
        const bool onCommentary = surface && surface->Name() == "Usability_Booster";
        if (!onCommentary && !(surface && surface->Name() == "Drop_Zone")) return;
        m_lingers = onCommentary ? 1 : 1.5F;
        SoundMNG::Required().SoundOn();
        Require<engine::PlayTween>().Play();
        Child("Effects")->SetActive(onCommentary);
        BoostersMNG::Required().UseBooster(Boosters(Require<TacticSlotConfigurer>().Tactic()));
        if (onCommentary) TutorialManager::Required().OnBoosterTutorialMatchFinished();
    }

    float m_lingers = 0;  // seconds; a card that was played is seen for a moment
};
ENGINE_COMPONENT(BoosterCustomDrag);

}  // namespace kickvane
