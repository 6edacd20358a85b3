#include "tools/plays/TryTable.h"

#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <thread>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/scene/Runtime.h"

#include "engine/scene/Template.h"
#include "game/Plays/ContadorJugadas.h"
#include "game/Plays/Surroundings.h"
#include "tools/plays/PlayRunner.h"

namespace {

using kickvane::ContadorJugadas;
using Counts = std::array<int, 3>;  // goals by good, fair and bad swipes

std::string TryOne(const std::string& name, int tries, Counts& goals) {
    std::string line = fmt::format("{:20}", name);
    for (const Skill skill : {Skill::Good, Skill::Fair, Skill::Bad}) {
        std::map<kickvane::ResultTypes, int> results;
        float longest = 0;
        for (int i = 0; i < tries; ++i) {
            PlayRunner runner(0.1F);
            runner.endsWithGoal = true;
            const auto seed = static_cast<unsigned>(engine::ToInt(name.substr(name.find('/') + 1)) * 1000 + i * 7 + 1);
            runner.Begin(name, seed);
            const PlayRunner::Outcome outcome =
                runner.Play(skill == Skill::Fair && name.starts_with("jugadatut") ? Skill::Newcomer : skill, seed);
            ++results[outcome.result];
            longest = std::max(longest, outcome.seconds);
            goals[static_cast<std::size_t>(skill)] += outcome.goal;
        }
        line += fmt::format(" | {:4.1f}s", longest);
        for (const auto& [result, count] : results)
            line += fmt::format(" {} {}", count, NameOf(static_cast<int>(result)));
    }
    return line;
}

// Every so many plays are this process's own; a line for each goes into the pipe.
void Work(int process, int processes, const std::string& wanted, int tries, int pipe) {
    const auto session = OpenPlays();
    const std::vector<std::string> names = NamesOf(wanted);
    for (std::size_t i = static_cast<std::size_t>(process); i < names.size();
         i += static_cast<std::size_t>(processes)) {
        Counts goals{};
        // A hundred tries at least for a family, so that its figure means something.
        const int inFamily = ContadorJugadas::NumJugadas(names[i].substr(0, names[i].find('/')));  // 0: drills
        const int own = wanted.contains('/') || inFamily == 0 ? tries : std::max(tries, 100 / inFamily);
        const std::string text = TryOne(names[i], own, goals);
        const std::string line =
            fmt::format("{}\t{}\t{}\t{}\t{}\t{}\t{}\n", i, names[i], goals[0], goals[1], goals[2], own, text);
        if (write(pipe, line.data(), line.size()) < 0) return;
    }
}

}  // namespace

std::vector<std::string> NamesOf(const std::string& wanted) {
    constexpr int DrillLevels = 50;
    std::vector<std::string> names;
    const auto add = [&](const std::string& family, int count) {
        for (int number = 1; number <= count; ++number) {
            const std::string name = family + "/" + std::to_string(number);
            if (wanted.contains('/') ? name == wanted : name.starts_with(wanted)) names.push_back(name);
        }
    };
    for (const std::string& family : ContadorJugadas::Families()) add(family, ContadorJugadas::NumJugadas(family));
    if (!wanted.empty())
        for (const char* drill : {"potencia", "tecnica", "tiroslibres", "vision"}) add(drill, DrillLevels);
    return names;
}

std::unique_ptr<Session> OpenPlays() {
    engine::SetLogEcho(false);
    engine::SetLogListener([](engine::LogLevel level, const std::string& line) {
        if (level >= engine::LogLevel::Warning) fmt::print(stderr, "{}\n", line);
    });
    const char* scene = std::getenv("SCENE");  // another one that has a loader of plays
    const char* level = std::getenv("LEVEL");
    auto session =
        std::make_unique<Session>(Session::Options{.dataFolder = fmt::format("/tmp/kickvane-plays/{}", getpid()),
                                                   .language = "English",
                                                   .scene = scene ? scene : "Gallery/Play"});
    engine::Runtime::Step(0.02);
    if (scene)  // the game's own scenes find these in those loaded before them
        engine::Template::FromText("<template><SoundMNG/><QualityMNG/><MaterialsMNG/></template>")->Instantiate();
    kickvane::Surroundings::SetSliderTaught();
    if (level) kickvane::Surroundings::Alone().level = engine::ToInt(level);
    kickvane::Surroundings::Alone().hardMode = std::getenv("HARD") != nullptr;
    return session;
}

int TryPlays(const std::string& wanted, int tries) {
    std::array<int, 2> pipes{};
    if (pipe(pipes.data()) != 0) return 1;
    const char* jobs = std::getenv("JOBS");
    const int processes =
        std::max(jobs ? engine::ToInt(jobs) : static_cast<int>(std::thread::hardware_concurrency()), 1);
    for (int process = 0; process < processes; ++process) {
        if (fork() != 0) continue;
        close(pipes[0]);
        Work(process, processes, wanted, tries, pipes[1]);
        std::_Exit(0);
    }
    close(pipes[1]);

    std::map<int, std::vector<std::string>> rows;  // by the order of plays
    std::FILE* lines = fdopen(pipes[0], "r");
    std::array<char, 4096> buffer{};
    while (std::fgets(buffer.data(), buffer.size(), lines)) {
        std::vector<std::string> fields = engine::Split(engine::Trim(buffer.data()), '\t');
        const int place = engine::ToInt(fields[0]);
        rows[place] = std::move(fields);
    }
    std::fclose(lines);
    bool failed = false;
    for (int status = 0; wait(&status) > 0;) failed |= status != 0;

    std::map<std::string, std::pair<int, Counts>> families;
    for (const auto& [place, fields] : rows) {
        fmt::print("{}\n", fields[6]);
        auto& [all, goals] = families[fields[1].substr(0, fields[1].find('/'))];
        all += engine::ToInt(fields[5]);
        for (std::size_t i = 0; i < goals.size(); ++i) goals[i] += engine::ToInt(fields[i + 2]);
    }
    for (const auto& [family, sums] : families) {
        const auto& [all, goals] = sums;
        fmt::print("{:20} goals of 100: good {}, fair {}, bad {}\n", family, goals[0] * 100 / all, goals[1] * 100 / all,
                   goals[2] * 100 / all);
    }
    return failed;
}
