#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/storage/Json.h"
#include "services/RankedPlayers.h"

namespace services {

// Five leagues, in which players are ranked by the goals of a week, Monday to Sunday. Whoever asks has a place among
// them: he brings his own goals. Questions name the time, so that a game whose clock was set sees the ranking of then.
// All answers follow from PlayersAt, so that no two of them contradict each other.
class Rankings {
public:
    // "/ranking/leagues" and so on; none for an unknown path.
    static engine::Json Answer(const std::string& path, const engine::Json& question);

    static constexpr int Leagues = 5, AllPlayers = 195;  // their leagues have about 39, as equals move together
    static constexpr int Movers = 8;  // so many go up, and as many down; equals share the better fate

    using League = std::vector<RankedPlayer>;  // the best of the week first; among equals, who came first
    using World = std::array<League, Leagues>;
    static constexpr int HoursAWeek = 7 * 24;
    static int WeekOf(engine::DateTime time);
    // How all stand after so many hours of the week. Goals are counted on the hour.
    static World PlayersAt(int week, int hours = HoursAWeek);

private:
    static engine::Json LeagueTable(const World& world);
    static engine::Json Players(int league, int week, int hours);
    static engine::Json Season(const engine::Json& question);
    static engine::Json Tops(const engine::Json& question);
    static engine::Json Friends(const engine::Json& question, const World& world);
    static engine::Json Profile(const std::string& id, int week, int hours);
};

}  // namespace services
