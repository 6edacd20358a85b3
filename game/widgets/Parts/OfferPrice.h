#pragma once

#include <string>

#include "engine/ui/Label.h"

namespace kickvane {

struct OfferPack;

// What an offer costs, and next to it what it would have cost, struck through.
class OfferPrice {
public:
    // That of a server's pack comes with it.
    static std::string Of(const OfferPack& pack);
    static void Show(engine::Label& now, const std::string& price);
    static void ShowOld(engine::Label& old, const std::string& price, const std::string& percent);
};

}  // namespace kickvane
