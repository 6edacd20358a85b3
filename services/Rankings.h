#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/storage/Json.h"
#include "services/RankedPlayers.h"

namespace services {

// Five leagues, in which players are ranked by the goals of a week, Monday to Sunday. Whoever asks has a place among
// them: he brings his own goals. Questions name the time, so that a game whose clock was set sees the ranking of then.
class Rankings {
public:
    // "/ranking/leagues" and so on; none for an unknown path.
    static engine::Json Answer(const std::string& path, const engine::Json& question);

    static constexpr int Leagues = 5;
    static constexpr int Rivals = 39;  // with the one who asks there are 40
    static constexpr int Movers = 8;   // so many go up, and as many down; equals share the better fate

    static int WeekOf(engine::DateTime time);
    // Who plays in a league in a week. The best and the last of one week are others in the next.
    static std::vector<RankedPlayer> PlayersOf(int league, int week);

private:
    static engine::Json LeagueTable(double part, int week);
    static engine::Json Players(int league, int week, double part);
    static engine::Json Season(const engine::Json& question);
    static engine::Json Tops(const engine::Json& question);
    static engine::Json Friends(const engine::Json& question, int week, double part);
};

}  // namespace services
