#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/Match/ChanceSchedule.h"
#include "game/career/Match/MatchClock.h"
#include "game/career/Match/MatchCommentary.h"
#include "game/career/Match/MatchEarnings.h"
#include "game/career/Match/MatchRating.h"
#include "game/career/Match/MatchSides.h"
#include "game/career/Match/PenaltyShootOut.h"
#include "game/career/Match/PendingChance.h"
#include "game/career/Match/PlayChoice.h"
#include "game/career/Training/MiniGameType.h"
#include "game/career/Training/ResultTypes.h"

namespace kickvane {

class Boosters;

// The match that the user plays: it leads from kick-off to what is counted, and holds what each part of it knows. It
// lives for the whole run, so that the screens after a match still find its results. Screens, sounds and the pitch
// follow it by its events. Without a pitch, whoever hears that a play starts tells how it ended.
class PartidoMNG : public engine::Component, public engine::Single<PartidoMNG>, public MatchSides {
public:
    MatchClock Clock;
    MatchCommentary Commentary{Clock};
    ChanceSchedule Schedule;
    RecentPlays PlaysSeen;
    PenaltyShootOut Penalties;
    AllFigures Figures;  // his match in numbers, new with each kick-off
    MatchReport Report;
    MatchEarnings Earnings;

    // --- events, raised once the new state is there; that of a match's end comes before the match is counted
    engine::Event<> OnInitMatchCallback, OnHalfTimeCallback, OnMatchEndCallback;
    engine::Event<> OnExtraTimeCallback, OnExtraTimeHalfCallback, OnExtraTimeEndCallback, OnExtraTimePenaltiesCallback;
    engine::Event<int, bool> OnPenaltyLaunchCallback;  // the team that shot, and whether it scored
    engine::Event<> OnClockUpdatedCallback;
    engine::Event<> OnBallIsInCallback;    // in a play, also when he was told already that the chance is gone
    engine::Event<> OnGoalScoredCallback;  // right after it, except in a shoot-out
    engine::Event<> OnMiniGameStartCallback, OnMiniGameEndCallback;
    engine::Event<> OnBoosterStartDragCallback, OnBoosterUsedCallback;
    engine::Event<engine::SceneObject*> OnBoosterEndDragCallback;
    engine::Event<> OnReplayPlayCallback;
    engine::Event<> OnMatchPreparedCallback;        // both sides are known, and whether he plays
    engine::Event<> OnMatchLeftCallback;            // he has tapped on after its end
    engine::Event<> OnTakenOffCallback;             // by the coach
    engine::Event<float> OnStrengthRaisedCallback;  // by tactics, of 1
    engine::Event<> OnMatchCountedCallback;         // into his records, also one that he missed

    // --- from kick-off to the menu
    void StartMatch();
    // The matchday of a player whom the coach has not called up. Its result counts once the season has played it.
    void StartMatchNoConvocated();
    void ChooseFixture();
    void onContinueClicked();
    static bool IsEventMatch();
    int StatusConvocado() const { return m_statusConvocado; }  // 0 not called, 1 substitute, 2 starter
    int iMinutePlayerOn = 0;                                   // 0 from the start, below 0 when he isn't on the pitch
    bool bTutorialBanquillo = false;  // the clock waits while the guide explains why he was taken off
    // How a cup finds its winner. Other matches may end level, but for an event's: it goes on like a single one.
    enum TieType { SingleMatch = 1, NoTie = 2, SeveralLegs = 3 };
    int TypeMatch() const { return m_typeMatch; }
    int getResultadoType() const { return m_resultadoType; }  // 1 after 90 minutes, 2 after extra time, 4 on aggregate
    int getEsfuerzo() const { return 2; }                     // also where a template sets another effort

    // --- chances that others may order
    void ChanceFreeKick() { ChanceSetPiece(ChanceType::freeKick); }
    void ChanceCorner() { ChanceSetPiece(ChanceType::corner); }
    void ChancePenalty() { ChanceSetPiece(ChanceType::penalty); }
    void SetOportunidades();  // chances without a score in mind

    // --- his plays
    bool IsMiniJuegoTime() const { return m_playRuns; }
    MiniGameType PlayMiniJuego() const { return m_play; }
    const std::string& OrderedPlay() const { return m_orderedPlay; }  // empty when kind and level choose one
    int JugadaDifficultyLevel = 0;                                    // 0 to 3
    bool EnergyConsumed = false;
    bool HardMode = false;  // nobody may beat the keeper
    void LanzarMiniJuego(MiniGameType play);
    void PredefinedChanceForPlayer(const std::string& play);
    ResultTypes Resultado() const { return m_playResult; }  // of the last one
    static bool IsFail(ResultTypes result) { return result >= ResultTypes::Enemigo && result <= ResultTypes::Retry; }

