#pragma once

#include <string>
#include <vector>

#include "engine/storage/Json.h"

namespace kickvane {

// A league of the weekly ranking, as the ranking service describes it. Above it lies NextLeague, below PreviousLeague.
struct LeagueInfo {
    LeagueInfo() = default;
    LeagueInfo(std::string code, const engine::Json& info);

    std::string LeagueCode;
    std::string LeagueName;  // in the language of the moment
    std::string LeagueIcon;
    std::string PreviousLeague, NextLeague;
    int PreviousGoals = 0;                    // with fewer goals he goes down
    int NextGoals = 0;                        // with more he goes up
    std::vector<int> PrizeRanges, PrizeList;  // the last place of each prize, and the prizes, in gems

    // 0 beyond the last prize, and for a negative place.
    int PrizeOf(int place) const;
};

}  // namespace kickvane
