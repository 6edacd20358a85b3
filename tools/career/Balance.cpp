#include "tools/career/Balance.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <span>
#include <string>
#include <thread>

#include "engine/core/Text.h"
#include "game/career/Tunables/OvValues.h"
#include "tools/Processes.h"
#include "tools/career/Life.h"

namespace {

constexpr std::array Players{std::pair{"fair", Habits{.swipes = Skill::Fair}},
                             std::pair{"good", Habits{.swipes = Skill::Good}},
                             std::pair{"bad", Habits{.swipes = Skill::Bad}},
                             std::pair{"idle", Habits{.swipes = Skill::Fair, .trains = 0, .buys = false}},
                             std::pair{"only-trains", Habits{.swipes = Skill::Fair, .buys = false}},
                             std::pair{"only-buys", Habits{.swipes = Skill::Fair, .trains = 0}}};
constexpr std::size_t MostSeasons = 20, Levels = kickvane::OvValues::MAX_PLAYER_LEVEL + 1;
// A good player becomes a star, at level 14 and more, and is watched for some seasons more.
constexpr int FirstAsStar = 9, LastAsStar = 16;
int SeasonsOf(const Habits& habits, int seasons) {
    return habits.swipes == Skill::Good ? std::max(seasons, LastAsStar) : seasons;
}

struct Outcome {
    std::array<Life::Record, MostSeasons> seasons{};
    std::array<float, Levels> costOfLevel{};
    int firstCap = 0;
};

constexpr int Tenths = 100;  // of the best rating

int Share(int part, int whole) { return whole ? (100 * part + whole / 2) / whole : 0; }

// Every so many lives are this process's own.
void LiveSome(std::size_t process, std::size_t processes, std::span<Outcome> lives, int seasons) {
    const std::string folder = engine::Files::DataFolder() + engine::format("-{}", process);
    for (std::size_t i = process; i < lives.size(); i += processes) {
        engine::Files::Remove(folder);
        engine::Files::SetDataFolder(folder);
        const auto seed = static_cast<unsigned>(i / Players.size()) + 1;
        const auto game = BeginCareer(seed);
        const Habits& habits = Players[i % Players.size()].second;
        Life life(habits, seed);
        life.Enter();
        while (life.seasons < SeasonsOf(habits, seasons)) life.LiveADay();
        for (const auto& [season, record] : life.bySeason) lives[i].seasons[static_cast<std::size_t>(season)] = record;
        for (const auto& [level, cost] : life.costOfLevel) lives[i].costOfLevel[static_cast<std::size_t>(level)] = cost;
        lives[i].firstCap = life.firstCap;
    }
    engine::Files::Remove(folder);
}

Life::Record Sum(std::span<const Life::Record> records) {
    Life::Record sum;
    for (const Life::Record& record : records) sum += record;
    return sum;
}

// Of 100, where each match can bring so many.
void PrintRow(const char* what, std::span<const Life::Record> seasons, int Life::Record::* part, int most = 1) {
    std::printf("  %-28s", what);
    for (const Life::Record& season : seasons) std::printf("%5d", Share(season.*part, season.matches * most));
    std::printf("\n");
}

}  // namespace

std::optional<Habits> PlayerNamed(std::string_view name) {
    for (const auto& [kind, habits] : Players)
        if (name == kind) return habits;
    return {};
}