    // --- for whoever lets his plays run, from OnMiniGameStartCallback on
    // How it ended, which skill he lacked, and whether a teammate got a rebound instead of a pass. It costs its energy
    // now, and counts with FinishPlay: after the banner, or when he wants no replay.
    void TakeResult(ResultTypes result, std::optional<SkillTypes> lacked = {}, bool isRebound = false);
    void FinishPlay();
    void TakeBackPlay() { Figures = m_figuresBefore; }  // what he undoes is no record
    void LeaveOutPlay();                                // it can't be shown

    // --- tactics
    void BoosterStartDrag();
    void BoosterEndDrag(engine::SceneObject* card);
    void BoosterUsed(float delaySeconds);
    void DisableBoosterDragged() { m_boosterDragged = false; }
    // What a tactic does. No other can be used until it is done.
    engine::Task<> IncreaseStats(Boosters tactic);
    engine::Task<> SolidDefense(Boosters tactic);
    engine::Task<> InsertPlay(Boosters tactic);

    // --- after the match
    void StatsTemporales();
    void MatchStats();
    bool HasWon() const { return m_result > 0; }
    bool HasWonCompetition() const;  // with this match
    bool HasLost() const { return m_result < 0; }
    const char* getResultadoPartido() const { return HasWon() ? "Ganado" : HasLost() ? "Perdido" : "Empate"; }
    bool GolDecisivo() const { return Figures.golDecisivo; }
    int getPlayerOportunity() const { return Figures.chances; }
    int getPlayerGoles() const { return Figures.goals; }
    int getPlayerAsist() const { return Figures.assists; }
    int getPlayerPases() const { return Figures.passes; }
    float getCalificacion() const { return Report.Rating(); }
    bool getStarMan() const { return getCalificacion() == 10; }

    // --- for developers
    static int RandomRange(int least, int most);  // both included
    void QA_SkipMatch(bool win);
    void AddPlayerGl(int goals) { Figures.goals += goals; }
    enum class Skip { None, Win, Lose, Normal };
    Skip SkipMatch = Skip::None;   // the next match ends at once
    bool DEBUG_PENALTIES = false;  // every match starts with its shoot-out
    bool bShowPlaysName = false;

    void DescribeFields(engine::FieldList& fields) override;
    void OnPhysicsStep() override;
    void OnPaused(bool paused) override;
    void OnQuit() override;

private:
    // start
    void ResetMatch();
    void ChooseTieType();
    void EnterSquad();
    void GenerateChances();
    void RecordMissedMatch();

    // minutes
    void UpdateClock();
    void UpdateChance();
    void EndTactics();
    bool TakeOffPlayer();
    bool PlayTutorialMinute();
    void PlayMinute();
    void CreateJugada();
    void CreateJugadaTrucada(bool ours);  // a shot goes in
    void ChanceSetPiece(ChanceType kind);

    // parts
    void SetPartOfMatch();
    void KickOff();
    void Break(MatchClock::Part next, engine::Event<>& event);
    void Finish(engine::Event<>& event);
    bool MatchOver();
    bool IsTieDecided() const;
    void BeginPenalties();
    engine::Task<> NextPenalty();
    void LaunchPenalty();
    void CountPenalty(bool scored, bool isHis);

    // plays
    void LaunchPlay(int level, std::string name = {});
    bool CheckFansBoo();
    void RemoveMiniJuego();
    void FoldResult();
    void FoldGoal(const std::vector<std::string>& lines);
    void Teach(const std::string& key, int team);
    void CreditTraining();
    void AdviseTraining();
    void FoldPass();
    void FoldFailure();
    void CheckGolDecisivo();
    void CheckPlayerGoalsScored();

    // tactics
    engine::Task<> ShowTactic(const Boosters& tactic, const char* key = "K_MatchTactic_Begins");
    void LockPlayCards(bool locked);
    void TellStrength();  // that pep talks lend his side

    // end
    void SkipWithResult();
    void CountResults();
    static void SaveTotalMatchs();
    void SaveConsecutiveLosses() const;
    void SaveConsecutiveVictories() const;
    void CountMatch();
    void KeepRewards();  // for the pages after the match
    void RestarJornadaToElements();
    static void RenewPlays();
    PlayedMatch Played() const;

    int m_statusConvocado = 2, m_typeMatch = NoTie, m_resultadoType = 1;
    bool m_enablePenalties = true;  // otherwise a last goal decides
    bool m_boosterDragged = false;
    bool m_isFree = false;  // he kicked off with endless energy, which may end before his first play
    int m_esfuerzo = 1;     // 1: a third of his ordinary chances pass him by; 2: he has more, and takes all
    int m_result = 0;       // 1 won, 0 drawn, -1 lost
    PendingChance m_chance{*this, Commentary, Figures};

    bool m_playRuns = false;
    std::string m_orderedPlay;
    AllFigures m_figuresBefore;  // of the match, until the play
    MiniGameType m_play = MiniGameType::standby;
    ResultTypes m_playResult = ResultTypes::Pendiente;
    std::optional<SkillTypes> m_playLacked;  // and so it went elsewhere than he swiped
    bool m_isRebound = false;
};

}  // namespace kickvane
