/*
 * Sells a thing against the player's coins after a question. Buy looks up the price, and for a
 * known one starts a task that opens the question and lifts the loading overlay. The answer comes
 * later through the popup's button, which takes the coins and hands the result to the caller's
 * callback.
 */
#include "game/Shop/PackStore.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/Career/PlayerMNG.h"
#include "game/Framework/LoadingScreen.h"
#include "game/Framework/TableLoading.h"
#include "game/Menus/PopUps/GenericPopupConfigurer.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"

namespace kickvane {

using engine::Localized;

std::string PackStore::PriceOf(const std::string& storeId) {
    const auto prices = engine::Json::Parse(LoadTableText("Resources/StorePrices").value_or(""));
    const std::string price = prices ? (*prices)[storeId].Text() : "";
    return engine::ToInt(price) > 0 ? price : "";
}

// Takes the whole price or nothing. Having just enough will do: 300 coins pay a price of 300 and
// leave 0.
static bool Pay(int price) {
    PlayerMNG& player = PlayerMNG::Required();
    const bool canPay = player.Coins() >= price;
    if (canPay)
        player.AddCoins(-price);
    else
        OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_NotEnoughCoins"));
    return canPay;
}

// The loading overlay takes all taps until the question is there.
static engine::Task<> AskToBuy(int price, std::function<void(bool)> finished) {
    co_await engine::Seconds(0.4);
    const engine::Ref question = OvPopUpMNG::Required().ShowPopUpOkAndCancelOnUpperLayer(
        Localized("K_Store_Question", engine::LocalizedNumber(price)), Localized("K_Store_Title"),
        Localized("K_Store_Buy"), Localized("K_Cancel"), [price, finished](PopUpButtons button) {
            // The question is dismissed before the answer is handed on, so a notice from Pay or a
            // popup opened by the callback comes after it.
            OvPopUpMNG::Required().DismissPopUp();
            // Pay stands behind the &&, so cancelling never touches the coins.
            finished(button == PopUpButtons::BT_OK && Pay(price));
        });
    // Without a popup no button will ever answer, so the caller hears "not bought" here.
    if (!question) finished(false);
    co_await engine::Until([question] { return !question || OvPopUpMNG::Required().CurrentPopUp(); });
    LoadingScreen::HideLS();
}

void PackStore::Buy(const std::string& storeId, std::function<void(bool)> finished) {
    if (const std::string price = PriceOf(storeId); !price.empty()) {
        engine::Forget(AskToBuy(engine::ToInt(price), std::move(finished)), "the store's question");
        return;
    }
    engine::LogError("The store doesn't sell '{}'", storeId);
    // AskToBuy isn't started on this path, so the overlay has to be lifted here.
    LoadingScreen::HideLS();
    finished(false);
}

}  // namespace kickvane