bool CheckBalance(int seeds, int seasons) {
    const std::size_t count = Players.size() * static_cast<std::size_t>(seeds);
    const std::span<Outcome> lives = SharedMemory<Outcome>(count);
    const std::size_t processes = std::clamp<std::size_t>(std::thread::hardware_concurrency() / 2, 1, 8);
    if (!InProcesses(processes, [&](std::size_t process) { LiveSome(process, processes, lives, seasons); }))
        return false;

    // Few matches tell it only roughly.
    const int luck = seeds < 10 ? 5 : 0;
    std::vector<std::string> wrong;
    const auto expect = [&](const std::string& what, int value, int least, int most) {
        if (value < least || value > most)
            wrong.push_back(engine::format("{}: {}, expected {} to {}", what, value, least, most));
    };
    std::array<Life::Record, Players.size()> totals;
    for (std::size_t player = 0; player < Players.size(); ++player) {
        std::vector<Life::Record> bySeason(static_cast<std::size_t>(SeasonsOf(Players[player].second, seasons)));
        std::array<float, Levels> worstCost{};
        std::string caps;
        int capped = 0;
        for (std::size_t i = player; i < count; i += Players.size()) {
            caps += engine::format("{:5}", lives[i].firstCap);
            capped += lives[i].firstCap > 0 && lives[i].firstCap <= 5;
            for (std::size_t season = 0; season < bySeason.size(); ++season)
                bySeason[season] += lives[i].seasons[season + 1];
            for (std::size_t level = 0; level < Levels; ++level)
                worstCost[level] = std::max(worstCost[level], lives[i].costOfLevel[level]);
        }
        const Life::Record& all = totals[player] = Sum(std::span(bySeason).first(static_cast<std::size_t>(seasons)));
        std::printf("%s: wins %d of 100 and draws %d; wins %d of those that the home page warns of, %d of the others\n",
                    Players[player].first, Share(all.wins, all.matches), Share(all.draws, all.matches),
                    Share(all.winsWarned, all.warned), Share(all.wins - all.winsWarned, all.matches - all.warned));
        PrintRow("wins by season", bySeason, &Life::Record::wins);
        PrintRow("the rival clearly stronger", bySeason, &Life::Record::warned);
        PrintRow("he is stronger", bySeason, &Life::Record::stronger);
        PrintRow("a leap between rivals", bySeason, &Life::Record::leaps);
        PrintRow("rating", bySeason, &Life::Record::tenths, Tenths);
        PrintRow("in the national team", bySeason, &Life::Record::capped);
        std::printf("  %-28s", "points lost with a new level");
        for (std::size_t level = 2; level < Levels; ++level)
            std::printf("%5.1f", static_cast<double>(worstCost[level]));
        std::printf("\n  %-28s%s\n", "season of the first cap", caps.c_str());

        if (Players[player].second.swipes != Skill::Good) continue;
        if (seasons >= 5) expect("capped by season 5", Share(capped, seeds), 80 - 8 * luck, 100);
        const Life::Record star = Sum(std::span(bySeason).subspan(FirstAsStar - 1, LastAsStar - FirstAsStar + 1));
        expect("a star's rating", Share(star.tenths, star.matches * Tenths), 77 - luck / 2, 100);
        expect("a star in the national team", Share(star.capped, star.matches), 33 - 2 * luck, 100);
    }
    const auto won = [](const Life::Record& record) { return Share(record.wins, record.matches); };
    const auto& [fair, good, bad, idle, onlyTrains, onlyBuys] = totals;
    expect("fair", won(fair), 50 - luck, 65 + luck);
    expect("good over fair", won(good) - won(fair), 8 - luck, 100);
    expect("fair over bad", won(fair) - won(bad), 10 - luck, 100);
    expect("idle", won(idle), 5 - luck / 2, 25 + luck);
    expect("the warning's worth",
           Share(fair.wins - fair.winsWarned, fair.matches - fair.warned) - Share(fair.winsWarned, fair.warned),
           15 - luck, 100);
    // The strongest clubs always show much. Hardly anybody meets them before his level makes all others show as much.
    expect("a leap between rivals", Share(fair.leaps + good.leaps, fair.matches + good.matches), 0, 1);
    expect("boots over drills", won(onlyBuys) - won(onlyTrains), -5 - luck, 5 + luck);
    for (const std::string& line : wrong) std::printf("! %s\n", line.c_str());
    return wrong.empty();
}
