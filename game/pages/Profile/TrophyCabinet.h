#pragma once

#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"

namespace kickvane {

struct CompetitionHistory;
enum class PlayerAward;

// What a footballer has won: each competition and each personal award once, with the seasons in which he won it.
class TrophyCabinet {
public:
    struct Win {
        int year = 0;
        std::string competition, team;  // localized
        std::string nation;             // of the club
    };
    struct Trophy {
        std::string sprite;
        std::vector<Win> wins;
    };
    using Seasons = engine::OrderedMap<int, std::vector<CompetitionHistory>>;
    using Awards = engine::OrderedMap<int, std::vector<PlayerAward>>;

    // Competitions in the order of their first win, then the awards. Awards count for seasons in the history only.
    static std::vector<Trophy> Of(const Seasons& seasons, const Awards& awards, const std::string& nationTLA);
    static std::string KeyOf(PlayerAward award);  // of its name
    static int YearOf(int season);                // as the calendar has it
};

}  // namespace kickvane
