/*
 * Checks for a fresh press in each frame and calls Show on the card that the touched object
 * belongs to.
 */
#include "game/MiniGames/Pairs/ClickController.h"

#include "engine/input/Input.h"
#include "engine/ui/Touch.h"
#include "game/MiniGames/Pairs/MemoryCard.h"
#include "game/MiniGames/Pairs/Shuffle.h"

namespace kickvane {

ENGINE_COMPONENT(ClickController);

void ClickController::OnFrame() {
    const auto& board = Require<Shuffle>();
    if (!engine::Input::PressBegan() || board.oLogic.bPausa || board.banimation) return;
    const engine::SceneObject* touched = engine::Touch::ObjectAt(engine::Input::Position());
    // A press can hit nothing, or something outside a card; card is null then.
    if (auto* card = touched ? touched->GetInParents<MemoryCard>() : nullptr) card->Show();
}

}  // namespace kickvane
