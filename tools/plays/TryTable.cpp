#include "tools/plays/TryTable.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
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
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Runtime.h"

#include "engine/scene/Template.h"
#include "game/Plays/ContadorJugadas.h"
#include "game/Plays/Surroundings.h"
#include "tools/plays/PlayOdds.h"
#include "tools/plays/PlayRunner.h"

namespace {

using kickvane::ContadorJugadas;
constexpr std::array Skills{Skill::Good, Skill::Fair, Skill::Bad};
using BySkill = std::array<int, Skills.size()>;

struct Counts {
    int tries = 0;  // by each skill
    BySkill goals{}, arrivals{};

    PlayOdds Of(Skill skill) const {
        const auto place = static_cast<std::size_t>(skill);
        return {.goals = goals[place] * 100 / tries, .arrive = arrivals[place] * 100 / tries};
    }
};

bool HasArrived(kickvane::ResultTypes result) {
    using enum kickvane::ResultTypes;
    return result == Asistencia || result == Pase || result == PaseLargo || result == PaseEnemigo ||
           result == PaseFuera || result == PasePortero;
}

std::string TryOne(const std::string& name, Counts& counts) {
    std::string line = fmt::format("{:20}", name);
    for (const Skill skill : Skills) {
        std::map<kickvane::ResultTypes, int> results;
        float longest = 0;
        for (int i = 0; i < counts.tries; ++i) {
            PlayRunner runner(0.1F);
            runner.endsWithGoal = true;
            const auto seed = static_cast<unsigned>(engine::ToInt(name.substr(name.find('/') + 1)) * 1000 + i * 7 + 1);
            runner.Begin(name, seed);
            const PlayRunner::Outcome outcome =
                runner.Play(skill == Skill::Fair && name.starts_with("jugadatut") ? Skill::Newcomer : skill, seed);
            ++results[outcome.result];
            longest = std::max(longest, outcome.seconds);
            counts.goals[static_cast<std::size_t>(skill)] += outcome.goal;
            // A goal from a pass may end as one or the other.
            counts.arrivals[static_cast<std::size_t>(skill)] += outcome.goal || HasArrived(outcome.result);
        }
        line += fmt::format(" | {:4.1f}s", longest);
        for (const auto& [result, count] : results)
            line += fmt::format(" {} {}", count, NameOf(static_cast<int>(result)));
    }
    return line;
}

// Every so many plays are this process's own; a line for each goes into the pipe.
void Work(int process, int processes, const std::string& wanted, int tries, int pipe) {
    const engine::Host host({.window = false});
    const auto session = OpenPlays();
    const std::vector<std::string> names = NamesOf(wanted);
    for (std::size_t i = static_cast<std::size_t>(process); i < names.size();
         i += static_cast<std::size_t>(processes)) {
        // A hundred tries at least for a family, so that its figure means something.
        const int inFamily = ContadorJugadas::NumJugadas(names[i].substr(0, names[i].find('/')));  // 0: drills
        Counts counts{.tries = wanted.contains('/') || inFamily == 0 ? tries : std::max(tries, 100 / inFamily)};
        const std::string text = TryOne(names[i], counts);
        const std::string line = fmt::format("{}\t{}\t{}\t{}\t{}\t{}\n", i, names[i], text, counts.tries,
                                             fmt::join(counts.goals, "\t"), fmt::join(counts.arrivals, "\t"));
        if (write(pipe, line.data(), line.size()) < 0) return;
    }
}

struct Row {
    std::string family, text;
    Counts counts;
};

// By the order of plays. None when a process has failed.
std::map<int, Row> TryAll(const std::string& wanted, int tries) {
    std::array<int, 2> pipes{};
    if (pipe(pipes.data()) != 0) return {};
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

    std::map<int, Row> rows;
    std::FILE* lines = fdopen(pipes[0], "r");
    std::array<char, 4096> buffer{};
    while (std::fgets(buffer.data(), buffer.size(), lines)) {
        const std::vector<std::string> fields = engine::Split(engine::Trim(buffer.data()), '\t');
        const auto number = [&fields](std::size_t field) { return engine::ToInt(fields[field]); };
        rows[number(0)] = {.family = fields[1].substr(0, fields[1].find('/')),
                           .text = fields[2],
                           .counts = {number(3), {number(4), number(5), number(6)}, {number(7), number(8), number(9)}}};
    }
    std::fclose(lines);
    bool failed = false;
    for (int status = 0; wait(&status) > 0;) failed |= status != 0;
    return failed ? std::map<int, Row>{} : rows;
}

std::map<std::string, Counts> SumsOfFamilies(const std::map<int, Row>& rows) {
    std::map<std::string, Counts> families;
    for (const auto& [place, row] : rows) {
        Counts& sum = families[row.family];
        sum.tries += row.counts.tries;
        for (std::size_t i = 0; i < Skills.size(); ++i) {
            sum.goals[i] += row.counts.goals[i];
            sum.arrivals[i] += row.counts.arrivals[i];
        }
    }
    return families;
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
    engine::Screen::SetDrawsFrames(false);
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
    const std::map<int, Row> rows = TryAll(wanted, tries);
    for (const auto& [place, row] : rows) fmt::print("{}\n", row.text);
    for (const auto& [family, sum] : SumsOfFamilies(rows))
        fmt::print("{:20} goals of 100: good {}, fair {}, bad {}\n", family, sum.Of(Skill::Good).goals,
                   sum.Of(Skill::Fair).goals, sum.Of(Skill::Bad).goals);
    return rows.empty();
}

int CheckOdds() {
    constexpr int MayDiffer = 8;
    const auto families = SumsOfFamilies(TryAll("", 1));
    bool differ = families.empty();
    for (const auto& [family, known] : OddsOfSwipes) {
        const auto sum = families.find(family);
        if (sum == families.end()) continue;
        std::string odds, differences;
        for (const Skill skill : Skills) {
            const PlayOdds before = known[static_cast<std::size_t>(skill)];
            PlayOdds now = sum->second.Of(skill);
            if (before.arrive == 0) now.arrive = 0;
            odds += fmt::format("{}{{{}, {}}}", odds.empty() ? "" : ", ", now.goals, now.arrive);
            if (std::abs(now.goals - before.goals) > MayDiffer || std::abs(now.arrive - before.arrive) > MayDiffer)
                differences += fmt::format("  // PlayOdds.h says {}, {}", before.goals, before.arrive);
        }
        fmt::print("{{\"{}\", {{{{{}}}}}}},{}\n", family, odds, differences);
        differ |= !differences.empty();
    }
    return differ;
}
