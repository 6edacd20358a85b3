#include "game/pages/Shop/PackStore.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/PackPrices.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using engine::Localized;

std::string PackStore::PriceOf(const std::string& storeId) { return PackPriceOf(storeId); }

static bool CanPay(int price) {
    const bool canPay = PlayerMNG::Required().Coins() >= price;
    if (!canPay) OvPopUpMNG::Required().ShowNoSale(Localized("K_NotEnoughCoins"));
    return canPay;
}

// The loading overlay takes all taps until the question is there.
static engine::Task<> AskToBuy(int price, std::function<void(bool)> finished) {
    co_await engine::Seconds(0.4);
    const engine::Ref question = OvPopUpMNG::Required().ShowPopUpOkAndCancelOnUpperLayer(
        Localized("K_Store_Question", engine::LocalizedNumber(price)), Localized("K_Store_Title"),
        Localized("K_Store_Buy"), Localized("K_Cancel"), [price, finished](PopUpButtons button) {
            OvPopUpMNG::Required().DismissPopUp();
            const bool buys = button == PopUpButtons::BT_OK && CanPay(price);
            if (buys) PlayerMNG::Required().AddCoins(-price);
            finished(buys);
        });
    if (!question) finished(false);
    co_await engine::Until([question] { return !question || OvPopUpMNG::Required().CurrentPopUp(); });
    LoadingScreen::HideLS();
}

void PackStore::Buy(const std::string& storeId, std::function<void(bool)> finished) {
    const std::string price = PriceOf(storeId);
    if (price.empty()) {
        engine::LogError("The store doesn't sell '{}'", storeId);
    } else if (CanPay(engine::ToInt(price))) {
        engine::Forget(AskToBuy(engine::ToInt(price), std::move(finished)), "the store's question");
        return;
    }
    LoadingScreen::HideLS();
    finished(false);
}

}  // namespace kickvane
