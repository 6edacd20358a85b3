#include "game/pitch/Basics/OvGameEventsMNG.h"

#include <array>

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/scene/Runtime.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/Statistics.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {

struct Preset {
    double priority;
    float delay;
};
constexpr engine::EnumTable<OvGameEvents, Preset> Presets{{
    {0, 0},       // Init
    {15, 5},      // Gol
    {6, 3},       // Pase
    {10, 0.5F},   // Fuera
    {5.5, 1.5F},  // Enemigo
    {5, 0},       // TimeOut
    {0, 0},       // Poste
    {1, 1},       // PorteroDespeje
    {7.5, 1},     // PorteroParada
    {10, 2},      // Diana
    {0, 0},       // Ring
    {11, 2},      // OutSide
    {20, 0},      // Terminate
}};

bool StopsBall(OvGameEvents kind) {
    using enum OvGameEvents;
    return Contains(std::array{Enemigo, Poste, PorteroDespeje, PorteroParada}, kind);
}

}  // namespace

OvGameEvent::OvGameEvent(OvGameEvents kind) {
    const Preset& preset = Presets[kind];
    Type = static_cast<int>(kind);
    priority = preset.priority;
    Delay = preset.delay;
}

OvGameEventsMNG& OvGameEventsMNG::Instance() {
    static OvGameEventsMNG& arbiter = []() -> OvGameEventsMNG& {
        auto* made = new OvGameEventsMNG;
        engine::Runtime::AddResetWork([made] {
            made->ClearQueue();
            made->OnResultCallback.Clear();
            made->OnGoalEventInsertedCallback.Clear();
            made->OnFailEventInsertedCallback.Clear();
        });
        return *made;
    }();
    return arbiter;
}

void OvGameEventsMNG::Start(engine::Task<> task) {
    std::erase_if(m_waits, [](const engine::TaskHandle& wait) { return !wait.IsRunning(); });
    m_waits.push_back(engine::Forget(std::move(task), "the arbiter of the plays"));
}

void OvGameEventsMNG::ClearQueue() {
    for (engine::TaskHandle& wait : std::exchange(m_waits, {})) wait.Stop();
    m_generatingResult = m_wasPassed = m_isRebound = false;
    m_stoppedBy.reset();
    m_counts = Counts::Everything;
    GameEventsMNG::ClearQueue();
}

bool OvGameEventsMNG::IsBallDead() const {
    return m_counts == Counts::Nothing || IsQueued(OvGameEvents::Gol) || IsQueued(OvGameEvents::Fuera) ||
           IsQueued(OvGameEvents::TimeOut) || IsQueued(OvGameEvents::OutSide);
}

void OvGameEventsMNG::InsertEvent(std::shared_ptr<GameEvent> event) {
    const auto& reported = static_cast<const OvGameEvent&>(*event);
    // The longest count whatever comes of the ball.
    if (reported.Kind() == OvGameEvents::Pase)
        Surroundings::NoteLength(&CountedFigures::longestPass, reported.DistanceBall);
    if (reported.Kind() == OvGameEvents::Gol)
        Surroundings::NoteLength(&CountedFigures::longestGoal, reported.DistanceToTarget);
    const bool counts = !IsBallDead() && (m_counts == Counts::Everything || reported.Kind() == OvGameEvents::Gol);
    if (!counts && reported.Kind() != OvGameEvents::Terminate && !Surroundings::IsTraining()) return;
    if (reported.Kind() == OvGameEvents::Pase) {
        if (!std::exchange(m_wasPassed, true)) m_isRebound = m_stoppedBy.has_value();
        m_stoppedBy.reset();
    } else if (!m_stoppedBy && StopsBall(reported.Kind())) {
        m_stoppedBy = reported.Kind();
    }
    GameEventsMNG::InsertEvent(std::move(event));
}

void OvGameEventsMNG::OnInsertEvent(GameEvent& event) {
    auto& inserted = static_cast<OvGameEvent&>(event);
    switch (inserted.Kind()) {
        case OvGameEvents::Poste:
        case OvGameEvents::PorteroDespeje:
            // The rebound is still live: a pass before it doesn't settle the play yet.
            if (OvGameEvent* pass = GetFirstOfType(OvGameEvents::Pase)) pass->Delay += 4;
            break;
        case OvGameEvents::Gol:
            if (Surroundings::IsTraining()) inserted.Delay = 0.5F;
            OnGoalEventInsertedCallback();
            break;
        case OvGameEvents::Fuera:
        case OvGameEvents::PorteroParada:
        case OvGameEvents::OutSide:
            OnFailEventInsertedCallback(inserted);
            break;
        default:
            break;
    }
    Start(Evaluate());
}

engine::Task<> OvGameEventsMNG::Evaluate() {
    co_await engine::NextFrame();
    if (EvaluateGameEvents()) Start(GenerateResult());
}

