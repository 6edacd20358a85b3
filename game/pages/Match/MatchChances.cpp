#include "game/pages/Match/MatchChances.h"

#include "engine/core/Random.h"
#include "engine/tasks/Waits.h"
#include "game/career/Match/PartidoMNG.h"

namespace kickvane {

using namespace engine;

Task<> BaseChance::Execute() {
    m_isExecuting = true;
    co_await Seconds(static_cast<double>(GetDuration()));
    m_isFinished = true;
}

Task<> PlayerChance::Execute() {
    m_isFinished = true;
    co_return;
}

Task<> PlayerChance_Goal::Execute() {
    m_isExecuting = true;
    PartidoMNG& match = PartidoMNG::Required();
    match.InitTeams();
    match.LanzarMiniJuego(MiniGameType::matchPenalti);
    co_await NextFrame();
}

// An attack that may be told in few words or in many.
Task<> NarratorChance_MissOportunity::Execute() {
    const auto draw = [] { return Random::Int(0, 10); };
    m_isExecuting = true;
    co_await Seconds(0.5);
    const int start = draw();
    co_await Seconds(0.5);
    int course = start;
    if (start == 4 || start == 5) {
        course = draw();
        co_await Seconds(0.5);
    }
    if (course >= 6) {
        const int end = draw();
        co_await Seconds(0.25);
        if (end <= 7) co_await Seconds(0.5);
        if (end >= 5) co_await Seconds(0.25);
    } else {
        co_await Seconds(0.25);
    }
    m_isFinished = true;
}

Task<> Narrator_Null::Execute() {
    m_isExecuting = m_isFinished = true;
    co_return;
}

}  // namespace kickvane
