#include <cstdlib>

#include "engine/core/Random.h"
#include "engine/tasks/Waits.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Tunables/MatchValues.h"
#include "game/career/World/Encuentro.h"
#include "game/system/Basics/Wordings.h"

// The penalty shoot-out: five kicks for each side, the last one arranged so that somebody wins. The user takes one.
namespace kickvane {

using engine::Random;

static constexpr int Kicks = 10;
static constexpr double SecondsBetweenKicks = 2;

void PartidoMNG::ResetPenaltiesStats() {
    PenaltyGoalsHome = PenaltyGoalsVisitor = PenaltyCount = 0;
    m_penaltyPlayerScored = m_penaltyPlayerShot = false;
}

void PartidoMNG::BeginPenalties() {
    ResetPenaltiesStats();
    m_part = ShootOut;
    SetPlayerAsAttackTeam();
    if (Random::Real(0, 1) > 0.5F) SwitchTeams();
    Run(NextPenalty());
}

engine::Task<> PartidoMNG::NextPenalty() {
    AgregarJugada("K_PARTIDO_PENALTIES_START", m_currentEncuentro->EquipoLocalID());
    while (true) {
        co_await engine::Seconds(SecondsBetweenKicks);
        if (PenaltyCount % 2 == 0 && std::abs(PenaltyGoalsHome - PenaltyGoalsVisitor) > (Kicks - PenaltyCount) / 2)
            break;
        if (m_playRuns) continue;
        SwitchTeams();
        AgregarJugada(Wordings::OneOf("K_PARTIDO_PENALTY_PREPARATION"), EquipoOfensivo, Comment::Chance);
        OnSoundCallback(MatchSound::Penalty);
        co_await engine::Seconds(0.5);
        LaunchPenalty();
    }
    UpdateMatchScore();
    Finish(OnExtraTimeEndCallback);
}

void PartidoMNG::LaunchPenalty() {
    const auto scores = [](float chance) { return Random::Real(0, 1) < chance; };
    const bool own = EquipoOfensivo == MiEquipo, home = EquipoOfensivo == m_currentEncuentro->EquipoLocalID();
    bool goal = scores(OvValues::PENALTY_GOAL_CHANCE);
    // His own kick lifts his side or lets it down.
    if (m_penaltyPlayerShot && m_penaltyPlayerScored != own) goal = scores(OvValues::PENALTY_GOAL_CHANCE / 2);
    if (PenaltyCount == Kicks - 1) {
        const int behind = home ? PenaltyGoalsVisitor - PenaltyGoalsHome : PenaltyGoalsHome - PenaltyGoalsVisitor;
        if (behind == 0) goal = true;
        if (behind == 1) goal = false;
    }
    if (!m_penaltyPlayerShot && own && iMinutePlayerOn >= 0 && Random::Int(PenaltyCount, Kicks) >= 4) {
        m_penaltyPlayerShot = true;
        m_play = MiniGameType::matchPenalti;
        LaunchPlay(0);
        return;
    }
    if (goal && own)
        OnSoundCallback(MatchSound::GoalFor);
    else
        OnSoundCallback(MatchSound::GoalAgainst);
    AgregarJugada(Wordings::OneOf(goal ? "K_PARTIDO_PENALTYGOOD" : "K_PARTIDO_PENALTYBAD"), EquipoOfensivo,
                  goal ? Comment::Goal : Comment::Plain);
    CountPenalty(goal);
}

void PartidoMNG::CountPenalty(bool scored) {
    if (scored) ++(EquipoOfensivo == m_currentEncuentro->EquipoLocalID() ? PenaltyGoalsHome : PenaltyGoalsVisitor);
    OnPenaltyLaunchCallback(EquipoOfensivo, scored);
    ++PenaltyCount;
}

void PartidoMNG::UpdateMatchScore() { m_currentEncuentro->AddShootOut(PenaltyGoalsHome, PenaltyGoalsVisitor); }

}  // namespace kickvane
