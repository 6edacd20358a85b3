#include "game/Shop/PackStore.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "game/Framework/LoadingScreen.h"
#include "game/Framework/TableLoading.h"
#include "game/Menus/PopUps/GenericPopupConfigurer.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"

namespace kickvane {

using engine::Localized;

std::string PackStore::PriceOf(const std::string& storeId) {
    static const engine::Json prices =
        engine::Json::Parse(LoadTableText("Resources/StorePrices").value_or("")).value_or(engine::Json::Object());
    return prices[storeId].Text();
}

// The loading overlay takes all taps until the question is there.
static engine::Task<> AskToTake(std::string price, std::function<void(bool)> finished) {
    co_await engine::Seconds(0.4);
    const engine::Ref question = OvPopUpMNG::Required().ShowPopUpOkAndCancelOnUpperLayer(
        Localized("K_Store_NoMoney", price), Localized("K_Store_Title"), Localized("K_Store_Take"),
        Localized("K_Cancel"), [finished](PopUpButtons button) {
            OvPopUpMNG::Required().DismissPopUp();
            finished(button == PopUpButtons::BT_OK);
        });
    if (!question) finished(false);
    co_await engine::Until([question] { return !question || OvPopUpMNG::Required().CurrentPopUp(); });
    LoadingScreen::HideLS();
}

void PackStore::Buy(const std::string& storeId, std::function<void(bool)> finished) {
    if (const std::string price = PriceOf(storeId); !price.empty()) {
        engine::Forget(AskToTake(price, std::move(finished)), "the store's question");
        return;
    }
    engine::LogError("The store doesn't sell '{}'", storeId);
    LoadingScreen::HideLS();
    finished(false);
}

}  // namespace kickvane