engine::Task<> OvGameEventsMNG::GenerateResult() {
    co_await engine::NextFrame();
    if (Queue().empty()) co_return;
    m_generatingResult = true;
    m_checkEvents = false;
    const std::shared_ptr<GameEvent> deciding = Queue().front();
    m_result = ResultOf(static_cast<OvGameEvents>(deciding->Type));

    const int results = m_resultCount;
    for (float waited = 0; waited < deciding->Delay;) {
        co_await engine::NextFrame();
        if (!engine::Clock::IsHeld()) waited += engine::Clock::RealFrameSeconds();  // the ball stands still, too
    }
    // Of several waits the first to end tells the result.
    if (results != m_resultCount) co_return;
    ++m_resultCount;
    m_generatingResult = false;
    // A stronger event may have come meanwhile, such as a goal or the user's tap.
    const int kind = Queue().front()->Type;
    m_result = ResultOf(static_cast<OvGameEvents>(kind));
    m_counts = IsBallDead() ? Counts::Nothing : Counts::Goals;
    GameEventsMNG::ClearQueue();
    OnResultCallback(kind);
}

ResultTypes OvGameEventsMNG::ResultOf(OvGameEvents kind) {
    if (Surroundings::IsMatch()) return MatchEventResults(kind);
    if (!Surroundings::IsTraining()) return ResultTypes::Pendiente;
    const MiniGameType drill = RunningPlay::Required().Kind();
    if (drill == MiniGameType::skillPotencia) return SkillPowerResults(kind);
    if (drill == MiniGameType::skillTecnica) return SkillTechnicResults(kind);
    if (drill == MiniGameType::skillTiroLibre) return SkillFreekicksResults(kind);
    return drill == MiniGameType::skillVision ? SkillVisionResults(kind) : ResultTypes::Pendiente;
}

ResultTypes OvGameEventsMNG::MatchEventResults(OvGameEvents kind) { return m_result = OutcomeOf(kind); }

ResultTypes OvGameEventsMNG::Outcome() const {
    return Queue().empty() ? ResultTypes::None : OutcomeOf(static_cast<OvGameEvents>(Queue().front()->Type));
}

ResultTypes OvGameEventsMNG::OutcomeOf(OvGameEvents kind) const {
    using enum OvGameEvents;
    // Keeper, defender or post: who met it first has stopped it, whoever gets it then.
    if (m_stoppedBy && Contains(std::array{Fuera, Enemigo, TimeOut, PorteroParada}, kind)) kind = *m_stoppedBy;
    const auto either = [this](ResultTypes alone, ResultTypes afterPass) { return m_wasPassed ? afterPass : alone; };
    switch (kind) {
        case Gol:
            return either(ResultTypes::Gol, ResultTypes::Asistencia);
        case Pase:
            return ResultTypes::Pase;
        case Poste:
        case Fuera:
            return either(ResultTypes::Fuera, ResultTypes::PaseFuera);
        case Enemigo:
            return either(ResultTypes::Enemigo, ResultTypes::PaseEnemigo);
        case TimeOut:
            return ResultTypes::Retry;
        case PorteroDespeje:
        case PorteroParada:
            return either(ResultTypes::Portero, ResultTypes::PasePortero);
        case OutSide:
            return ResultTypes::FueraJuego;
        case Terminate:
            return IsQueued(Gol) ? either(ResultTypes::Gol, ResultTypes::Asistencia) : ResultTypes::Pendiente;
        default:
            return ResultTypes::None;
    }
}

namespace {
ResultTypes Drill(bool success) { return success ? ResultTypes::TrainingSucces : ResultTypes::Retry; }
}  // namespace

ResultTypes OvGameEventsMNG::SkillPowerResults(OvGameEvents kind) {
    return m_result = Drill(kind == OvGameEvents::Gol && IsQueued(OvGameEvents::Diana));
}
ResultTypes OvGameEventsMNG::SkillTechnicResults(OvGameEvents kind) {
    return m_result = Drill(kind == OvGameEvents::Gol && IsQueued(OvGameEvents::Ring) && IsQueued(OvGameEvents::Diana));
}
ResultTypes OvGameEventsMNG::SkillFreekicksResults(OvGameEvents kind) {
    return m_result = Drill(kind == OvGameEvents::Gol);
}
ResultTypes OvGameEventsMNG::SkillVisionResults(OvGameEvents kind) {
    const bool after = kind == OvGameEvents::Gol || kind == OvGameEvents::Fuera;
    return m_result = Drill(kind == OvGameEvents::Diana || (after && IsQueued(OvGameEvents::Diana)));
}

void OvGameEventsMNG::StartCheckingEvents() {
    m_checkEvents = true;
    Start(CheckEvents());
}

void OvGameEventsMNG::DoCheckEvents() {
    if (EvaluateGameEvents()) Start(GenerateResult());
}

engine::Task<> OvGameEventsMNG::CheckEvents() {
    constexpr double CheckEverySeconds = 1;
    while (!Queue().empty() && m_checkEvents) {
        DoCheckEvents();
        co_await engine::Until([this] { return !m_generatingResult; });
        co_await engine::RealSeconds(CheckEverySeconds);
    }
}

}  // namespace kickvane
