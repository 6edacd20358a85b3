#include "game/Shop/PackStore.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "engine/ui/Localization.h"
#include "game/Framework/TableLoading.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"

namespace kickvane {

using engine::Localized;

std::string PackStore::PriceOf(const std::string& storeId) {
    static const engine::Json prices =
        engine::Json::Parse(LoadTableText("Resources/StorePrices").value_or("")).value_or(engine::Json::Object());
    return prices[storeId].Text();
}

void PackStore::Buy(const std::string& storeId, std::function<void(bool)> finished) {
    const std::string price = PriceOf(storeId);
    auto* popups = OvPopUpMNG::Instance();
    if (price.empty() || !popups) {
        engine::LogError("The store doesn't sell '{}'", storeId);
        return finished(false);
    }
    popups->ShowPopUpOkAndCancelOnUpperLayer(engine::ReplaceAll(Localized("K_Store_NoMoney"), "$value", price),
                                             Localized("K_Store_Title"), Localized("K_Store_Take"),
                                             Localized("K_Cancel"),
                                             [popups, finished = std::move(finished)](PopUpButtons button) {
                                                 popups->DismissPopUp();
                                                 finished(button == PopUpButtons::BT_OK);
                                             });
}

}  // namespace kickvane
