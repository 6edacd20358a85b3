#include "tools/plays/PlayRunner.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Runtime.h"
#include "game/career/Match/PlayKind.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/system/Basics/Contains.h"

using namespace kickvane;

namespace {

// Quick fingers and slow ones.
float SecondsOfSwipe(unsigned seed) {
    const char* seconds = std::getenv("SECONDS");
    return seconds ? engine::ToFloat(seconds) : engine::RandomStream(seed).Real(0.1F, 0.7F);
}

// Runners are elsewhere each time.
float SecondsOfThought(unsigned seed) {
    const char* seconds = std::getenv("THINKS");
    return seconds ? engine::ToFloat(seconds) : 1 + static_cast<float>(seed % 5) * 0.4F;
}

// A finger on the glass: a touch in every frame, and at last it leaves, at any moment between two of them.
bool Draw(const std::vector<engine::Vector3>& way, float seconds) {
    constexpr float FrameSeconds = 1.0F / 60;
    const TouchSwipeLauncher& swipe = *JugadasMNG::Required().Ball()->Swipe();
    const auto pixel = [](engine::Vector3 point) { return engine::Camera::Main()->ToScreen(point).XY(); };
    std::vector<engine::Vector2> pixels{pixel(swipe.Object().Position())};
    for (const engine::Vector3 point : way) pixels.push_back(pixel(point));
    engine::Input::FeedPress(0, pixels.front());
    engine::Runtime::Step(FrameSeconds);
    for (float since = FrameSeconds; since < seconds; since += FrameSeconds) {
        const float place = since / seconds * static_cast<float>(way.size());
        const auto before = static_cast<std::size_t>(place);
        engine::Input::FeedMove(0, Lerp(pixels[before], pixels[before + 1], place - static_cast<float>(before)));
        engine::Runtime::Step(FrameSeconds);
    }
    engine::Input::FeedRelease(0, pixels.back());
    engine::Runtime::Step(FrameSeconds);
    return swipe.IsSwipeFinished();
}

// Each drill adds a point to his skill, and five open with every second level.
void PretendToHaveTrained(int drill) {
    auto& alone = Surroundings::Alone();
    alone.level = std::max((drill - 1) / 5 * 2, 1);
    alone.power = alone.technique = alone.vision = static_cast<float>(drill - 1);
}

}  // namespace

void PlayRunner::Step() { engine::Runtime::Step(static_cast<double>(m_frameSeconds)); }

void PlayRunner::Begin(const std::string& name, unsigned seed) {
    engine::Random::Seed(seed);
    engine::LooksRandom().Seed(seed);
    JugadasMNG& plays = JugadasMNG::Required();
    const std::size_t slash = name.find('/');
    const std::string family = name.substr(0, slash);
    Surroundings::Alone().nextPlay = engine::ToInt(name.substr(slash + 1));
    const MiniGameType kind = PlayKind::TypeOf(name);
    auto& alone = Surroundings::Alone();
    alone.training = kind < MiniGameType::matchPenalti;
    alone.match = !alone.training;
    if (alone.training) PretendToHaveTrained(alone.nextPlay);
    const int level = alone.training ? alone.nextPlay : IndexOf(PlayKind::Of(kind).families, family);
    plays.Run(kind == MiniGameType::tutorialPartido ? plays.GenerarJugada(name)
                                                    : plays.GenerarJugada(level, kind, 0, 0));
    for (int i = 0; i < 600 && !plays.Ball(); ++i) Step();
    if (!plays.Ball()) throw std::runtime_error("the play " + name + " doesn't begin");
    for (float left = SecondsOfThought(seed); left > 0; left -= m_frameSeconds) {
        Step();
        if (afterFrame) afterFrame(-left);
    }
}

PlayRunner::Outcome PlayRunner::Play(Skill skill, unsigned seed) {
    Outcome outcome;
    Swiper swiper(skill, seed);
    swiper.aim = aim;
    swiper.exact = exact;
    Surroundings::Alone().sliderPrecision = tap ? *tap : swiper.Tap();
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    bool ended = false;
    engine::Trackable listener;
    arbiter.OnResultCallback.Add(&listener, std::function<void(int)>([&](int kind) {
        if (std::exchange(ended, true)) return;
        outcome.result = arbiter.Result();
        outcome.events += std::to_string(kind);
    }));
    // A swipe beside the aim cone is refused; the player tries again.
    bool accepted = false;
    const float seconds = SecondsOfSwipe(seed);
    for (int i = 0; i < 20 && !accepted; ++i)
        accepted =
            seconds > 0 ? Draw(swiper.Swipe(), seconds) : JugadasMNG::Required().Ball()->Swipe()->Shoot(swiper.Swipe());
    if (!accepted) return outcome;
    const double since = engine::Clock::Time();
    constexpr float LongestPlay = 40;
    // Real time counts too: the game may stand still and wait for a tap.
    float sinceResult = 0;
    for (float real = 0; (!ended || sinceResult < looksOn) && real < LongestPlay; real += m_frameSeconds) {
        if (ended) sinceResult += m_frameSeconds;
        Step();
        outcome.seconds = static_cast<float>(engine::Clock::Time() - since);
        if (endsWithGoal && Surroundings::IsMatch() && arbiter.IsQueued(OvGameEvents::Gol) &&
            !arbiter.IsQueued(OvGameEvents::Terminate))
            arbiter.InsertEvent(OvGameEvents::Terminate);
        if (afterFrame) afterFrame(outcome.seconds);
    }
    outcome.goal = outcome.result == ResultTypes::Gol || outcome.result == ResultTypes::Asistencia ||
                   outcome.result == ResultTypes::TrainingSucces;
    outcome.blocked = outcome.result == ResultTypes::Enemigo;
    return outcome;
}
