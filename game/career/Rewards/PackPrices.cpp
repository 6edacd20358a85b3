#include "game/career/Rewards/PackPrices.h"

#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

std::string PackPriceOf(const std::string& storeId) {
    const auto prices = engine::Json::Parse(LoadTableText("Resources/StorePrices").value_or(""));
    const std::string price = prices ? (*prices)[storeId].Text() : "";
    return engine::ToInt(price) > 0 ? price : "";
}

}  // namespace kickvane
