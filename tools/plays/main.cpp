// Tries plays: see README.md.
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <map>
#include <utility>

#include "engine/core/EnumNames.h"
#include "engine/core/Text.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Runtime.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/FigureMotion.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "tools/plays/PlayRunner.h"
#include "tools/plays/TryTable.h"

namespace {

Skill SkillOf(std::string_view name) { return name == "bad" ? Skill::Bad : name == "fair" ? Skill::Fair : Skill::Good; }

// AIM="13 8" has him hit that place: so far to the left of the goal's middle, and so high.
void TakeAim(PlayRunner& runner) {
    if (const char* tap = std::getenv("TAP")) runner.tap = engine::ToFloat(tap);
    const char* aim = std::getenv("AIM");
    if (!aim) return;
    const std::vector<std::string> numbers = engine::Split(aim, ' ');
    runner.aim = {engine::ToFloat(numbers.at(0)), engine::ToFloat(numbers.at(1)),
                  numbers.size() > 2 ? engine::ToFloat(numbers[2]) : -84};
    runner.exact = true;
}

void Paste(engine::Picture& onto, const engine::Picture& picture, int x, int y) {
    for (int row = 0; row < picture.height; ++row)
        std::copy_n(picture.At(0, row), picture.width * 4, onto.At(x, y + row));
}

// A second camera that stays close to somebody: "Portero", "PlayerPrincipal", "Atacante 1".
void LookCloselyAt(const std::string& who) {
    engine::Camera* camera = engine::Camera::Main();
    const engine::SceneObject* figure = engine::Scenes::Find(who);
    if (!camera || !figure) return;
    for (const auto& component : camera->Object().Components())
        if (component.get() != camera) component->SetEnabled(false);
    const engine::Vector3 middle = figure->Position() + engine::Vector3{0, 4, 0};
    camera->SetFieldOfView(60);
    camera->Object().SetPosition(middle + engine::Vector3{-6, 4, 12});
    camera->Object().LookAt(middle);
}

// One try, or several below one another.
int Strip(const std::string& wanted, const std::string& file, Skill skill, unsigned seed, float from, float to,
          const std::string& who) {
    const char* often = std::getenv("RATE");
    const float rate = often ? engine::ToFloat(often) : 10;
    const int pictures = std::max(1, static_cast<int>(std::lround((to - from) * rate)));
    const char* wide = std::getenv("WIDTH");
    const int width = wide ? engine::ToInt(wide) : 360, height = width * 16 / 9;
    engine::Host host({.width = width, .height = height, .window = false});
    // Within a frame, as players see it: after it all stand where their last step ended.
    std::function<void()> picture;
    engine::Runtime::AddWork(engine::FramePoint::Draw, [&picture] {
        if (const auto take = std::exchange(picture, nullptr)) take();
    });
    const auto session = OpenPlays();
    const std::vector<std::string> names = NamesOf(wanted);
    const int columns = names.size() > 1 ? pictures : std::min(pictures, 10), rows = (pictures + columns - 1) / columns;
    engine::Picture strip(width * columns, height * rows * static_cast<int>(names.size()));
    for (int row = 0; row < std::ssize(names); ++row, ++seed) {
        PlayRunner runner;
        runner.looksOn = PlayRunner::BannerSeconds;
        TakeAim(runner);
        int taken = 0;
        const auto take = [&] {
            if (!who.empty()) LookCloselyAt(who);
            engine::Screen::Draw();
            Paste(strip, host.TakePicture(), taken % columns * width, (row * rows + taken / columns) * height);
            ++taken;
        };
        runner.afterFrame = [&](float seconds) {
            if (taken < pictures && seconds >= from + static_cast<float>(taken) / rate) picture = take;
        };
        runner.Begin(names[static_cast<std::size_t>(row)], seed);
        const PlayRunner::Outcome outcome = runner.Play(skill, seed);
        picture = nullptr;
        fmt::print("{} after {:.1f} s\n", NameOf(static_cast<int>(outcome.result)), outcome.seconds);
    }
    strip.SavePng(file);
    return 0;
}

// What each footballer begins to do.
void PrintDecisions(std::map<std::string, kickvane::ActionType>& last, float seconds) {
    auto& footballers = kickvane::IAComunicator::Instance();
    for (const auto team : {kickvane::NpcTeam::Atacante, kickvane::NpcTeam::Defensor})
        for (const auto& npc : footballers.GetTeamInfo(team).allNpcs) {
            if (!npc || std::exchange(last[npc->Name()], npc->CurrentStateID()) == npc->CurrentStateID()) continue;
            const engine::Vector3 place = npc->Object().Position();
            fmt::print("{:.2f}  {} at {:.1f} {:.1f}: {}\n", seconds, npc->Name(), place.x, place.z,
                       engine::EnumName(npc->CurrentStateID()));
        }
}

// How the ball and the goalkeeper come together, a line for every few hundredths of a second.
int Trace(const std::string& name, Skill skill, unsigned seed) {
    const engine::Host host({.window = false});
    const auto session = OpenPlays();
    PlayRunner runner(0.02F);
    TakeAim(runner);
    runner.Begin(name, seed);
    std::map<std::string, kickvane::ActionType> last;
    runner.afterFrame = [&last](float seconds) {
        PrintDecisions(last, seconds);
        const kickvane::JugadasMNG& plays = kickvane::JugadasMNG::Required();
        if (!plays.Ball() || !plays.Portero() || seconds > 7) return;
        const engine::Vector3 ball = plays.Ball()->Position(), keeper = plays.Portero()->Object().Position();
        const auto to = [&](const char* bone) {
            const engine::SceneObject* object = plays.Portero()->Object().DescendantOptional(bone);
            return object ? Distance(object->Position(), ball) : -1;
        };
        const auto* motion = plays.Portero()->Object().GetInChildren<kickvane::FigureMotion>();
        if (Distance(ball, keeper) < 45 || std::getenv("ALL"))
            fmt::print(
                "{:.2f}  ball {:6.1f} {:4.1f} {:6.1f}  keeper {:5.1f} {:6.1f}  left hand {:4.1f} right hand {:4.1f}  "
                "{} {}\n",
                seconds, ball.x, ball.y, ball.z, keeper.x, keeper.z, to("Player:LeftHand"), to("Player:RightHand"),
                static_cast<int>(plays.Portero()->Accion()), motion ? motion->Playing() : "");
    };
    const PlayRunner::Outcome outcome = runner.Play(skill, seed);
    fmt::print("{} after {:.1f} s\n", NameOf(static_cast<int>(outcome.result)), outcome.seconds);
    return 0;
}

// The goal as he sees it, a letter for each place that is hit: a goal, or who had the ball.
int MapGoal(const std::string& name) {
    const engine::Host host({.window = false});
    const auto session = OpenPlays();
    for (const float height : {9.0F, 7.0F, 5.0F, 3.0F, 1.0F}) {
        for (float across = 15; across >= -15; across -= 1) {
            PlayRunner runner(0.1F);
            runner.endsWithGoal = runner.exact = true;
            runner.aim = {across, height, -84};
            runner.Begin(name, 1);
            const auto result = static_cast<std::size_t>(runner.Play(Skill::Good, 1).result);
            fmt::print("{}", "?GAPPToPopkkfTd."[result]);
        }
        fmt::print("  {}\n", height);
    }
    return 0;
}

// What the player sees before he swipes, of many plays side by side.
int Sheet(const std::string& wanted, const std::string& file, const std::string& size) {
    constexpr int Columns = 8;
    const std::size_t cross = size.find('x');
    const int width = engine::ToInt(size.substr(0, cross)), height = engine::ToInt(size.substr(cross + 1));
    engine::Host host({.width = width, .height = height, .window = false});
    const auto session = OpenPlays();
    const std::vector<std::string> names = NamesOf(wanted);
    const int count = static_cast<int>(names.size()), rows = (count + Columns - 1) / Columns;
    engine::Picture sheet(width * std::min(count, Columns), height * rows);
    for (int i = 0; i < count; ++i) {
        PlayRunner(0.05F).Begin(names[static_cast<std::size_t>(i)], static_cast<unsigned>(i + 1));
        engine::Screen::Draw();
        Paste(sheet, host.TakePicture(), i % Columns * width, i / Columns * height);
    }
    sheet.SavePng(file);
    return 0;
}

}  // namespace

