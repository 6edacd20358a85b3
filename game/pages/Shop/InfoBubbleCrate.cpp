#include "game/pages/Shop/InfoBubbleCrate.h"

#include "engine/input/Input.h"
#include "engine/tasks/Waits.h"
#include "game/widgets/Parts/GiftCard.h"

namespace kickvane {

ENGINE_COMPONENT(InfoBubbleCrate);

engine::Task<> InfoBubbleCrate::ShowUntilTouch() {
    const auto gift = CurrentCrate.HighlightContent();
    auto* card = Find<GiftCard>("Container");
    card->Object().SetActive(gift && gift->first != "Tacticbooster");
    if (gift) card->Show(Crate::GiftOf(gift->second));
    co_await engine::Until([] { return engine::Input::PressBegan(); });
    Object().SetActive(false);
}

}  // namespace kickvane
