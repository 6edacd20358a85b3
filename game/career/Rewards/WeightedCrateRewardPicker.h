#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/Random.h"
#include "engine/storage/Json.h"
#include "game/career/Rewards/Crate.h"

namespace kickvane {

struct WeightedCrateRewardEntry {
    std::string ResultItem;
    int Weight = 0;  // below 0 counts as 0
};

// Draws the gifts of a crate.
class WeightedCrateRewardPicker {
public:
    static constexpr int DefaultPickCount = 3;

    static std::vector<WeightedCrateRewardEntry> ParseNodesFromTablesRoot(const engine::Json* root,
                                                                          const std::string& tableId);
    // Each entry at most once, in the order of drawing; fewer when no weight is left.
    static std::vector<WeightedCrateRewardEntry> PickWithoutReplacement(std::vector<WeightedCrateRewardEntry> entries,
                                                                        int count,
                                                                        engine::RandomStream* random = nullptr);
    // Kind and name of three gifts, with as many tactics among them as the crate guarantees.
    static std::vector<std::pair<std::string, std::string>> PickDefaultRewardsAsKeyValueList(Crate::Type type);
    // How likely each gift is among those three, the likeliest first.
    static std::vector<std::pair<std::string, double>> ChancesOf(Crate::Type type);
};

}  // namespace kickvane
