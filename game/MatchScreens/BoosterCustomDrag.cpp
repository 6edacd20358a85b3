#include "game/MatchScreens/BoosterCustomDrag.h"

#include <array>

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/Match/PartidoMNG.h"
#include "game/Shop/BoostersMNG.h"

namespace kickvane {

ENGINE_COMPONENT(BoosterCustomDrag);

using engine::Sprite;

void BoosterCustomDrag::Show(Boosters::Type type, int amount, bool isUsed) {
    m_type = amount > 0 ? type : Boosters::Type::Empty;
    m_isUsed = isUsed;
    const bool isEmpty = m_type == Boosters::Type::Empty;
    constexpr std::array Rarities{"common", "special", "epic"};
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

// Focus and slow time are for the plays alone.
bool BoosterCustomDrag::OnDragBegins() {
    const BoostersMNG& tactics = *BoostersMNG::Instance();
    return m_type < Boosters::Type::Focus && !m_isUsed && !tactics.SlotsLocked && !tactics.BoosterDragged && !tactics.DragLocked;
}

void BoosterCustomDrag::OnCopied(DragItem& source) {
    const auto& card = static_cast<const BoosterCustomDrag&>(source);
    Show(card.m_type, BoostersMNG::Instance()->GetBoosterAmount(card.m_type), false);
    BoostersMNG::Instance()->OnSliderStartDragCallback();
    PartidoMNG::Instance()->BoosterStartDrag();
}

void BoosterCustomDrag::OnReleased(engine::SceneObject* surface) {
    constexpr float EffectSeconds = 2;
    BoostersMNG::Instance()->OnSliderEndDragCallback();
    const bool onPitch = surface && surface->Parent() && (surface->Name() == "Drop_Zone" || surface->Parent()->Name() == "Drag_Zone_Active");
    PartidoMNG::Instance()->BoosterEndDrag(&Object());
    if (!onPitch) return;
    PartidoMNG::Instance()->BoosterUsed(EffectSeconds);
    BoostersMNG::Instance()->UseBooster(Boosters(m_type));
}

}  // namespace kickvane
