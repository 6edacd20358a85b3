#pragma once

#include <string>

namespace kickvane {

// The store's prices as the player reads them. A price keeps its currency on the side where the store has it.
class PriceTextFormatter {
public:
    static constexpr const char* NoPrice = "---";

    // "$2.50" is "$2.5", "1200" coins are "1,200"; what has no number stays as it is.
    static std::string ToPlatformDisplayPrice(const std::string& price);
    // What it cost before "80" percent were taken off; empty when that can't be told.
    static std::string DeriveOriginalPriceFromDiscount(const std::string& price, const std::string& percent);
    // The same with NoPrice.
    static std::string ToPlatformDisplayDerivedOldPrice(const std::string& price, const std::string& percent);
};

}  // namespace kickvane
