#pragma once

#include <optional>
#include <string>

#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Asks the service that ranks the players of the week. Any will do that answers these, whoever plays there:
//
// | what    | it is told          | it answers                                                             |
// |---------|---------------------|------------------------------------------------------------------------|
// | leagues |                     | a list of what LeagueInfo reads, the lowest first                      |
// | players | league, goals       | "players" of the league without him, the best first, as RankedEntry    |
// |         |                     | reads them; "closed" while a week is counted, "banned" if he is        |
// | friends | league, ids         | "players": those of them who are in that league                        |
// | profile | id                  | what RankedProfile reads                                               |
// | season  | week, league, goals | how that week ended for him, as RankingSeasonMNG::Finish reads it      |
// | tops    | the same, name, id  | the best of each league, as PodiumGUI parts them; he may be among them |
//
// Weeks are counted from the calendar's first Monday. Each question names the time of his clock too.
class RankingService {
public:
    // None without a usable answer; the log says why.
    static engine::Task<std::optional<engine::Json>> Ask(std::string what, engine::Json question);
};

}  // namespace kickvane
