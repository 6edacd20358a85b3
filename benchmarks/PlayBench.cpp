#include <fmt/format.h>

#include "benchmarks/Limits.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Plays/JugadasMNG.h"

using kickvane::JugadasMNG;

namespace {

void OpenPitch() {
    engine::Localization::Load();
    engine::Scenes::LoadNow("Gallery/Play", engine::SceneLoad::Single);
    engine::Runtime::Step(0.02);
}

void Begin(const std::string& name) {
    JugadasMNG& plays = JugadasMNG::Required();
    plays.Run(plays.GenerarJugada(name));
    do engine::Runtime::Step(0.001);
    while (!plays.Ball() || !plays.Ball()->Object().IsActive());
    engine::Runtime::Step(0.02);
}

}  // namespace

// Two full teams that run after the ball, thinking and moving; drawing is the graphics chip's.
static void FrameOf22Footballers(benchmark::State& state) {
    OpenPitch();
    std::string play =
        "<template><JugadaParams/><object name=\"Portero\" at=\"0 0 -81\"/><object name=\"Pelota\" at=\"0 0 60\"/>";
    for (int i = 0; i < 20; ++i)
        play += fmt::format(R"(<use template="Assets/ArtRes/Prefabs/Game/Footballer" name="{} {}" at="{} 0 {}">
            <set path=""><NPCBaseController><info team="{}"/></NPCBaseController></set></use>)",
                            i % 2 ? "Atacante" : "Defensor", i, i % 5 * 24 - 48, i / 5 * 22 - 40,
                            i % 2 ? "Atacante" : "Defensor");
    JugadasMNG& plays = JugadasMNG::Required();
    plays.Run(plays.GenerarJugada(engine::Template::FromText(play + "</template>"), false));
    for (int i = 0; i < 30; ++i) engine::Runtime::Step(1.0 / 60);
    int frame = 0;
    for (auto _ : state) {
        if (frame++ % 120 == 0) {
            state.PauseTiming();
            plays.Ball()->LaunchBall({0, 0.4F, 60}, {30.0F - static_cast<float>(frame % 7) * 10, 0, -20}, nullptr,
                                     true);
            state.ResumeTiming();
        }
        engine::Runtime::Step(1.0 / 60);
    }
    engine::Runtime::Reset();
}
TIME_LIMIT(FrameOf22Footballers, 0.6);

// From the request to the first frame in which the user may swipe.
static void StartOfPlay(benchmark::State& state) {
    OpenPitch();
    Begin("jugadaarea_0/1");
    int number = 0;
    for (auto _ : state) Begin("jugadapase_3/" + std::to_string(number++ % 5 + 1));
    engine::Runtime::Reset();
}
TIME_LIMIT(StartOfPlay, 5);
