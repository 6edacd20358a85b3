#pragma once

#include <string>
#include <vector>

namespace kickvane {

// One thing of an offer: "COINS", "6000".
struct PackContent {
    std::string ItemType, ItemValue;

    static constexpr int HelperMatches = 15;  // for which a trainer or an agent comes

    // Its name in the shop; "EpicLevelBoots" are those of his level.
    std::string Thing() const;
    // What he gets for it now, as an entry of a reward code: "Coins,6000". Empty for kinds that there are not.
    std::string RewardEntry() const;

    // Gives all of them; what can't be given is logged and left out. Returns what he got, to be shown.
    static std::vector<std::string> Give(const std::vector<PackContent>& contents);
};

}  // namespace kickvane
