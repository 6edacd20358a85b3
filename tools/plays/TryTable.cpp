#include "tools/plays/TryTable.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <map>
#include <optional>
#include <thread>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Runtime.h"

#include "engine/scene/Template.h"
#include "game/Match/OvGameEventsMNG.h"
#include "game/Plays/ContadorJugadas.h"
#include "game/Plays/JugadasMNG.h"
#include "game/Plays/PorteroIANuevo.h"
#include "game/Plays/Surroundings.h"
#include "tools/plays/Bodies.h"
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

std::string FamilyOf(const std::string& name) { return name.substr(0, name.find('/')); }

bool ShootsHimself(const std::string& family) {
    const auto odds = OddsOfSwipes.find(family);
    return odds != OddsOfSwipes.end() && odds->second[0][0].arrive == 0;
}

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

// A hundred tries at least for a family, so that its figure means something.
int TriesOf(const std::string& name, const std::string& wanted, int tries) {
    const int inFamily = ContadorJugadas::NumJugadas(FamilyOf(name));  // 0: drills
    return wanted.contains('/') || inFamily == 0 ? tries : std::max(tries, 100 / inFamily);
}

// What `tryOne` tells of each play whose name begins as wanted, in their order. All processors share them: each play
// comes back through a pipe as a line. None when a process has failed.
using TryOfPlay = std::function<std::string(const std::string& name)>;
std::map<int, std::vector<std::string>> TryAll(const std::string& wanted, const TryOfPlay& tryOne) {
    std::array<int, 2> pipes{};
    if (pipe(pipes.data()) != 0) return {};
    const char* jobs = std::getenv("JOBS");
    const int processes =
        std::max(jobs ? engine::ToInt(jobs) : static_cast<int>(std::thread::hardware_concurrency()), 1);
    for (int process = 0; process < processes; ++process) {
        if (fork() != 0) continue;
        close(pipes[0]);
        {
            const engine::Host host({.window = false});
            const auto session = OpenPlays();
            const std::vector<std::string> names = NamesOf(wanted);
            for (std::size_t i = static_cast<std::size_t>(process); i < names.size();
                 i += static_cast<std::size_t>(processes)) {
                const std::string line = fmt::format("{}\t{}\t{}\n", i, names[i], tryOne(names[i]));
                if (write(pipes[1], line.data(), line.size()) < 0) break;
            }
        }
        std::_Exit(0);
    }
    close(pipes[1]);

    std::map<int, std::vector<std::string>> plays;
    std::FILE* lines = fdopen(pipes[0], "r");
    std::array<char, 4096> buffer{};
    while (std::fgets(buffer.data(), buffer.size(), lines)) {
        std::vector<std::string> fields = engine::Split(engine::Trim(buffer.data()), '\t');
        const int place = engine::ToInt(fields.front());
        fields.erase(fields.begin());
        plays[place] = std::move(fields);
    }
    std::fclose(lines);
    bool failed = false;
    for (int status = 0; wait(&status) > 0;) failed |= status != 0;
    if (failed) plays.clear();
    return plays;
}

// His skills are those of his level.
void Pretend(Rivalry rivalry) {
    auto& career = kickvane::Surroundings::Alone();
    career.level = rivalry.level;
    career.rivalStrength = rivalry.rival;
    career.power = career.technique = career.vision = 5.0F * static_cast<float>(rivalry.level);
}

struct Row {
    std::string family, text;
    Counts counts;
};

std::vector<Row> TrySkills(const std::string& wanted, int tries, std::optional<Rivalry> rivalry = {}) {
    std::vector<Row> rows;
    for (const auto& [place, fields] : TryAll(wanted, [&](const std::string& name) {
             if (rivalry) Pretend(*rivalry);
             Counts counts{.tries = TriesOf(name, wanted, tries)};
             const std::string text = TryOne(name, counts);
             return fmt::format("{}\t{}\t{}\t{}", text, counts.tries, fmt::join(counts.goals, "\t"),
                                fmt::join(counts.arrivals, "\t"));
         })) {
        const auto number = [&fields](std::size_t field) { return engine::ToInt(fields[field]); };
        rows.push_back({.family = FamilyOf(fields[0]),
                        .text = fields[1],
                        .counts = {number(2), {number(3), number(4), number(5)}, {number(6), number(7), number(8)}}});
    }
    return rows;
}

