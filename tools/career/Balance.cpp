#include "tools/career/Balance.h"

#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <cstdio>
#include <thread>

#include "engine/core/Text.h"
#include "tools/career/Life.h"

namespace {

constexpr std::array Players{
    std::pair{"fair", Habits{.swipes = Skill::Fair}}, std::pair{"good", Habits{.swipes = Skill::Good}},
    std::pair{"bad", Habits{.swipes = Skill::Bad}},
    std::pair{"fair, neither trains nor buys", Habits{.swipes = Skill::Fair, .trains = 0, .buys = false}}};

struct Sum {
    std::map<int, Life::Record> byLevel;
    std::map<int, float> worstCost;
    int Won() const {
        Life::Record all;
        for (const auto& [level, record] : byLevel) all.matches += record.matches, all.wins += record.wins;
        return all.matches ? 100 * all.wins / all.matches : 0;
    }
};

// Every so many lives are this process's own; each tells a line for every level into the pipe.
void Work(std::size_t process, std::size_t processes, std::size_t seeds, int pipe) {
    const std::string folder = engine::Files::DataFolder() + engine::format("-{}", process);
    for (std::size_t i = process; i < Players.size() * seeds; i += processes) {
        engine::Files::Remove(folder);
        engine::Files::SetDataFolder(folder);
        const auto seed = static_cast<unsigned>(i / Players.size()) + 1;
        const auto game = BeginCareer(seed);
        Life life(Players[i % Players.size()].second, seed);
        life.Enter();
        while (life.seasons < 2) life.LiveADay();
        for (const auto& [level, record] : life.byLevel) {
            const std::string line = engine::format("{} {} {} {} {}\n", i % Players.size(), level, record.matches,
                                                    record.wins, life.costOfLevel[level]);
            if (write(pipe, line.data(), line.size()) < 0) return;
        }
    }
    engine::Files::Remove(folder);
}

// None when a process has failed.
std::array<Sum, Players.size()> LiveAll(std::size_t seeds) {
    std::array<int, 2> pipes{};
    if (pipe(pipes.data()) != 0) return {};
    const std::size_t processes = std::clamp<std::size_t>(std::thread::hardware_concurrency() / 2, 1, 8);
    for (std::size_t process = 0; process < processes; ++process) {
        if (fork() != 0) continue;
        close(pipes[0]);
        Work(process, processes, seeds, pipes[1]);
        std::_Exit(0);
    }
    close(pipes[1]);
    std::array<Sum, Players.size()> sums;
    std::FILE* lines = fdopen(pipes[0], "r");
    std::size_t player = 0;
    int level = 0;
    Life::Record record;
    float cost = 0;
    while (std::fscanf(lines, "%zu %d %d %d %f", &player, &level, &record.matches, &record.wins, &cost) == 5) {
        Life::Record& sum = sums[player].byLevel[level];
        sum.matches += record.matches;
        sum.wins += record.wins;
        float& worst = sums[player].worstCost[level];
        worst = std::max(worst, cost);
    }
    std::fclose(lines);
    bool failed = false;
    for (int status = 0; wait(&status) > 0;) failed |= status != 0;
    return failed ? std::array<Sum, Players.size()>{} : sums;
}

}  // namespace

bool CheckBalance(int seeds) {
    const auto sums = LiveAll(static_cast<std::size_t>(seeds));
    float worst = 0;
    for (std::size_t i = 0; i < Players.size(); ++i) {
        std::printf("%-30s wins %d of 100; by level:", Players[i].first, sums[i].Won());
        for (const auto& [level, record] : sums[i].byLevel)
            std::printf("  %d: %d", level, 100 * record.wins / record.matches);
        std::printf("\n%-30s a new level cost at most:", "");
        for (const auto& [level, cost] : sums[i].worstCost) {
            std::printf("  %d: %.1f", level, static_cast<double>(cost));
            worst = std::max(worst, cost);
        }
        std::printf("\n");
    }
    const int fair = sums[0].Won(), good = sums[1].Won(), bad = sums[2].Won(), idle = sums[3].Won();
    const int luck = seeds < 10 ? 5 : 0;  // few matches tell it only roughly
    constexpr float MostOfALevel = 10.05F;
    return fair >= 50 - luck && fair <= 60 + luck && good >= fair + 10 - luck && bad <= fair - 10 + luck &&
           idle >= 15 - luck && idle <= fair - 10 && worst <= MostOfALevel;
}
