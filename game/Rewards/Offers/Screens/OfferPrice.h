#pragma once

#include <string>

namespace engine {
class Label;
}

namespace kickvane {

// What an offer costs, and next to it what it would have cost, struck through.
class OfferPrice {
public:
    static void Show(engine::Label& now, const std::string& price);
    static void ShowOld(engine::Label& old, const std::string& price, const std::string& percent);
};

}  // namespace kickvane
