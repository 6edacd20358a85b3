// Tries plays: see README.md.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <memory>

#include "app/Session.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Runtime.h"
#include "game/Avatar/MaterialsMNG.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/ContadorJugadas.h"
#include "game/Plays/FigureMotion.h"
#include "game/Plays/JugadasMNG.h"
#include "game/Plays/PorteroIANuevo.h"
#include "game/Plays/Surroundings.h"
#include "tools/plays/PlayRunner.h"

namespace {

using kickvane::ResultTypes;

constexpr std::array ResultNames{"pending",  "goal",           "assist", "pass",      "long pass", "target",
                                 "opponent", "pass, opponent", "out",    "pass, out", "keeper",    "pass, keeper",
                                 "offside",  "timeout",        "drill",  "none"};

std::unique_ptr<Session> Open() {
    const char* scene = std::getenv("SCENE");  // another one that has a loader of plays
    auto session = std::make_unique<Session>(Session::Options{
        .dataFolder = "/tmp/kickvane-plays", .language = "English", .scene = scene ? scene : "Gallery/Play"});
    engine::Runtime::Step(0.02);
    if (!kickvane::MaterialsMNG::Instance()) engine::SceneObject::Make("Kits")->Add<kickvane::MaterialsMNG>();
    kickvane::Surroundings::SetSliderTaught();
    return session;
}

Skill SkillOf(std::string_view name) { return name == "bad" ? Skill::Bad : name == "fair" ? Skill::Fair : Skill::Good; }

int Try(const std::string& wanted, int tries) {
    const auto session = Open();
    for (const std::string& family : kickvane::ContadorJugadas::Families()) {
        if (!wanted.empty() && !wanted.starts_with(family) && !family.starts_with(wanted)) continue;
        std::array<int, 3> goals{}, all{};
        for (int number = 1; number <= kickvane::ContadorJugadas::NumJugadas(family); ++number) {
            const std::string name = family + "/" + std::to_string(number);
            if (wanted.contains('/') && wanted != name) continue;
            std::string line = fmt::format("{:20}", name);
            for (const Skill skill : {Skill::Good, Skill::Fair, Skill::Bad}) {
                std::map<ResultTypes, int> results;
                float longest = 0;
                for (int i = 0; i < tries; ++i) {
                    PlayRunner runner;
                    const auto seed = static_cast<unsigned>(number * 1000 + i * 7 + 1);
                    runner.Begin(name, seed);
                    const PlayRunner::Outcome outcome = runner.Play(skill, seed);
                    ++results[outcome.result];
                    longest = std::max(longest, outcome.seconds);
                    goals[static_cast<std::size_t>(skill)] += outcome.goal;
                    ++all[static_cast<std::size_t>(skill)];
                }
                line += fmt::format(" | {:4.1f}s", longest);
                for (const auto& [result, count] : results)
                    line += fmt::format(" {} {}", count, ResultNames[static_cast<std::size_t>(result)]);
            }
            fmt::print("{}\n", line);
            std::fflush(stdout);
        }
        if (all[0])
            fmt::print("{:20} goals of 100: good {}, fair {}, bad {}\n", family, goals[0] * 100 / all[0],
                       goals[1] * 100 / all[1], goals[2] * 100 / all[2]);
    }
    return 0;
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
    camera->Object().SetPosition(middle + engine::Vector3{-9, 5, 15});
    camera->Object().LookAt(middle);
}

int Strip(const std::string& name, const std::string& file, Skill skill, unsigned seed, float from, float to,
          const std::string& who) {
    constexpr int Pictures = 10, Width = 360, Height = 640;
    engine::Host host({.width = Width, .height = Height, .window = false});
    const auto session = Open();
    PlayRunner runner;
    runner.Begin(name, seed);
    engine::Picture strip(Width * Pictures / 2, Height * 2);
    int taken = 0;
    runner.afterFrame = [&](float seconds) {
        if (taken == Pictures || seconds < from + (to - from) * static_cast<float>(taken) / (Pictures - 1)) return;
        if (!who.empty()) LookCloselyAt(who);
        engine::Screen::Draw();
        Paste(strip, host.TakePicture(), taken % 5 * Width, taken / 5 * Height);
        ++taken;
    };
    const PlayRunner::Outcome outcome = runner.Play(skill, seed);
    strip.SavePng(file);
    fmt::print("{} after {:.1f} s\n", ResultNames[static_cast<std::size_t>(outcome.result)], outcome.seconds);
    return 0;
}

// How the ball and the goalkeeper come together, a line for every few hundredths of a second.
int Trace(const std::string& name, Skill skill, unsigned seed) {
    const auto session = Open();
    PlayRunner runner(0.02F);
    runner.Begin(name, seed);
    runner.afterFrame = [](float seconds) {
        const kickvane::JugadasMNG& plays = *kickvane::JugadasMNG::Instance();
        if (!plays.Ball() || !plays.Portero() || seconds > 7) return;
        const engine::Vector3 ball = plays.Ball()->Position(), keeper = plays.Portero()->Object().Position();
        const auto to = [&](const char* bone) {
            const engine::SceneObject* object = plays.Portero()->Object().Descendant(bone);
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
    fmt::print("{} after {:.1f} s\n", ResultNames[static_cast<std::size_t>(outcome.result)], outcome.seconds);
    return 0;
}

int TakePicture(const std::string& name, const std::string& file) {
    engine::Host host({.width = 720, .height = 1280, .window = false});
    const auto session = Open();
    PlayRunner().Begin(name, 1);
    engine::Screen::Draw();
    host.TakePicture().SavePng(file);
    return 0;
}

}  // namespace

int main(int count, char** words) {
    const auto word = [&](int place, const char* standard) {
        return std::string(place < count ? words[place] : standard);
    };
    const std::string what = word(1, "try");
    try {
        if (what == "try") return Try(word(2, ""), std::stoi(word(3, "20")));
        if (what == "strip")
            return Strip(word(2, ""), word(3, "strip.png"), SkillOf(word(4, "good")),
                         static_cast<unsigned>(std::stoi(word(5, "1"))), std::stof(word(6, "0")),
                         std::stof(word(7, "2.5")), word(8, ""));
        if (what == "trace")
            return Trace(word(2, ""), SkillOf(word(3, "good")), static_cast<unsigned>(std::stoi(word(4, "1"))));
        if (what == "picture") return TakePicture(word(2, ""), word(3, "picture.png"));
        fmt::print("See tools/plays/README.md\n");
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
    }
    return 1;
}
