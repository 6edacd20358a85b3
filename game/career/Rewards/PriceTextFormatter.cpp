#include "game/career/Rewards/PriceTextFormatter.h"

#include <cmath>
#include <optional>

#include "engine/core/Text.h"
#include "engine/ui/LocalizedNumber.h"

namespace kickvane {

namespace {

struct Price {
    std::string before, after;  // the currency
    double amount = 0;

    static std::optional<Price> Read(const std::string& text) {
        constexpr const char* Digits = "0123456789";
        const auto first = text.find_first_of(Digits), last = text.find_last_of(Digits);
        if (first == std::string::npos) return {};
        const std::string number = text.substr(first, last - first + 1);
        if (number.find_first_not_of("0123456789.") != std::string::npos) return {};
        return Price{text.substr(0, first), text.substr(last + 1), std::stod(number)};
    }
    std::string Text() const {
        if (before.empty() && after.empty()) return engine::LocalizedNumber(static_cast<int>(std::lround(amount)));
        std::string number = engine::format("{:.2f}", amount);
        number.erase(number.find_last_not_of('0') + 1);
        if (number.ends_with('.')) number.pop_back();
        return before + number + after;
    }
};

}  // namespace

std::string PriceTextFormatter::ToPlatformDisplayPrice(const std::string& price) {
    const std::string text(engine::Trim(price));
    const auto read = Price::Read(text);
    return read ? read->Text() : text;
}

std::string PriceTextFormatter::DeriveOriginalPriceFromDiscount(const std::string& price, const std::string& percent) {
    auto read = Price::Read(std::string(engine::Trim(price)));
    const int discount = engine::ToInt(percent);
    if (!read || discount < 1 || discount > 99) return {};
    read->amount = std::round(read->amount * 100 / (100 - discount) * 100) / 100;
    return read->Text();
}

std::string PriceTextFormatter::ToPlatformDisplayDerivedOldPrice(const std::string& price, const std::string& percent) {
    const std::string old = DeriveOriginalPriceFromDiscount(price, percent);
    return old.empty() ? NoPrice : old;
}

}  // namespace kickvane
