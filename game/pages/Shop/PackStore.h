#pragma once

#include <functional>
#include <string>

namespace kickvane {

// Where offers and the piggy bank are sold. It takes no real money, but coins.
class PackStore {
public:
    // In coins; empty for what isn't sold.
    static std::string PriceOf(const std::string& storeId);
    static void Buy(const std::string& storeId, std::function<void(bool bought)> finished);
};

}  // namespace kickvane
