#pragma once

#include <utility>
#include <vector>

namespace kickvane {

// What he was worth at the end of each season.
struct MarketValues {
    static std::vector<std::pair<int, int>> All();  // season and coins, the oldest first
    static void Add(int season, int value);
};

}  // namespace kickvane
