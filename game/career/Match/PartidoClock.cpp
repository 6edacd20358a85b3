#include <algorithm>
#include <array>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/MatchScript.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/World/FaseEliminatoria.h"

// The minutes of a match, and its parts.
namespace kickvane {

using engine::Random;

// What runs now: a play or a card in his hand stops everything else, a chance only the minutes.
void PartidoMNG::OnPhysicsStep() {
    const bool isTactic =
        GuideProgress::Required().TutorialBoosterMatchEnable && BoostersMNG::Required().HasOneForThePitch();
    if (m_playRuns || m_boosterDragged || bTutorialBanquillo || isTactic) return;
    if (m_chance != ChanceType::standby) return UpdateChance();
    if (IsPlayed() && !m_timePaused) UpdateClock();
}

bool PartidoMNG::TimeCounter(float steps) {
    constexpr std::array MinuteMilliseconds{500.0F, 300.0F, 100.0F};  // by speed
    m_timekeeper += engine::Clock::FrameSeconds() * 1000;
    const float minute = m_fastClock ? 1 : MinuteMilliseconds[static_cast<std::size_t>(m_velocidad)];
    if (m_timekeeper < minute * steps) return false;
    m_timekeeper = 0;
    return true;
}

void PartidoMNG::UpdateClock() {
    if (!TimeCounter(1)) return;
    OnClockUpdatedCallback();
    if (IsPartOver()) return SetPartOfMatch();
    ++iMatchMinute;
    EndTactics();
    if (iMinutePlayerOn >= 1 && iMinutePlayerOn == iMatchMinute) {
        AgregarJugada("K_PARTIDO_PLAYERON", -1, Comment::Bench);
        LockPlayCards(false);
        return;
    }
    if (!TakeOffPlayer() && !PlayTutorialMinute()) PlayMinute();
}

void PartidoMNG::EndTactics() {
    for (const BoostersMNG::Use& use : BoostersMNG::Required().BoostersUsedInMatch) {
        if (use.endMinute != iMatchMinute) continue;
        TellTactic("K_MatchTactic_Ends", use.booster);
        TellStrength();  // another pep talk may run on
    }
}

// The coach loses his patience with somebody who only loses balls.
bool PartidoMNG::TakeOffPlayer() {
    constexpr int FirstMatches = 6, PatienceMinutes = 61, EnoughChances = 4;
    if (iMinutePlayerOn != 0 || iMatchMinute < PatienceMinutes || Figures.chances < EnoughChances) return false;
    if (Figures.goals > 0 || Figures.assists > 0 || Figures.passes > 1) return false;
    if (CareerMatches() < FirstMatches) return false;
    if (RelacionesMNG::Required().getEntrenadorValue() >= static_cast<float>(Random::Int(0, 151))) return false;
    AgregarJugada("K_PARTIDO_PLAYEROUT", -1, Comment::Bench);
    AgregarJugada("K_PARTIDO_PLAYEROFFGAME", -1, Comment::Boo);
    LockPlayCards(true);
    iMinutePlayerOn = -iMatchMinute;
    OnTakenOffCallback();
    return true;
}

void PartidoMNG::PlayMinute() {
    const bool defends = BoostersMNG::Required().SolidDefenseEnabled();
    const int place = iMatchMinute - 1, cell = m_schedule.At(place);
    if (cell == ChanceSchedule::RivalGoal && !defends) return CreateJugadaTrucada(false, ChanceType::shoot);
    if (iMinutePlayerOn >= 0 && iMatchMinute > iMinutePlayerOn && cell != ChanceSchedule::Nothing) {
        const bool happens = cell >= ChanceSchedule::Sure || (iMinutePlayerOn > 0 && Figures.chances == 0) ||
                             m_esfuerzo == 2 || (m_esfuerzo == 1 && Random::Int(1, 4) != 1) ||
                             (m_esfuerzo == 0 && Random::Int(1, 3) == 1);
        if (cell > 0 && happens) CreateJugada(true);
        return;
    }
    if (Random::Int(1, 8) == 1 && !m_schedule.IsTaken(place) && !defends) CreateJugada(false);
}

// --- the first matches of a career follow a script

bool PartidoMNG::PlayTutorialMinute() {
    const GuideProgress& tutorial = GuideProgress::Required();
    if (!tutorial.PlayingTutorial()) return false;
    const std::span<const MatchScript::Line> script = MatchScript::Of(tutorial.CurrentStep);
    if (script.empty()) return false;
    SetPlayerAsAttackTeam();
    const MatchScript::Line* line = MatchScript::Find(script, iMatchMinute, GetGoalsDifference());
    if (!line) return true;
    using enum MatchScript::Action;
    switch (line->action) {
        case Play:
            PredefinedChanceForPlayer(line->play);
            break;
        case OurGoal:
        case TheirGoal:
            CreateJugadaTrucada(line->action == OurGoal, ChanceType::shoot);
            break;
        case OurIntercept:
        case TheirIntercept:
            CreateJugadaTrucada(line->action == OurIntercept, ChanceType::intercept);
            break;
        case MoveForward:
            CreateJugadaTrucada(true, ChanceType::moveForward);
            break;
        case Shoot:
            ChanceShoot();
    }
    return true;
}

// --- parts

bool PartidoMNG::IsPartOver() const {
    constexpr std::array LastMinute{0, 45, 90, 105, 120};
    return IsPlayed() && iMatchMinute >= LastMinute[static_cast<std::size_t>(m_part)];
}

void PartidoMNG::SetPartOfMatch() {
    m_timePaused = true;
    switch (m_part) {
        case NotStarted:
            m_part = FirstHalf;
            OnSoundCallback(MatchSound::Whistle);
            OnSoundCallback(MatchSound::Crowd);
            OnInitMatchCallback();
            AgregarJugada(iMinutePlayerOn < 0    ? "K_PARTIDO_PLAYERDONTPLAY"
                          : iMinutePlayerOn == 0 ? "K_PARTIDO_PLAYERFIRST"
                                                 : "K_PARTIDO_PLAYERALTERNATE",
                          -1);
            if (iMinutePlayerOn != 0) LockPlayCards(true);
            m_timePaused = false;
            break;
        case FirstHalf:
            iMatchMinute = 45;
            m_part = SecondHalf;
            OnSoundCallback(MatchSound::BreakWhistle);
            OnHalfTimeCallback();
            break;
        case SecondHalf:
            EndNormalTime();
            break;
        case FirstExtra:
            iMatchMinute = 105;
            m_part = SecondExtra;
            OnSoundCallback(MatchSound::BreakWhistle);
            OnExtraTimeHalfCallback();
            break;
        case SecondExtra:
            EndExtraTime();
            break;
        case PenaltiesDue:
            OnSoundCallback(MatchSound::BreakWhistle);
            BeginPenalties();
    }
}

void PartidoMNG::EndNormalTime() {
    iMatchMinute = 90;
    if (MatchOver()) {
        Finish(OnMatchEndCallback);
    } else {
        GeneraExtraTimeChances();
        m_part = FirstExtra;
        OnSoundCallback(MatchSound::BreakWhistle);
        StatsTemporales();
        OnExtraTimeCallback();
    }
}

void PartidoMNG::EndExtraTime() {
    iMatchMinute = 120;
    if (MatchOver()) {
        Finish(OnExtraTimeEndCallback);
    } else if (!m_enablePenalties && !IsEventMatch()) {
        ForceGolDesempate();
        m_timePaused = false;
    } else {
        m_part = PenaltiesDue;
        OnExtraTimePenaltiesCallback();
    }
}

void PartidoMNG::Finish(engine::Event<>& event) {
    m_part = Over;
    OnSoundCallback(MatchSound::FinalWhistle);
    StatsTemporales();
    Figures.golDecisivo = Figures.golDecisivo && GetGoalsDifference() == 1;
    event();
    CountMatch();
}

bool PartidoMNG::MatchOver() {
    if (SkipMatch != Skip::None) return true;
    const bool extra = m_part == SecondExtra;
    if (!extra && m_part != SecondHalf) return false;
    const bool level = getHomeScore() == getAwayScore();
    const auto over = [this](int type) {
        m_resultadoType = type;
        return true;
    };
    if (iTypeMatch == SingleMatch || IsEventMatch()) return !level && over(extra ? 2 : 1);
    if (iTypeMatch == NoTie) return over(1);
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(m_currentCompetition.get());
    if (!knockout || !knockout->CheckResultadoEliminatoria(m_currentEncuentro->EquipoLocalID(),
                                                           m_currentEncuentro->EquipoVisitanteID()))
        return false;
    return over(4);
}

void PartidoMNG::onContinueClicked() {
    if (m_part == ShootOut) return;
    if (m_part == Over) {
        m_part = NotStarted;
        OnMatchLeftCallback();
        return;
    }
    if (m_part == PenaltiesDue) {
        SetPartOfMatch();
    } else {
        OnSoundCallback(MatchSound::Whistle);
        m_timePaused = false;
    }
}

}  // namespace kickvane
