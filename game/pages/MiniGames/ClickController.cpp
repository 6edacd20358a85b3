#include "engine/input/Input.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touch.h"
#include "game/pages/MiniGames/MemoryCard.h"
#include "game/pages/MiniGames/Shuffle.h"

namespace kickvane {

// Turns a press on the board into the pick of a card, while the cards lie still.
class ClickController : public engine::Component {
public:
    void OnFrame() override {
        const auto& board = Require<Shuffle>();
        if (!engine::Input::PressBegan() || board.oLogic.bPausa || board.banimation) return;
        const engine::SceneObject* touched = engine::Touch::ObjectAt(engine::Input::Position());
        if (auto* card = touched ? touched->GetInParents<MemoryCard>() : nullptr) card->Show();
    }
};

ENGINE_COMPONENT(ClickController);

}  // namespace kickvane
