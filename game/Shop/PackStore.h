#pragma once

#include <functional>
#include <string>

namespace kickvane {

// Where things are sold for real money. This one takes none: it asks the player whether he would buy.
class PackStore {
public:
    // "$2.99"; empty for what isn't sold.
    static std::string PriceOf(const std::string& storeId);
    static void Buy(const std::string& storeId, std::function<void(bool bought)> finished);
};

}  // namespace kickvane
