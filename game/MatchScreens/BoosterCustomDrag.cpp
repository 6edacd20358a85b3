/*
 * A tactic card that the user drags onto the pitch to use it. Show sets the card's look and type,
 * and OnDragBegins decides whether it may be picked up. OnCopied then dresses the copy like its
 * source and blocks shooting, and OnReleased allows shooting again and spends the tactic if it
 * landed on the pitch. Both ends of the drag are also told to BoostersMNG and PartidoMNG.
 */
#include "game/MatchScreens/BoosterCustomDrag.h"

#include <array>

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/Match/PartidoMNG.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/JugadasMNG.h"
#include "game/Plays/TouchSwipeLauncher.h"
#include "game/Shop/BoostersMNG.h"
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {

ENGINE_COMPONENT(BoosterCustomDrag);

using engine::Sprite;

void BoosterCustomDrag::DescribeFields(engine::FieldList& fields) {
    DragItem::DescribeFields(fields);
    fields("use", m_use);
}

void BoosterCustomDrag::Show(Boosters::Type type, int amount, bool isUsed) {
    // A tactic that has run out turns into an empty card, which OnDragBegins refuses.
    m_type = amount > 0 ? type : Boosters::Type::Empty;
    m_isUsed = isUsed;
    const bool isEmpty = m_type == Boosters::Type::Empty;
    constexpr std::array Rarities{"common", "special", "epic"};
    // The rarity serves as index into the three names, so their order has to follow its values. An
    // empty card has no rarity to look up.
    const engine::Paint rarity =
        engine::Theme::GetPaint(isEmpty ? "blue1" : Rarities[static_cast<std::size_t>(Boosters::GetBoosterRarity(m_type))]);
    Find<Sprite>("Frame")->SetPaint(rarity);
    Child("Tactic")->SetActive(!isEmpty);
    if (isEmpty) return;
    Find<Sprite>("Tactic/Icon")->SetSprite(Boosters::GetBoosterSpriteName(m_type));
    Find<Sprite>("Tactic/Base_Amount")->SetPaint(rarity);
    Find<engine::Label>("Tactic/Base_Amount/Label_Amount")->SetText(engine::format("x{}", amount));
    Child("Tactic/Deselected")->SetActive(isUsed);
}

bool BoosterCustomDrag::OnDragBegins() {
    const BoostersMNG& tactics = *BoostersMNG::Instance();
    const bool helpsPlay = m_type == Boosters::Type::Focus || m_type == Boosters::Type::TimeWarp;
    // Focus and TimeWarp can be dragged only from cards for use in game, the other tactics only
    // from the rest.
    if (m_type == Boosters::Type::Empty || helpsPlay != (m_use == Use::InGame) || m_isUsed) return false;
    if (tactics.SlotsLocked || tactics.BoosterDragged || tactics.DragLocked) return false;
    // The copy moves over the screen that the card belongs to.
    for (const engine::SceneObject* screen = Object().Parent(); screen; screen = screen->Parent())
        if (engine::SceneObject* root = screen->Child("Drag_Root")) {
            // The search climbs from the parent and stops at the nearest ancestor with a
            // Drag_Root. If none has one, the drag goes on with the root unchanged.
            SetDragRoot(root);
            break;
        }
    return true;
}

// The finger that holds a card neither shoots nor turns the camera.
void BoosterCustomDrag::AllowShots(bool allowed) {
    const JugadasMNG* plays = JugadasMNG::Instance();
    TouchSwipeLauncher* swipe = plays && plays->Ball() ? plays->Ball()->Swipe() : nullptr;
    // Outside a play there is no ball and nothing to block.
    if (!swipe) return;
    swipe->ShootEnabled = allowed;
    if (!allowed) swipe->bTouchBussy = true;
}

void BoosterCustomDrag::OnCopied(DragItem& source) {
    // The cast is unchecked, so the source has to be a card of this class too.
    const auto& card = static_cast<const BoosterCustomDrag&>(source);
    Show(card.m_type, BoostersMNG::Instance()->GetBoosterAmount(card.m_type), false);
    AllowShots(false);
    BoostersMNG::Instance()->OnSliderStartDragCallback();
    PartidoMNG::Instance()->BoosterStartDrag();
}

void BoosterCustomDrag::OnReleased(engine::SceneObject* surface) {
    constexpr float EffectSeconds = 2;
    // Comes before the test of the surface, so that shooting returns after a missed drop as well.
    AllowShots(true);
    BoostersMNG::Instance()->OnSliderEndDragCallback();
    // The surface needs a parent in both cases, even when its own name already matches.
    const bool onPitch = surface && surface->Parent() && (surface->Name() == "Drop_Zone" || surface->Parent()->Name() == "Drag_Zone_Active");
    PartidoMNG::Instance()->BoosterEndDrag(&Object());
    if (!onPitch) return;
    PartidoMNG::Instance()->BoosterUsed(EffectSeconds);
    BoostersMNG::Instance()->UseBooster(Boosters(m_type));
    if (auto* tutorial = TutorialManager::Instance()) tutorial->OnBoosterTutorialMatchFinished();
}

}  // namespace kickvane