int main(int count, char** words) {
    const auto word = [&](int place, const char* standard) {
        return std::string(place < count ? words[place] : standard);
    };
    const std::string what = word(1, "try");
    try {
        if (what == "try") return TryPlays(word(2, ""), std::stoi(word(3, "20")));
        if (what == "drills") return CheckDrills(std::stoi(word(2, "10")));
        if (what == "corners") return TryCorners(word(2, ""), std::stoi(word(3, "0")));
        if (what == "perfect") return TryPerfect(word(2, ""), std::stoi(word(3, "20")));
        if (what == "bodies") return TryBodies(word(2, ""), std::stoi(word(3, "2")));
        if (what == "odds") return CheckOdds(word(2, ""), std::stoi(word(3, "1")));
        if (what == "strip")
            return Strip(word(2, ""), word(3, "strip.png"), SkillOf(word(4, "good")),
                         static_cast<unsigned>(std::stoi(word(5, "1"))), std::stof(word(6, "0")),
                         std::stof(word(7, "2.5")), word(8, ""));
        if (what == "trace")
            return Trace(word(2, ""), SkillOf(word(3, "good")), static_cast<unsigned>(std::stoi(word(4, "1"))));
        if (what == "goal") return MapGoal(word(2, ""));
        if (what == "sheet") return Sheet(word(2, ""), word(3, "sheet.png"), word(4, "360x640"));
        fmt::print("See tools/plays/README.md\n");
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
    }
    return 1;
}
