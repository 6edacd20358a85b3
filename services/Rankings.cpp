#include "services/Rankings.h"

#include <algorithm>
#include <set>
#include <utility>

#include "engine/core/Text.h"

namespace services {

using engine::DateTime;
using engine::Json;
using engine::TimeSpan;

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

constexpr TimeSpan Week{Rankings::HoursAWeek * 3600 * TimeSpan::TicksPerSecond};

int LeagueOf(const std::string& code) {
    const auto found = std::ranges::find(Table, code, &League::code);
    return found == Table.end() ? 0 : static_cast<int>(found - Table.begin());
}
const char* CodeOf(int league) {
    return league < 0 || league >= Rankings::Leagues ? "" : Table[static_cast<std::size_t>(league)].code;
}

// More than the one goes up, less than the other goes down: equals go together. They move with the week.
struct Marks {
    explicit Marks(const Rankings::League& rivals) : up(std::max(0, rivals[Rankings::Movers - 1].weekGoals - 1)) {
        constexpr std::size_t Stay = Rankings::AllPlayers / Rankings::Leagues - Rankings::Movers;
        down = rivals[std::min(Stay, rivals.size() - 1)].weekGoals;
    }
    int up, down;

    // By how many leagues a week takes who plays in this one.
    int MoveOf(int goals, int league) const {
        return goals > up && league < Rankings::Leagues - 1 ? 1 : goals < down && league > 0 ? -1 : 0;
    }
};

template <typename Numbers>
Json ListOf(const Numbers& numbers) {
    Json list = Json::List();
    for (const int number : numbers) list.Add(number);
    return list;
}

// He stands before those with as many goals.
int PlaceOf(int goals, const Rankings::League& rivals) {
    return 1 +
           static_cast<int>(std::ranges::count_if(rivals, [&](const auto& rival) { return rival.weekGoals > goals; }));
}

// How many look at the page of who ended a week there; some of them like him.
int VisitorsOf(int league, int place) { return 40 * (league + 1) / (place + 2); }
int LikesOf(int visitors) { return visitors / 5; }

// --- from week to week

using World = Rankings::World;

void Play(Rankings::League& players, int week, int hours) {
    for (RankedPlayer& player : players) {
        for (const RankedPlayer::Match& match : player.MatchesOf(week))
            if (match.hour < hours) {
                ++player.matches;
                player.weekGoals += match.goals;
            }
        player.goals += player.weekGoals;
        player.bestGoals = std::max(player.bestGoals, player.weekGoals);
    }
    std::ranges::stable_sort(players, std::greater(), &RankedPlayer::weekGoals);
    int place = 0;
    for (RankedPlayer& player : players)
        if (++place; player.weekGoals > 0 && (player.bestPlace == 0 || place < player.bestPlace))
            player.bestPlace = place;
}

World BeginningAfter(World end, int week) {
    World next;
    for (int league = 0; league < Rankings::Leagues; ++league) {
        Rankings::League& players = end[static_cast<std::size_t>(league)];
        const Marks marks(players);
        int place = 0;
        for (RankedPlayer& player : players) {
            const int visitors = VisitorsOf(league, ++place);
            player.views += visitors;
            player.likes += LikesOf(visitors);
            player.league += marks.MoveOf(std::exchange(player.weekGoals, 0), league);
            player.bestLeague = std::max(player.league, player.bestLeague);
            if (player.HasEnded(week + 1))
                player = {.number = player.number, .careers = player.careers + 1, .firstWeek = week + 1};
            next[static_cast<std::size_t>(player.league)].push_back(player);
        }
    }
    return next;
}

World FirstWeek(int week) {
    World world;
    for (int number = 0; number < Rankings::AllPlayers; ++number) {
        const int league = number * Rankings::Leagues / Rankings::AllPlayers;
        world[static_cast<std::size_t>(league)].push_back(
            {.number = number, .firstWeek = week, .league = league, .bestLeague = league});
    }
    return world;
}

// Kept as far as they have been asked for, since each follows from the one before.
const World& BeginningOf(int week) {
    constexpr int AllAreNewAfter = 1200;  // weeks: the last time in November 2024
    static std::vector<World> weeks;
    static int first = -1;
    if (const int start = week - week % AllAreNewAfter; std::exchange(first, start) != start)
        weeks = {FirstWeek(start)};
    while (first + std::ssize(weeks) <= week) {
        World last = weeks.back();
        const int played = first + static_cast<int>(weeks.size()) - 1;
        for (Rankings::League& league : last) Play(league, played, Rankings::HoursAWeek);
        weeks.push_back(BeginningAfter(std::move(last), played));
    }
    return weeks[static_cast<std::size_t>(week - first)];
}

// Nobody scores more in a week. Who claims it gets the red card, and his goals don't count.
constexpr int MostGoalsAWeek = 2000;
bool IsBanned(const Json& question) { return question["goals"].Int() > MostGoalsAWeek; }
int GoalsOf(const Json& question) { return IsBanned(question) ? 0 : question["goals"].Int(); }

}  // namespace

int Rankings::WeekOf(DateTime time) { return static_cast<int>(time.ticks / Week.ticks); }  // day 0 was a Monday

Rankings::World Rankings::PlayersAt(int week, int hours) {
    constexpr int YearTenThousand = 521'775;  // a damaged record may name any week
    week = std::clamp(week, 0, YearTenThousand);
    World world = BeginningOf(week);
    for (League& league : world) Play(league, week, hours);
    return world;
}

