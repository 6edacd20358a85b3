#include "tools/plays/PlayRunner.h"

#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/scene/Runtime.h"
#include "game/Match/OvGameEventsMNG.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/JugadasMNG.h"
#include "game/Plays/Surroundings.h"
#include "game/Plays/TouchSwipeLauncher.h"

using namespace kickvane;

namespace {

struct Kind {
    const char* family;
    MiniGameType type;
};
constexpr Kind Kinds[] = {{"jugadaarea", MiniGameType::matchPorteria},   {"jugadapase", MiniGameType::matchPase},
                          {"jugadatl", MiniGameType::matchTiroLibre},    {"jugadacorner", MiniGameType::matchCorner},
                          {"jugadapenalti", MiniGameType::matchPenalti}, {"rondapenalti", MiniGameType::matchPenalti},
                          {"potencia", MiniGameType::skillPotencia},     {"tecnica", MiniGameType::skillTecnica},
                          {"tiroslibres", MiniGameType::skillTiroLibre}, {"vision", MiniGameType::skillVision}};

}  // namespace

void PlayRunner::Step() { engine::Runtime::Step(static_cast<double>(m_frameSeconds)); }

void PlayRunner::Begin(const std::string& name, unsigned seed) {
    engine::Random::Seed(seed);
    engine::LooksRandom().Seed(seed);
    JugadasMNG& plays = JugadasMNG::Required();
    const std::size_t slash = name.find('/');
    const std::string family = name.substr(0, slash);
    Surroundings::Alone().nextPlay = engine::ToInt(name.substr(slash + 1));
    const std::size_t bar = family.find('_');
    const int level =
        bar == std::string::npos ? (family == "rondapenalti" ? 0 : 1) : engine::ToInt(family.substr(bar + 1));
    MiniGameType kind = MiniGameType::standby;
    for (const Kind& one : Kinds)
        if (family.substr(0, bar) == one.family) kind = one.type;
    auto& alone = Surroundings::Alone();
    alone.training = kind < MiniGameType::matchPenalti;
    alone.match = !alone.training;
    alone.lastDrill = kind;
    if (kind == MiniGameType::standby)
        plays.Run(plays.GenerarJugada(name));
    else if (kind < MiniGameType::matchPenalti)  // a drill, by its level
        plays.Run(plays.GenerarJugada(Surroundings::Alone().nextPlay, kind, 0, 0));
    else
        plays.Run(plays.GenerarJugada(level, kind, 0, 0));
    for (int i = 0; i < 600 && !plays.Ball(); ++i) Step();
    if (!plays.Ball()) throw std::runtime_error("the play " + name + " doesn't begin");
    const float thinks = 1 + static_cast<float>(seed % 5) * 0.4F;  // runners are elsewhere each time
    for (float waited = 0; waited < thinks; waited += m_frameSeconds) Step();
}

PlayRunner::Outcome PlayRunner::Play(Skill skill, unsigned seed) {
    Outcome outcome;
    Swiper swiper(skill, seed);
    Surroundings::Alone().sliderPrecision = swiper.Tap();
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    bool ended = false;
    engine::Trackable listener;
    arbiter.OnResultCallback.Add(&listener, std::function<void(int)>([&](int kind) {
        ended = true;
        outcome.result = arbiter.Result();
        outcome.events += std::to_string(kind);
    }));
    // A swipe beside the aim cone is refused; the player tries again.
    bool accepted = false;
    for (int i = 0; i < 20 && !accepted; ++i) accepted = JugadasMNG::Required().Ball()->Swipe()->Shoot(swiper.Swipe());
    if (!accepted) return outcome;
    const double since = engine::Clock::Time();
    constexpr float LongestPlay = 40;
    // Real time counts too: the game may stand still and wait for a tap.
    for (float real = 0; !ended && real < LongestPlay; real += m_frameSeconds) {
        Step();
        outcome.seconds = static_cast<float>(engine::Clock::Time() - since);
        if (endsWithGoal && Surroundings::IsMatch() && arbiter.IsQueued(OvGameEvents::Gol) &&
            !arbiter.IsQueued(OvGameEvents::Terminate))
            arbiter.InsertEvent(OvGameEvents::Terminate);
        if (afterFrame) afterFrame(outcome.seconds);
    }
    outcome.goal = outcome.result == ResultTypes::Gol || outcome.result == ResultTypes::Asistencia;
    return outcome;
}