std::map<std::string, Counts> SumsOfFamilies(const std::vector<Row>& rows) {
    std::map<std::string, Counts> families;
    for (const Row& row : rows) {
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
    const std::vector<Row> rows = TrySkills(wanted, tries);
    for (const Row& row : rows) fmt::print("{}\n", row.text);
    for (const auto& [family, sum] : SumsOfFamilies(rows))
        fmt::print("{:20} goals of 100: good {}, fair {}, bad {}\n", family, sum.Of(Skill::Good).goals,
                   sum.Of(Skill::Fair).goals, sum.Of(Skill::Bad).goals);
    return rows.empty();
}

int CheckOdds(const std::string& wanted, int tries) {
    constexpr int MayDiffer = 8;
    struct Line {
        std::string odds;
        bool differs = false;
    };
    std::map<std::string, Line> lines;
    for (std::size_t place = 0; place < MeasuredRivalries.size(); ++place) {
        const auto families = SumsOfFamilies(TrySkills(wanted, tries, MeasuredRivalries[place]));
        for (const auto& [family, known] : OddsOfSwipes) {
            const auto sum = families.find(family);
            if (sum == families.end() && !wanted.empty()) continue;
            if (sum == families.end()) return 1;
            Line& line = lines[family];
            std::string odds;
            for (const Skill skill : Skills) {
                const PlayOdds before = known[place][static_cast<std::size_t>(skill)];
                PlayOdds now = sum->second.Of(skill);
                if (ShootsHimself(family)) now.arrive = 0;
                odds += fmt::format("{}{{{}, {}}}", odds.empty() ? "" : ", ", now.goals, now.arrive);
                line.differs |=
                    std::abs(now.goals - before.goals) > MayDiffer || std::abs(now.arrive - before.arrive) > MayDiffer;
            }
            line.odds += fmt::format("{}{{{{{}}}}}", place ? ", " : "", odds);
        }
    }
    bool differ = false;
    for (const auto& [family, line] : lines) {
        fmt::print("{{\"{}\", {{{{{}}}}}}},{}\n", family, line.odds,
                   line.differs ? "  // PlayOdds.h says otherwise" : "");
        differ |= line.differs;
    }
    return differ;
}

// --- corners

namespace {

constexpr std::array Levels{1, 5, 10, 20};
constexpr std::array Corners{"near low", "near high", "far low", "far high"};
struct Shots {
    int goals = 0, arrived = 0;  // past the defenders
    int Percent() const { return goals * 100 / std::max(arrived, 1); }
};
using ShotsInCorners = std::array<std::array<Shots, Corners.size()>, Levels.size()>;

// Half a metre inside post and bar; the near ones are those that the keeper is closer to.
engine::Vector3 PlaceOf(std::size_t corner, float keeper) {
    constexpr float Aside = 13, Low = 1.2F, High = 8.3F, GoalLine = -84;
    const bool near = corner < 2, high = corner % 2 == 1;
    return {(keeper > 0) == near ? Aside : -Aside, high ? High : Low, GoalLine};
}

// High and low count about the same, and a keeper of level 20 holds much of what beats one of level 5.
bool IsFair(const ShotsInCorners& shots) {
    bool fair = true;
    const auto expect = [&fair](bool holds, std::size_t level, const char* what) {
        if (!holds) fmt::print("At level {}: {}\n", Levels[level], what);
        fair &= holds;
    };
    for (std::size_t level = 0; level < Levels.size(); ++level)
        for (const std::size_t low : {0, 2}) {
            const int one = shots[level][low].Percent(), other = shots[level][low + 1].Percent();
            expect(std::max(one, other) * 2 <= std::min(one, other) * 3, level, "one height scores 1.5 times as often");
        }
    for (std::size_t corner = 0; corner < Corners.size(); ++corner)
        expect(shots[3][corner].Percent() * 5 <= shots[1][corner].Percent() * 4, 3,
               "a corner is as easy as at level 5");
    return fair;
}

ShotsInCorners TryCornersOf(const std::string& name, int tries) {
    ShotsInCorners shots{};
    for (std::size_t level = 0; level < Levels.size(); ++level)
        for (std::size_t corner = 0; corner < Corners.size(); ++corner)
            for (int i = 0; i < tries; ++i) {
                kickvane::Surroundings::Alone().level = Levels[level];
                PlayRunner runner(0.1F);
                runner.endsWithGoal = true;
                const auto seed = static_cast<unsigned>(i * 7 + 1);
                runner.Begin(name, seed);
                runner.aim = PlaceOf(corner, kickvane::JugadasMNG::Required().Portero()->Object().Position().x);
                const PlayRunner::Outcome outcome = runner.Play(Skill::Good, seed);
                shots[level][corner].goals += outcome.goal;
                shots[level][corner].arrived += !outcome.blocked;
            }
    return shots;
}

}  // namespace

int TryCorners(const std::string& wanted, int tries) {
    std::map<std::string, ShotsInCorners> families;
    ShotsInCorners all{};
    for (const auto& [place, fields] : TryAll(wanted, [&](const std::string& name) {
             std::string text;
             if (!ShootsHimself(FamilyOf(name))) return text;
             for (const auto& level : TryCornersOf(name, tries ? tries : TriesOf(name, wanted, 1)))
                 for (const Shots& corner : level) text += fmt::format("{}\t{}\t", corner.goals, corner.arrived);
             return text;
         })) {
        if (fields.size() < 2) continue;
        std::size_t field = 1;
        for (std::size_t level = 0; level < Levels.size(); ++level)
            for (std::size_t corner = 0; corner < Corners.size(); ++corner) {
                const int goals = engine::ToInt(fields[field++]), arrived = engine::ToInt(fields[field++]);
                for (Shots* sum : {&families[FamilyOf(fields[0])][level][corner], &all[level][corner]}) {
                    sum->goals += goals;
                    sum->arrived += arrived;
                }
            }
    }
    if (families.empty()) return 1;
    families["all"] = all;
    for (const auto& [family, levels] : families)
        for (std::size_t level = 0; level < Levels.size(); ++level) {
            fmt::print("{:15} level {:2}", family, Levels[level]);
            for (std::size_t corner = 0; corner < Corners.size(); ++corner)
                fmt::print("  {} {:3} of 100 ({})", Corners[corner], levels[level][corner].Percent(),
                           levels[level][corner].arrived);
            fmt::print("\n");
        }
    return IsFair(all) ? 0 : 1;
}

// --- perfect shots

int TryPerfect(const std::string& wanted, int tries) {
    struct Shots {
        int goals = 0, all = 0;
    };
    constexpr std::array After{"a pass", "a rebound"};
    std::map<std::string, std::array<Shots, After.size()>> families;
    Shots all;
    for (const auto& [place, fields] : TryAll(wanted, [&](const std::string& name) {
             std::array<Shots, After.size()> shots{};
             std::string missed;
             for (int i = 0; i < tries; ++i) {
                 PlayRunner runner(0.02F);
                 runner.endsWithGoal = true;
                 runner.tap = 0;
                 std::optional<bool> rebound;
                 runner.afterFrame = [&rebound](float) {
                     const auto* keeper = kickvane::JugadasMNG::Required().Portero();
                     if (!rebound && keeper && keeper->ForceGoalkeeperCatchFail)
                         rebound = kickvane::OvGameEventsMNG::Instance().IsRebound();
                 };
                 const auto seed = static_cast<unsigned>(i * 7 + 1);
                 const bool good = i % 2 == 0;
                 runner.Begin(name, seed);
                 const PlayRunner::Outcome outcome = runner.Play(good ? Skill::Good : Skill::Fair, seed);
                 if (!rebound) continue;
                 Shots& sum = shots[*rebound ? 1 : 0];
                 ++sum.all;
                 sum.goals += outcome.goal;
                 if (!outcome.goal)
                     missed += fmt::format(" {} {}: {}.", good ? "good" : "fair", seed,
                                           NameOf(static_cast<int>(outcome.result)));
             }
             return fmt::format("{}\t{}\t{}\t{}\t{}", shots[0].goals, shots[0].all, shots[1].goals, shots[1].all,
                                missed);
         })) {
        for (std::size_t after = 0; after < After.size(); ++after) {
            const int goals = engine::ToInt(fields[1 + 2 * after]), shots = engine::ToInt(fields[2 + 2 * after]);
            for (Shots* sum : {&families[FamilyOf(fields[0])][after], &all}) {
                sum->goals += goals;
                sum->all += shots;
            }
        }
        if (fields.size() > 5) fmt::print("{} missed:{}\n", fields[0], fields[5]);
    }
    for (const auto& [family, shots] : families)
        for (std::size_t after = 0; after < After.size(); ++after)
            if (shots[after].all)
                fmt::print("{:15} after {:9} {} of {}\n", family, After[after], shots[after].goals, shots[after].all);
    return all.all > 0 && all.goals * 100 >= all.all * 98 ? 0 : 1;
}

// --- bodies

int TryBodies(const std::string& wanted, int tries) {
    struct Sum {
        int plays = 0, touched = 0;
        float seconds = 0;
    };
    constexpr float WorthTelling = 0.2F;
    std::map<std::string, Sum> families;
    for (const auto& [place, fields] : TryAll(wanted, [&](const std::string& name) {
             Sum sum;
             std::string longest;
             for (const Skill skill : Skills)
                 for (int i = 0; i < tries; ++i) {
                     const auto seed = static_cast<unsigned>(i * 7 + 1);
                     PlayRunner runner;
                     runner.looksOn = PlayRunner::BannerSeconds;
                     Bodies bodies;
                     runner.afterFrame = [&bodies](float seconds) { bodies.Look(seconds); };
                     runner.Begin(name, seed);
                     runner.Play(skill, seed);
                     ++sum.plays;
                     sum.touched += !bodies.Meetings().empty();
                     for (const auto& [pair, meeting] : bodies.Meetings()) {
                         sum.seconds += meeting.seconds;
                         if (meeting.seconds >= WorthTelling)
                             longest += fmt::format(" {} {}: {}, {:.1f} s until {:.1f}.", NameOf(skill), seed, pair,
                                                    meeting.seconds, meeting.last);
                     }
                 }
             return fmt::format("{}\t{}\t{}\t{}", sum.plays, sum.touched, sum.seconds, longest);
         })) {
        for (Sum* sum : {&families[FamilyOf(fields[0])], &families["all"]}) {
            sum->plays += engine::ToInt(fields[1]);
            sum->touched += engine::ToInt(fields[2]);
            sum->seconds += engine::ToFloat(fields[3]);
        }
        if (fields.size() > 4) fmt::print("{}:{}\n", fields[0], fields[4]);
    }
    if (families.empty()) return 1;
    for (const auto& [family, sum] : families)
        fmt::print("{:15} somebody goes through another in {:2} of 100 plays, for {:.3f} s a play\n", family,
                   sum.touched * 100 / sum.plays, sum.seconds / static_cast<float>(sum.plays));
    const Sum& all = families["all"];
    return all.touched * 100 <= all.plays * 15 && all.seconds <= static_cast<float>(all.plays) * 0.02F ? 0 : 1;
}
