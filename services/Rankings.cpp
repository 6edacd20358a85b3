#include "services/Rankings.h"

#include <algorithm>
#include <array>

#include "engine/core/Text.h"

namespace services {

using engine::DateTime;
using engine::Json;

namespace {

struct League {
    const char *code, *name, *icon;
    std::array<int, 5> prizes;  // gems
};
// From the lowest to the highest.
constexpr std::array<League, Rankings::Leagues> Table{{
    {"GoalsFR", "K_RankingLeague_Bronze", "Icon_League_01", {10, 7, 5, 3, 1}},
    {"GoalsSI", "K_RankingLeague_Silver", "Icon_League_02", {16, 12, 8, 5, 2}},
    {"GoalsGO", "K_RankingLeague_Gold", "Icon_League_03", {25, 18, 12, 7, 3}},
    {"GoalsEL", "K_RankingLeague_Elite", "Icon_League_04", {40, 28, 18, 10, 5}},
    {"GoalsLE", "K_RankingLeague_Legends", "Icon_League_05", {70, 45, 30, 15, 8}},
}};
// The last place of each prize.
constexpr std::array PrizePlaces{1, 2, 3, Rankings::Movers, 20};

constexpr engine::TimeSpan Week{7 * 24 * 3600 * engine::TimeSpan::TicksPerSecond};

int LeagueOf(const std::string& code) {
    const auto found = std::ranges::find(Table, code, &League::code);
    return found == Table.end() ? 0 : static_cast<int>(found - Table.begin());
}
const char* CodeOf(int league) {
    return league < 0 || league >= Rankings::Leagues ? "" : Table[static_cast<std::size_t>(league)].code;
}

struct Standing {
    RankedPlayer player;
    int goals = 0;
};
// Among equals, who came first.
std::vector<Standing> Rank(const std::vector<RankedPlayer>& players, int week, double part) {
    std::vector<Standing> all;
    for (const RankedPlayer& player : players) all.push_back({player, player.Goals(week, part)});
    std::ranges::stable_sort(all, std::greater(), &Standing::goals);
    return all;
}

// More than the one goes up, less than the other goes down: equals go together. They move with the week.
struct Marks {
    explicit Marks(const std::vector<Standing>& rivals)
        : up(std::max(0, rivals[Rankings::Movers - 1].goals - 1)),
          down(rivals[Rankings::Rivals - Rankings::Movers].goals) {}
    int up, down;
};

template <typename Numbers>
Json ListOf(const Numbers& numbers) {
    Json list = Json::List();
    for (const int number : numbers) list.Add(number);
    return list;
}

// He stands before those with as many goals.
int PlaceOf(int goals, const std::vector<Standing>& rivals) {
    return 1 +
           static_cast<int>(std::ranges::count_if(rivals, [&](const Standing& rival) { return rival.goals > goals; }));
}

// Nobody scores more in a week. Who claims it gets the red card, and his goals don't count.
constexpr int MostGoalsAWeek = 2000;
bool IsBanned(const Json& question) { return question["goals"].Int() > MostGoalsAWeek; }
int GoalsOf(const Json& question) { return IsBanned(question) ? 0 : question["goals"].Int(); }

}  // namespace

int Rankings::WeekOf(DateTime time) { return static_cast<int>(time.ticks / Week.ticks); }  // day 0 was a Monday

std::vector<RankedPlayer> Rankings::PlayersOf(int league, int week) {
    constexpr int WeeksUntilAllAreNew = 20;
    const int first = week - week % WeeksUntilAllAreNew;
    std::vector<RankedPlayer> players;
    for (int place = 0; place < Rivals; ++place) players.push_back({league, place, first});
    for (int played = first; played < week; ++played) {
        const std::vector<Standing> end = Rank(players, played, 1);
        const Marks marks(end);
        for (const auto& [player, goals] : end)
            if ((goals > marks.up && league < Leagues - 1) || (goals < marks.down && league > 0))
                players[static_cast<std::size_t>(player.place)] = {league, player.place, played + 1};
    }
    return players;
}

Json Rankings::Answer(const std::string& path, const Json& question) {
    const DateTime now = DateTime::Parse(question["time"].Text()).value_or(DateTime{});
    const int week = WeekOf(now);
    const double part = static_cast<double>(now.ticks % Week.ticks) / static_cast<double>(Week.ticks);
    if (path == "/ranking/leagues") return LeagueTable(part, week);
    if (path == "/ranking/players")
        return Players(LeagueOf(question["league"].Text()), week, part).Set("banned", IsBanned(question));
    if (path == "/ranking/season") return Season(question);
    if (path == "/ranking/tops") return Tops(question);
    if (path == "/ranking/friends") return Friends(question, week, part);
    if (path != "/ranking/profile") return {};
    const auto player = RankedPlayer::Find(question["id"].Text());
    if (!player) return {};
    Json profile = player->Profile(week);
    for (const char* league : {"RankingLeague", "BestLeague"}) profile.Set(league, CodeOf(profile[league].Int()));
    return profile;
}

Json Rankings::LeagueTable(double part, int week) {
    Json all = Json::List();
    for (int league = 0; league < Leagues; ++league) {
        const std::vector<Standing> rivals = Rank(PlayersOf(league, week), week, part);
        const League& shown = Table[static_cast<std::size_t>(league)];
        const Marks marks(rivals);
        all.Add(Json()
                    .Set("LeagueCode", shown.code)
                    .Set("LeagueInfo", Json()
                                           .Set("LeagueName", shown.name)
                                           .Set("LeagueIcon", shown.icon)
                                           .Set("PreviousLeague", CodeOf(league - 1))
                                           .Set("NextLeague", CodeOf(league + 1))
                                           .Set("PreviousGoals", marks.down)
                                           .Set("NextGoals", marks.up)
                                           .Set("PrizeRanges", ListOf(PrizePlaces))
                                           .Set("PrizeList", ListOf(shown.prizes))));
    }
    return all;
}

Json Rankings::Players(int league, int week, double part) {
    const std::vector<RankedPlayer> players = PlayersOf(league, week);
    const std::vector<Standing> before = Rank(players, week, part - 1.0 / 7);
    Json all = Json::List();
    int place = 0;
    for (const auto& [player, goals] : Rank(players, week, part)) {
        const auto yesterday =
            std::ranges::find(before, player.place, [](const Standing& rival) { return rival.player.place; });
        all.Add(Json()
                    .Set("id", player.Id())
                    .Set("name", player.Name())
                    .Set("nation", player.Nation())
                    .Set("goals", goals)
                    .Set("climbed", static_cast<int>(yesterday - before.begin()) - place++));
    }
    constexpr double LastMinutes = 5.0 / (7 * 24 * 60);  // in which the week is counted
    return Json().Set("players", std::move(all)).Set("closed", part >= 1 - LastMinutes);
}

// How a week ended for the one who asks.
Json Rankings::Season(const Json& question) {
    const int league = LeagueOf(question["league"].Text()), week = question["week"].Int(), goals = GoalsOf(question);
    const std::vector<Standing> rivals = Rank(PlayersOf(league, week), week, 1);
    const Marks marks(rivals);
    const bool up = goals > marks.up && league < Leagues - 1, down = goals < marks.down && league > 0;
    return Json()
        .Set("LastSeasonGoals", goals)
        .Set("LastSeasonLeague", CodeOf(league))
        .Set("NextSeasonLeague", CodeOf(league + (up ? 1 : 0) - (down ? 1 : 0)))
        .Set("Position", PlaceOf(goals, rivals));
}

// The best of each league. The one who asks may be among those of his own.
Json Rankings::Tops(const Json& question) {
    constexpr int Shown = 10;
    const int week = question["week"].Int(), goals = GoalsOf(question);
    std::string name = question["name"].Text();
    std::ranges::replace_if(
        name, [](char sign) { return sign == ',' || sign == ';' || sign == '#'; }, ' ');  // they part entries
    Json tops = Json::Object();
    for (int league = 0; league < Leagues; ++league) {
        std::vector<std::string> entries;
        const std::vector<Standing> rivals = Rank(PlayersOf(league, week), week, 1);
        for (const auto& [player, scored] : rivals)
            entries.push_back(engine::format("{},{},{}", player.Name(), scored, player.Id()));
        if (goals > 0 && league == LeagueOf(question["league"].Text()))
            entries.insert(entries.begin() + PlaceOf(goals, rivals) - 1,
                           engine::format("{},{},{}", name, goals, question["id"].Text()));
        entries.resize(Shown);
        std::string list;
        for (const std::string& entry : entries) list += (list.empty() ? "" : ";") + entry;
        tops.Set(CodeOf(league), list);
    }
    return tops;
}

Json Rankings::Friends(const Json& question, int week, double part) {
    Json all = Json::List();
    for (const Json& id : question["ids"].Items()) {
        const auto player = RankedPlayer::Find(id.Text());
        if (player && player->league == LeagueOf(question["league"].Text()))
            all.Add(Json()
                        .Set("id", player->Id())
                        .Set("name", player->Name())
                        .Set("nation", player->Nation())
                        .Set("picture", player->Photo())
                        .Set("goals", player->Goals(week, part)));
    }
    return Json().Set("players", std::move(all));
}

}  // namespace services
