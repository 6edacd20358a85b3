#pragma once

#include <string>
#include <vector>

#include "game/career/Rewards/Gift.h"

namespace kickvane {

// One thing of an offer, as its table calls it: "COINS", "6000".
struct PackContent {
    std::string ItemType, ItemValue;

    // "EpicLevelBoots" are those of his level.
    Gift AsGift() const;

    // Gives all of them. Returns what he got, to be shown.
    static std::vector<Gift> Give(const std::vector<PackContent>& contents);
};

}  // namespace kickvane
