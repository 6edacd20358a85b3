#include "tools/plays/TryTable.h"

#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <map>
#include <optional>
#include <span>
#include <thread>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Template.h"
#include "game/pitch/Basics/JugadaParams.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Plays/ContadorJugadas.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "tools/Processes.h"
#include "tools/plays/Bodies.h"
#include "tools/plays/PlayOdds.h"
#include "tools/plays/PlayRunner.h"

namespace {

using kickvane::ContadorJugadas;
constexpr std::array DrillFamilies{"potencia", "tecnica", "tiroslibres", "vision"};
constexpr std::array Skills{Skill::Good, Skill::Fair, Skill::Bad};
using BySkill = std::array<int, Skills.size()>;

struct Goals {
    int tries = 0;  // by each skill
    BySkill goals{}, arrivals{};

    PlayOdds Of(Skill skill) const {
        const auto place = static_cast<std::size_t>(skill);
        return {.goals = goals[place] * 100 / tries, .arrive = arrivals[place] * 100 / tries};
    }
};

// Of all that got as far as the keeper.
struct Shots {
    int goals = 0, all = 0;
    int Percent() const { return goals * 100 / std::max(all, 1); }
    Shots& operator+=(const Shots& more) {
        goals += more.goals;
        all += more.all;
        return *this;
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

std::string TryOne(const std::string& name, Goals& counts) {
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
            if (kickvane::JugadaParams::Is(*kickvane::JugadasMNG::Required().CurrentJugada(),
                                           kickvane::JugadaParams::Pase))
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

// One play, what `Counts` came out of it, and what else there is to tell.
template <typename Counts>
struct Tried {
    std::string name, text;
    Counts counts;
};

// Lets `tryOne(name, counts)` count and tell of each play whose name begins as wanted, and gives them in their order.
// All processors share them, each in a process of its own. None when one of these has failed.
template <typename Counts>
std::vector<Tried<Counts>> TryAll(const std::string& wanted, const auto& tryOne) {
    struct Slot {
        std::array<char, 50> name;  // empty behind the last play
        std::array<char, 4000> text;
        Counts counts;
    };
    const std::span<Slot> slots = SharedMemory<Slot>(1000);
    const char* jobs = std::getenv("JOBS");
    const auto processes = static_cast<std::size_t>(
        std::max(jobs ? engine::ToInt(jobs) : static_cast<int>(std::thread::hardware_concurrency()), 1));
    const bool isDone = InProcesses(processes, [&](std::size_t process) {
        const engine::Host host({.window = false});
        const auto session = OpenPlays();
        const std::vector<std::string> names = NamesOf(wanted);
        for (std::size_t i = process; i < names.size(); i += processes) {
            Slot& slot = slots[i];
            const std::string text = tryOne(names[i], slot.counts);
            text.copy(slot.text.data(), slot.text.size() - 1);
            names[i].copy(slot.name.data(), slot.name.size() - 1);
        }
    });
    std::vector<Tried<Counts>> plays;
    for (const Slot& slot : slots)
        if (isDone && slot.name[0]) plays.push_back({slot.name.data(), slot.text.data(), slot.counts});
    return plays;
}

void Pretend(Rivalry rivalry) {
    auto& career = kickvane::Surroundings::Alone();
    career.level = rivalry.level;
    career.rivalStrength = rivalry.rival;
    career.power = career.technique = career.freekicks = career.vision = rivalry.skills;
}

using TriedSkills = std::vector<Tried<Goals>>;

TriedSkills TrySkills(const std::string& wanted, int tries, std::optional<Rivalry> rivalry = {}) {
    return TryAll<Goals>(wanted, [&](const std::string& name, Goals& goals) {
        if (rivalry) Pretend(*rivalry);
        goals.tries = TriesOf(name, wanted, tries);
        return TryOne(name, goals);
    });
}

std::map<std::string, Goals> SumsOfFamilies(const TriedSkills& plays) {
    std::map<std::string, Goals> families;
    for (const auto& [name, text, play] : plays) {
        Goals& sum = families[FamilyOf(name)];
        sum.tries += play.tries;
        for (std::size_t i = 0; i < Skills.size(); ++i) {
            sum.goals[i] += play.goals[i];
            sum.arrivals[i] += play.arrivals[i];
        }
    }
    return families;
}

}  // namespace

std::vector<std::string> NamesOf(const std::string& wanted) {
    constexpr int DrillLevels = 50;
    if (wanted.contains(',')) return engine::Split(wanted, ',');
    std::vector<std::string> names;
    const auto add = [&](const std::string& family, int count) {
        for (int number = 1; number <= count; ++number) {
            const std::string name = family + "/" + std::to_string(number);
            if (wanted.contains('/') ? name == wanted : name.starts_with(wanted)) names.push_back(name);
        }
    };
    for (const std::string& family : ContadorJugadas::Families()) add(family, ContadorJugadas::NumJugadas(family));
    if (!wanted.empty())
        for (const char* drill : DrillFamilies) add(drill, DrillLevels);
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
    const TriedSkills plays = TrySkills(wanted, tries);
    for (const auto& play : plays) fmt::print("{}\n", play.text);
    for (const auto& [family, sum] : SumsOfFamilies(plays))
        fmt::print("{:20} goals of 100: good {}, fair {}, bad {}\n", family, sum.Of(Skill::Good).goals,
                   sum.Of(Skill::Fair).goals, sum.Of(Skill::Bad).goals);
    return plays.empty();
}

int CheckDrills(int tries) {
    constexpr int AtLeast = 50;
    int tooHard = 0;
    for (const char* skill : DrillFamilies)
        for (const auto& [name, text, drill] : TrySkills(skill, tries)) {
            if (drill.Of(Skill::Good).goals >= AtLeast) continue;
            fmt::print("too hard: {}\n", text);
            ++tooHard;
        }
    return tooHard;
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
        if (families.empty()) return 1;
        for (const auto& [family, sum] : families) {
            const auto known = OddsOfSwipes.find(family);
            const bool isNew = known == OddsOfSwipes.end();
            if (isNew && wanted.empty()) continue;  // plays of the first match, which no dice decide
            Line& line = lines[family];
            std::string odds;
            for (const Skill skill : Skills) {
                const PlayOdds before = isNew ? PlayOdds{} : known->second[place][static_cast<std::size_t>(skill)];
                const PlayOdds now = sum.Of(skill);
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
        expect(shots[3][corner].Percent() * 10 <= shots[1][corner].Percent() * 9, 3,
               "a corner is as easy as at level 5");
    return fair;
}

// Beside each post a low ball and a high one, where no defender stops either: they often cover one height only.
void TryCornersOf(const std::string& name, int tries, ShotsInCorners& shots) {
    const auto shoot = [&name](int level, std::size_t corner, unsigned seed) {
        constexpr float SideInTheMiddle = 60, FewSkills = 5;
        Pretend({level, SideInTheMiddle, FewSkills});
        PlayRunner runner(0.1F);
        runner.endsWithGoal = true;
        runner.Begin(name, seed);
        const engine::Vector3 keeper = kickvane::JugadasMNG::Required().Portero()->Object().Position();
        constexpr float OnHisLine = -75;
        if (keeper.z > OnHisLine)
            return PlayRunner::Outcome{.blocked = true};  // then a corner is open, or he is in the way
        runner.aim = PlaceOf(corner, keeper.x);
        return runner.Play(Skill::Good, seed);
    };
    for (std::size_t level = 0; level < Levels.size(); ++level)
        for (const std::size_t low : {0, 2})
            for (int i = 0; i < tries; ++i) {
                const auto seed = static_cast<unsigned>(i * 7 + 1);
                const PlayRunner::Outcome below = shoot(Levels[level], low, seed);
                const PlayRunner::Outcome above = shoot(Levels[level], low + 1, seed);
                if (below.blocked || above.blocked) continue;
                shots[level][low] += {below.goal, 1};
                shots[level][low + 1] += {above.goal, 1};
            }
}

}  // namespace

int TryCorners(const std::string& wanted, int tries) {
    std::map<std::string, ShotsInCorners> families;
    ShotsInCorners all{};
    for (const auto& [name, text, shots] : TryAll<ShotsInCorners>(wanted, [&](const auto& name, ShotsInCorners& shots) {
             if (ShootsHimself(FamilyOf(name))) TryCornersOf(name, tries ? tries : TriesOf(name, wanted, 1), shots);
             return "";
         })) {
        if (!ShootsHimself(FamilyOf(name))) continue;
        for (ShotsInCorners* sum : {&families[FamilyOf(name)], &all})
            for (std::size_t level = 0; level < Levels.size(); ++level)
                for (std::size_t corner = 0; corner < Corners.size(); ++corner)
                    (*sum)[level][corner] += shots[level][corner];
    }
    if (families.empty()) return 1;
    families["all"] = all;
    for (const auto& [family, levels] : families)
        for (std::size_t level = 0; level < Levels.size(); ++level) {
            fmt::print("{:15} level {:2}", family, Levels[level]);
            for (std::size_t corner = 0; corner < Corners.size(); ++corner)
                fmt::print("  {} {:3} of 100 ({})", Corners[corner], levels[level][corner].Percent(),
                           levels[level][corner].all);
            fmt::print("\n");
        }
    return IsFair(all) ? 0 : 1;
}

// --- perfect shots

int TryPerfect(const std::string& wanted, int tries) {
    constexpr std::array After{"a pass", "a rebound"};
    using ShotsAfter = std::array<Shots, After.size()>;
    std::map<std::string, ShotsAfter> families;
    Shots all;
    for (const auto& [name, missed, shots] : TryAll<ShotsAfter>(wanted, [&](const auto& name, ShotsAfter& shots) {
             std::string missed;
             for (int i = 0; i < tries; ++i) {
                 PlayRunner runner(0.02F);
                 runner.endsWithGoal = true;
                 runner.tap = 0;
                 std::optional<bool> rebound;
                 runner.afterFrame = [&rebound](float) {
                     const auto* keeper = kickvane::JugadasMNG::Required().Portero();
                     if (rebound || !keeper || !keeper->ForceGoalkeeperCatchFail) return;
                     const auto& arbiter = kickvane::OvGameEventsMNG::Instance();
                     rebound = arbiter.IsQueued(kickvane::OvGameEvents::PorteroDespeje) ||
                               arbiter.IsQueued(kickvane::OvGameEvents::Poste);
                 };
                 const auto seed = static_cast<unsigned>(i * 7 + 1);
                 const bool good = i % 2 == 0;
                 runner.Begin(name, seed);
                 const PlayRunner::Outcome outcome = runner.Play(good ? Skill::Good : Skill::Fair, seed);
                 if (!rebound) continue;
                 shots[*rebound ? 1 : 0] += {outcome.goal, 1};
                 if (!outcome.goal)
                     missed += fmt::format(" {} {}: {}.", good ? "good" : "fair", seed,
                                           NameOf(static_cast<int>(outcome.result)));
             }
             return missed;
         })) {
        for (std::size_t after = 0; after < After.size(); ++after)
            for (Shots* sum : {&families[FamilyOf(name)][after], &all}) *sum += shots[after];
        if (!missed.empty()) fmt::print("{} missed:{}\n", name, missed);
    }
    for (const auto& [family, shots] : families)
        for (std::size_t after = 0; after < After.size(); ++after)
            if (shots[after].all)
                fmt::print("{:15} after {:9} {} of {}\n", family, After[after], shots[after].goals, shots[after].all);
    constexpr int AtLeast = 95;  // of 100: now and then an opponent is in the way
    return all.all > 0 && all.goals * 100 >= all.all * AtLeast ? 0 : 1;
}

// --- bodies

int TryBodies(const std::string& wanted, int tries) {
    struct Sum {
        int plays = 0, touched = 0;
        float seconds = 0;
    };
    constexpr float WorthTelling = 0.2F;
    std::map<std::string, Sum> families;
    for (const auto& [name, longest, play] : TryAll<Sum>(wanted, [&](const auto& name, Sum& sum) {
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
             return longest;
         })) {
        for (Sum* sum : {&families[FamilyOf(name)], &families["all"]}) {
            sum->plays += play.plays;
            sum->touched += play.touched;
            sum->seconds += play.seconds;
        }
        if (!longest.empty()) fmt::print("{}:{}\n", name, longest);
    }
    if (families.empty()) return 1;
    for (const auto& [family, sum] : families)
        fmt::print("{:15} somebody goes through another in {:2} of 100 plays, for {:.3f} s a play\n", family,
                   sum.touched * 100 / sum.plays, sum.seconds / static_cast<float>(sum.plays));
    const Sum& all = families["all"];
    return all.touched * 100 <= all.plays * 15 && all.seconds <= static_cast<float>(all.plays) * 0.02F ? 0 : 1;
}