Json Rankings::Answer(const std::string& path, const Json& question) {
    const DateTime now = DateTime::Parse(question["time"].Text()).value_or(DateTime{});
    const int week = WeekOf(now);
    const int hours = static_cast<int>(TimeSpan{now.ticks % Week.ticks}.TotalHours());
    if (path == "/ranking/leagues") return LeagueTable(PlayersAt(week, hours));
    if (path == "/ranking/players")
        return Players(LeagueOf(question["league"].Text()), week, hours)
            .Set("closed", WeekOf(now + TimeSpan::Minutes(5)) > week)  // while the week is counted
            .Set("banned", IsBanned(question));
    if (path == "/ranking/season") return Season(question);
    if (path == "/ranking/tops") return Tops(question);
    if (path == "/ranking/friends") return Friends(question, PlayersAt(week, hours));
    if (path == "/ranking/profile") return Profile(question["id"].Text(), week, hours);
    return {};
}

Json Rankings::LeagueTable(const World& world) {
    Json all = Json::List();
    for (int league = 0; league < Leagues; ++league) {
        const auto place = static_cast<std::size_t>(league);
        const Marks marks(world[place]);
        all.Add(Json()
                    .Set("LeagueCode", CodeOf(league))
                    .Set("LeagueInfo", Json()
                                           .Set("LeagueName", Table[place].name)
                                           .Set("LeagueIcon", Table[place].icon)
                                           .Set("PreviousLeague", CodeOf(league - 1))
                                           .Set("NextLeague", CodeOf(league + 1))
                                           .Set("PreviousGoals", marks.down)
                                           .Set("NextGoals", marks.up)
                                           .Set("PrizeRanges", ListOf(PrizePlaces))
                                           .Set("PrizeList", ListOf(Table[place].prizes))));
    }
    return all;
}

static Json EntryOf(const RankedPlayer& player) {
    return Json()
        .Set("id", player.Id())
        .Set("name", player.Name())
        .Set("nation", player.Nation())
        .Set("goals", player.weekGoals);
}

Json Rankings::Players(int league, int week, int hours) {
    const auto which = static_cast<std::size_t>(league);
    const League now = PlayersAt(week, hours)[which], yesterday = PlayersAt(week, hours - 24)[which];
    Json all = Json::List();
    int place = 0;
    for (const RankedPlayer& player : now) {
        const auto before = std::ranges::find(yesterday, player.number, &RankedPlayer::number);
        all.Add(EntryOf(player).Set("climbed", static_cast<int>(before - yesterday.begin()) - place++));
    }
    return Json().Set("players", std::move(all));
}

// How a week ended for the one who asks.
Json Rankings::Season(const Json& question) {
    const int league = LeagueOf(question["league"].Text()), goals = GoalsOf(question);
    const League rivals = PlayersAt(question["week"].Int())[static_cast<std::size_t>(league)];
    const int place = PlaceOf(goals, rivals), visitors = goals > 0 ? VisitorsOf(league, place) : 0;
    return Json()
        .Set("LastSeasonGoals", goals)
        .Set("LastSeasonLeague", CodeOf(league))
        .Set("NextSeasonLeague", CodeOf(league + Marks(rivals).MoveOf(goals, league)))
        .Set("Position", place)
        .Set("ProfileViews", visitors)
        .Set("Likes", LikesOf(visitors));
}

// The best of each league. The one who asks may be among those of his own.
Json Rankings::Tops(const Json& question) {
    constexpr int Shown = 10;
    const int goals = GoalsOf(question);
    std::string name = question["name"].Text();
    std::ranges::replace_if(
        name, [](char sign) { return sign == ',' || sign == ';' || sign == '#'; }, ' ');  // they part entries
    Json tops = Json::Object();
    int league = 0;
    for (const League& rivals : PlayersAt(question["week"].Int())) {
        std::vector<std::string> entries;
        for (const RankedPlayer& player : rivals)
            entries.push_back(engine::format("{},{},{}", player.Name(), player.weekGoals, player.Id()));
        if (goals > 0 && league == LeagueOf(question["league"].Text()))
            entries.insert(entries.begin() + PlaceOf(goals, rivals) - 1,
                           engine::format("{},{},{}", name, goals, question["id"].Text()));
        entries.resize(Shown);
        std::string list;
        for (const std::string& entry : entries) list += (list.empty() ? "" : ";") + entry;
        tops.Set(CodeOf(league++), list);
    }
    return tops;
}

Json Rankings::Friends(const Json& question, const World& world) {
    std::set<std::string> ids;
    for (const Json& id : question["ids"].Items()) ids.insert(id.Text());
    Json all = Json::List();
    for (const RankedPlayer& player : world[static_cast<std::size_t>(LeagueOf(question["league"].Text()))])
        if (ids.contains(player.Id())) all.Add(EntryOf(player).Set("picture", player.Photo()));
    return Json().Set("players", std::move(all));
}

// The podium of a week also shows whose career has ended since.
Json Rankings::Profile(const std::string& id, int week, int hours) {
    constexpr int WeeksAYear = 52;
    for (const int last = week - WeeksAYear; week > last; --week, hours = HoursAWeek)
        for (const League& players : PlayersAt(week, hours))
            for (const RankedPlayer& player : players) {
                if (player.Id() != id) continue;
                Json profile = player.Profile();
                for (const char* league : {"RankingLeague", "BestLeague"})
                    profile.Set(league, CodeOf(profile[league].Int()));
                return profile;
            }
    return {};
}

}  // namespace services
