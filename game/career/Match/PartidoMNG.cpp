#include "game/career/Match/PartidoMNG.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/tasks/Waits.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/MatchScript.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/MatchValues.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/system/Basics/Director.h"
#include "game/system/Basics/Wordings.h"

// Its course, from the fixture to the final whistle. Its other files: PartidoPlays, PartidoTactics and PartidoEnd. What
// is seen of it, MatchOnPitch shows.
namespace kickvane {

using engine::Random;
using enum MatchClock::Part;

ENGINE_LASTING(PartidoMNG);

void PartidoMNG::DescribeFields(engine::FieldList& fields) {
    fields("penalties", m_enablePenalties);
    fields("effort", m_esfuerzo);
    fields("debugPenalties", DEBUG_PENALTIES);
    fields("longComments", Commentary.swTestingRandomComment);
}

bool PartidoMNG::IsEventMatch() {
    return ChallengeInfoState::IsChallengeState(ChallengeInfoState::ChallengeState::PlayingMatchChallenge);
}

void PartidoMNG::ChooseFixture() {
    const GuideProgress& tutorial = GuideProgress::Required();
    if (tutorial.OnTutorialMatch()) {
        SetCompeticionYEncuentro(tutorial.TutorialCompetition, tutorial.TutorialFixture);
    } else if (IsEventMatch()) {
        SetCompeticionYEncuentro(nullptr, ChallengeMNG::Required().State().MatchData);
    } else {
        HabilidadesMNG::Required().Rust();  // where no home page had it done
        SetCompeticionYEncuentro(NextCompetition(), NextFixture());
        // What is left of a match that was given up.
        if (getCurrentEncuentro() && !getCurrentEncuentro()->EncuentroJugado()) SetScore(0, 0);
    }
}

void PartidoMNG::ResetMatch() {
    Clock.Enter(NotStarted);
    Clock.SetMinute(0);
    Clock.BeginStep();
    Commentary.Begin();
    Penalties = {};
    Figures = {};
    Earnings = {};
    m_chance.Forget();
    EnergyConsumed = HardMode = m_playRuns = m_boosterDragged = false;
    m_isFree = DrinksManager::Required().EnergyBuffActive();
    m_resultadoType = 1;
    m_play = MiniGameType::standby;
    iMinutePlayerOn = 0;
    PlayerMNG::Required().MultiplyBoosterEquiped = 1;  // until his first play uses a booster up
    CompetitionManager::Required().WinMatch = CompetitionManager::Required().LoseMatch = false;
}

void PartidoMNG::ChooseTieType() {
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(getCurrentCompetition().get());
    const bool needsWinner = knockout && !knockout->CanFinishInDraw();
    const bool isSingle = needsWinner && knockout->FormatoPartidos() == FormatoPartidos::PartidoUnico;
    m_typeMatch = isSingle || DEBUG_PENALTIES ? SingleMatch : needsWinner ? SeveralLegs : NoTie;
}

void PartidoMNG::StartMatch() {
    ResetMatch();
    ChooseFixture();
    if (IsEventMatch())  // one that is never finished counts as lost
        ChallengeMNG::Required().State().SaveOfflineProgress(ChallengeInfoState::ChallengeMatchResult::LOSE);
    m_esfuerzo = std::max(m_esfuerzo, 1);
    InitTeams();
    m_statusConvocado = PlayerMNG::Required().MatchSummonStatus();
    OnMatchPreparedCallback();
    ChooseTieType();
    EnterSquad();
    if ((SkipMatch == Skip::None && !DEBUG_PENALTIES) || !Clock.IsUnderWay()) return;
    Clock.SetMinute(ChanceSchedule::Minutes);  // the next step of the clock ends extra time
    Clock.Enter(SecondExtra);
    Clock.Continue();
}

void PartidoMNG::EnterSquad() {
    if (!getCurrentEncuentro() || m_statusConvocado == 0) {  // also after the last match of a season
        if (getCurrentEncuentro()) {
            iMinutePlayerOn = -1;
            Clock.SetMinute(90);
        }
        Clock.Enter(Over);
        StatsTemporales();
        OnMatchEndCallback();  // the screen offers the way back
        CountMatch();
        return;
    }
    if (m_statusConvocado == 1) iMinutePlayerOn = Random::Int(46, 56);
    GenerateChances();
    KickOff();
}

// --- the plan

void PartidoMNG::GenerateChances() {
    const auto [own, rival] = DifficultyMNG::Required().CalculateResult();
    const float trust = RelacionesMNG::Required().getEquipoValue() / 100;  // of those who pass to him
    const int most = m_esfuerzo + OvValues::MATCH_MIN_CHANCES;
    Schedule.Generate({.ownGoals = own,
                       .rivalGoals = rival,
                       .ordinaryChances = static_cast<int>(trust * static_cast<float>(most)) - own,
                       .minuteOn = iMinutePlayerOn,
                       .singleTie = m_typeMatch == SingleMatch});
}

void PartidoMNG::SetOportunidades() {
    Schedule.Spread({.minuteOn = iMinutePlayerOn, .singleTie = m_typeMatch == SingleMatch},
                    RelacionesMNG::Required().getEquipoValue(), m_esfuerzo + OvValues::MATCH_MIN_CHANCES,
                    m_typeMatch == SeveralLegs);
}

// --- a matchday without him

void PartidoMNG::StartMatchNoConvocated() {
    ResetMatch();
    ChooseFixture();
    InitTeams();
    m_statusConvocado = 0;
    if (!getCurrentEncuentro() || !getCurrentCompetition()) return;
    CurrentSeason()->OnMatchSimulated.AddOnce(this, &PartidoMNG::RecordMissedMatch);
}

// --- minutes

// What runs now: a play or a card in his hand stops everything else, a chance only the minutes.
void PartidoMNG::OnPhysicsStep() {
    const bool isTactic =
        GuideProgress::Required().TutorialBoosterMatchEnable && BoostersMNG::Required().HasOneForThePitch();
    if (m_playRuns || m_boosterDragged || bTutorialBanquillo || isTactic) return;
    if (!m_chance.IsStandby()) return UpdateChance();
    if (Clock.IsPlayed() && !Clock.IsDescanso()) UpdateClock();
}

void PartidoMNG::UpdateChance() {
    if (!Clock.TimeCounter(MatchClock::getVelocidad() < 2 ? m_chance.Minutes() : 1)) return;
    const MiniGameType play = m_chance.End(BoostersMNG::Required().SolidDefenseEnabled());
    if (play != MiniGameType::standby) LanzarMiniJuego(play);
}

void PartidoMNG::UpdateClock() {
    if (!Clock.TimeCounter()) return;
    OnClockUpdatedCallback();
    if (Clock.IsPartOver()) return SetPartOfMatch();
    Clock.SetMinute(Clock.getMatchMinute() + 1);
    EndTactics();
    if (iMinutePlayerOn >= 1 && iMinutePlayerOn == Clock.getMatchMinute()) {
        Commentary.AgregarJugada("K_PARTIDO_PLAYERON", -1, Comment::Bench);
        LockPlayCards(false);
        return;
    }
    if (!TakeOffPlayer() && !PlayTutorialMinute()) PlayMinute();
}

void PartidoMNG::EndTactics() {
    for (const BoostersMNG::Use& use : BoostersMNG::Required().BoostersUsedInMatch) {
        if (use.endMinute != Clock.getMatchMinute()) continue;
        Commentary.AgregarJugada("K_MatchTactic_Ends", MiEquipo, Comment::Plain, &use.booster);
        TellStrength();  // another pep talk may run on
    }
}

// The coach loses his patience with somebody who only loses balls.
bool PartidoMNG::TakeOffPlayer() {
    constexpr int FirstMatches = 6, PatienceMinutes = 61, EnoughChances = 4;
    const int minute = Clock.getMatchMinute();
    if (iMinutePlayerOn != 0 || minute < PatienceMinutes || Figures.chances < EnoughChances) return false;
    if (Figures.goals > 0 || Figures.assists > 0 || Figures.passes > 1) return false;
    if (CareerMatches() < FirstMatches) return false;
    if (RelacionesMNG::Required().getEntrenadorValue() >= static_cast<float>(Random::Int(0, 151))) return false;
    Commentary.AgregarJugada("K_PARTIDO_PLAYEROUT", -1, Comment::Bench);
    Commentary.AgregarJugada("K_PARTIDO_PLAYEROFFGAME", -1, Comment::Boo);
    LockPlayCards(true);
    iMinutePlayerOn = -minute;
    OnTakenOffCallback();
    return true;
}

void PartidoMNG::PlayMinute() {
    const bool defends = BoostersMNG::Required().SolidDefenseEnabled();
    const int minute = Clock.getMatchMinute(), cell = Schedule.At(minute - 1);
    if (cell == ChanceSchedule::RivalGoal && !defends) return CreateJugadaTrucada(false);
    if (iMinutePlayerOn >= 0 && minute > iMinutePlayerOn && cell != ChanceSchedule::Nothing) {
        const bool happens = cell >= ChanceSchedule::Sure || (iMinutePlayerOn > 0 && Figures.chances == 0) ||
                             m_esfuerzo == 2 || (m_esfuerzo == 1 && Random::Int(1, 4) != 1);
        if (cell > 0 && happens) m_chance.ChanceForPlayer(cell == ChanceSchedule::Goal);
        return;
    }
    if (Random::Int(1, 8) == 1 && !Schedule.IsTaken(minute - 1) && !defends) CreateJugada();
}

// --- chances without him

// Of his side a shot may go in while it lacks goals that were meant for it.
void PartidoMNG::CreateJugada() {
    const auto strength = [](int team) { return DataManager::Required().GetEquipo(team).Fuerza(); };
    const int home = getCurrentEncuentro()->EquipoLocalID(), away = getCurrentEncuentro()->EquipoVisitanteID();
    const int homePush = Random::Int(1, strength(home) + 6), awayPush = Random::Int(1, strength(away) + 1);
    EquipoOfensivo = homePush > awayPush ? home : away;
    const bool mayScore = EquipoOfensivo == MiEquipo && GetPlayerTeamGoals() < Schedule.PlannedScore()[0];
    m_chance.ChanceShoot(mayScore ? std::nullopt : std::optional(false));
}

void PartidoMNG::CreateJugadaTrucada(bool ours) {
    EquipoOfensivo = ours ? MiEquipo : Oponente;
    m_chance.ChanceShoot(true);
}

void PartidoMNG::ChanceSetPiece(ChanceType kind) {
    Clock.BeginStep();
    m_chance.ChanceSetPiece(kind, iMinutePlayerOn >= 0 && iMinutePlayerOn < Clock.getMatchMinute());
}

// The first matches of a career follow a script.
bool PartidoMNG::PlayTutorialMinute() {
    const GuideProgress& tutorial = GuideProgress::Required();
    if (!tutorial.PlayingTutorial()) return false;
    const std::span<const MatchScript::Line> script = MatchScript::Of(tutorial.CurrentStep);
    if (script.empty()) return false;
    SetPlayerAsAttackTeam();
    const MatchScript::Line* line = MatchScript::Find(script, Clock.getMatchMinute(), GetGoalsDifference());
    if (!line) return true;
    using enum MatchScript::Action;
    if (line->action == Play) PredefinedChanceForPlayer(line->play);
    if (line->action == OurGoal || line->action == TheirGoal) CreateJugadaTrucada(line->action == OurGoal);
    if (line->action == Intercept) m_chance.ChanceIntercept();
    if (line->action == MoveForward) m_chance.ChanceMoveForward();
    if (line->action == Shoot) m_chance.ChanceShoot();
    return true;
}

// --- parts

void PartidoMNG::SetPartOfMatch() {
    const MatchClock::Part part = Clock.CurrentPart();
    if (part == FirstHalf) return Break(SecondHalf, OnHalfTimeCallback);
    if (part == FirstExtra) return Break(SecondExtra, OnExtraTimeHalfCallback);
    if (MatchOver()) return Finish(part == SecondHalf ? OnMatchEndCallback : OnExtraTimeEndCallback);
    if (part == SecondHalf) {
        Schedule.GeneraExtraTimeChances(GetPlayerTeamGoals(), GetRivalTeamGoals());
        StatsTemporales();
        Break(FirstExtra, OnExtraTimeCallback);
    } else if (m_enablePenalties || IsEventMatch()) {
        Clock.Enter(PenaltiesDue);
        OnExtraTimePenaltiesCallback();
    } else {
        CreateJugadaTrucada(Random::Int(1, 11) <= 5);  // and then it is over
    }
}

void PartidoMNG::KickOff() {
    Clock.Enter(FirstHalf);
    Commentary.OnSoundCallback(MatchSound::Whistle);
    Commentary.OnSoundCallback(MatchSound::Crowd);
    OnInitMatchCallback();
    Commentary.AgregarJugada(iMinutePlayerOn < 0    ? "K_PARTIDO_PLAYERDONTPLAY"
                             : iMinutePlayerOn == 0 ? "K_PARTIDO_PLAYERFIRST"
                                                    : "K_PARTIDO_PLAYERALTERNATE",
                             -1);
    if (iMinutePlayerOn != 0) LockPlayCards(true);
    Clock.Continue();
}

void PartidoMNG::Break(MatchClock::Part next, engine::Event<>& event) {
    Clock.Enter(next);
    Commentary.OnSoundCallback(MatchSound::BreakWhistle);
    event();
}

void PartidoMNG::Finish(engine::Event<>& event) {
    Clock.Enter(Over);
    Commentary.OnSoundCallback(MatchSound::FinalWhistle);
    StatsTemporales();
    Figures.golDecisivo = Figures.golDecisivo && GetGoalsDifference() == 1;
    event();
    CountMatch();
}

bool PartidoMNG::MatchOver() {
    if (SkipMatch != Skip::None) return true;
    const bool extra = Clock.CurrentPart() == SecondExtra, level = getHomeScore() == getAwayScore();
    const auto over = [this](int type) {
        m_resultadoType = type;
        return true;
    };
    if (m_typeMatch == SingleMatch || IsEventMatch()) return !level && over(extra ? 2 : 1);
    if (m_typeMatch == NoTie) return over(1);
    return IsTieDecided() && over(4);
}

bool PartidoMNG::IsTieDecided() const {
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(getCurrentCompetition().get());
    return knockout && knockout->CheckResultadoEliminatoria(getCurrentEncuentro()->EquipoLocalID(),
                                                            getCurrentEncuentro()->EquipoVisitanteID());
}

void PartidoMNG::onContinueClicked() {
    if (Clock.PlayingPenalties()) return;
    if (Clock.IsEndMatch()) {
        Clock.Enter(NotStarted);
        OnMatchLeftCallback();
    } else if (Clock.CurrentPart() == PenaltiesDue) {
        BeginPenalties();
    } else {
        Commentary.OnSoundCallback(MatchSound::Whistle);
        Clock.Continue();
    }
}

// --- the shoot-out

void PartidoMNG::BeginPenalties() {
    Commentary.OnSoundCallback(MatchSound::BreakWhistle);
    Penalties = {};
    Clock.Enter(ShootOut);
    SetPlayerAsAttackTeam();
    if (Random::Real(0, 1) > 0.5F) SwitchTeams();
    Run(NextPenalty());
}

engine::Task<> PartidoMNG::NextPenalty() {
    constexpr double SecondsBetweenKicks = 2;
    Commentary.AgregarJugada("K_PARTIDO_PENALTIES_START", getCurrentEncuentro()->EquipoLocalID());
    while (true) {
        co_await engine::Seconds(SecondsBetweenKicks);
        if (Penalties.IsDecided()) break;
        if (m_playRuns) continue;
        SwitchTeams();
        Commentary.AgregarJugada(Wordings::OneOf("K_PARTIDO_PENALTY_PREPARATION"), EquipoOfensivo, Comment::Chance);
        Commentary.OnSoundCallback(MatchSound::Penalty);
        co_await engine::Seconds(0.5);
        LaunchPenalty();
    }
    getCurrentEncuentro()->AddShootOut(Penalties.PenaltyGoalsHome, Penalties.PenaltyGoalsVisitor);
    Finish(OnExtraTimeEndCallback);
}

void PartidoMNG::LaunchPenalty() {
    const bool own = EquipoOfensivo == MiEquipo;
    const std::optional<bool> goal = Penalties.LaunchPenalty(own, HomeAttacks(), iMinutePlayerOn >= 0);
    if (!goal) {
        m_play = MiniGameType::matchPenalti;
        return LaunchPlay(0);
    }
    Commentary.OnSoundCallback(*goal && own ? MatchSound::GoalFor : MatchSound::GoalAgainst);
    CountPenalty(*goal, false);
}

void PartidoMNG::CountPenalty(bool scored, bool isHis) {
    Commentary.AgregarJugada(Wordings::OneOf(!scored ? "K_PARTIDO_PENALTYBAD"
                                             : isHis ? "K_PARTIDO_PLAYERPENALTY"
                                                     : "K_PARTIDO_PENALTYGOOD"),
                             EquipoOfensivo, scored ? Comment::Goal : Comment::Plain);
    Penalties.CountPenalty(HomeAttacks(), scored, isHis);
    OnPenaltyLaunchCallback(EquipoOfensivo, scored);
}

// --- the app leaves, perhaps for good

void PartidoMNG::OnPaused(bool paused) {
    if (paused && Director::Required().SelectedProfile() != -1) PlayerMNG::Required().SaveData();
}

void PartidoMNG::OnQuit() { OnPaused(true); }

}  // namespace kickvane
