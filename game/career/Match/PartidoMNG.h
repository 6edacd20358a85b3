#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/Match/ChanceSchedule.h"
#include "game/career/Match/ChanceType.h"
#include "game/career/Match/Comment.h"
#include "game/career/Match/MatchEarnings.h"
#include "game/career/Match/MatchRating.h"
#include "game/career/Match/MatchSound.h"
#include "game/career/Training/MiniGameType.h"
#include "game/career/Training/ResultTypes.h"

namespace kickvane {

class Boosters;
class CompeticionBase;
class Encuentro;
enum class SkillTypes;

// The match that the user plays: its clock, its chances, his own plays and what he gets for them. It lives for the
// whole run, so that the screens after a match still find its results. Screens, sounds and the pitch follow it by its
// events. Without a pitch, whoever hears that a play starts tells how it ended.
class PartidoMNG : public engine::Component, public engine::Single<PartidoMNG> {
public:
    // --- events, raised once the new state is there; that of a match's end comes before the match is counted
    // A line of commentary: its minute or "", and the tactic that it is about, or none.
    engine::Event<Comment, const std::string&, const Boosters*> OnNewOpportunityCallback;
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
    engine::Event<MatchSound> OnSoundCallback;
    engine::Event<> OnMatchPreparedCallback;        // both sides are known, and whether he plays
    engine::Event<> OnMatchLeftCallback;            // he has tapped on after its end
    engine::Event<> OnTakenOffCallback;             // by the coach
    engine::Event<float> OnStrengthRaisedCallback;  // by tactics, of 1
    engine::Event<> OnMatchCountedCallback;         // into his records, also one that he missed

    // --- from kick-off to the menu
    void SetCompeticionYEncuentro(std::shared_ptr<CompeticionBase> competicion, std::shared_ptr<Encuentro> encuentro);
    void StartMatch();
    // The matchday of a player whom the coach has not called up. Its result counts once the season has played it.
    void StartMatchNoConvocated();
    void ChooseFixture();
    void InitTeams();
    void onContinueClicked();
    void swapVelocidad() { SetVelocidad((m_velocidad + 1) % 3); }
    void SetVelocidad(int speed);  // also for later matches

    // --- the fixture
    const std::shared_ptr<CompeticionBase>& getCurrentCompetition() const { return m_currentCompetition; }
    const std::shared_ptr<Encuentro>& getCurrentEncuentro() const { return m_currentEncuentro; }
    bool IsForNation() const;
    // Whether his side is named first. It may also be his country, or that of an event.
    bool MiEquipoLocal() const { return m_playerIsLocal; }
    int MiEquipo = 0, Oponente = 0;
    int EquipoOfensivo = 0;  // in the chance that runs
    int EquipoDefensivo() const { return EquipoOfensivo == MiEquipo ? Oponente : MiEquipo; }
    int getHomeScore() const;
    int getAwayScore() const;
    int GetPlayerTeamGoals() const { return m_playerIsLocal ? getHomeScore() : getAwayScore(); }
    int GetRivalTeamGoals() const { return m_playerIsLocal ? getAwayScore() : getHomeScore(); }
    int GetGoalsDifference() const;  // for his side, also by a shoot-out
    // Decided before kick-off: what his side is offered, and what the rival scores.
    std::array<int, 2> PlannedScore() const { return {m_playerCalculate, m_rivalCalculate}; }
    int iMiEquipoMarcador() const;  // 0 ahead, 1 level, 2 behind

    // --- where it stands
    enum Part { NotStarted, FirstHalf, SecondHalf, FirstExtra, SecondExtra, PenaltiesDue, ShootOut, Over };
    int iMatchMinute = 0;
    bool bTutorialBanquillo = false;  // the clock waits while the guide explains why he was taken off
    int getMatchMinute() const { return iMatchMinute; }
    int getVelocidad() const { return m_velocidad; }
    bool IsDescanso() const { return m_timePaused; }
    bool IsMatchStarted() const { return m_part != NotStarted; }
    bool IsPlayed() const { return m_part >= FirstHalf && m_part <= SecondExtra; }  // also in the breaks
    bool IsUnderWay() const { return m_part > NotStarted && m_part < Over; }        // also in a shoot-out
    bool IsEndMatch() const { return m_part >= ShootOut; }                          // already while they shoot it out
    int StatusConvocado() const { return m_statusConvocado; }  // 0 not called, 1 substitute, 2 starter
    int iMinutePlayerOn = 0;                                   // 0 from the start, below 0 when he isn't on the pitch
    // Of a cup that needs a winner. Without a tie a match may end level, but for an event's: it goes on like a single
    // one.
    enum TieType { SingleMatch = 1, NoTie = 2, SeveralLegs = 3 };
    int iTypeMatch = NoTie;
    int TypeMatch() const { return iTypeMatch; }
    int getResultadoType() const { return m_resultadoType; }  // 1 after 90 minutes, 2 after extra time, 4 on aggregate
    int getEsfuerzo() const { return 2; }                     // also where a template sets another effort

    // --- chances that others may order
    void ChanceFreeKick() { ChanceSetPiece(ChanceType::freeKick); }
    void ChanceCorner() { ChanceSetPiece(ChanceType::corner); }
    void ChancePenalty() { ChanceSetPiece(ChanceType::penalty); }
    void SetOportunidades();  // chances without a score in mind

    // --- his plays
    static bool IsEventMatch();
    bool IsMiniJuegoTime() const { return m_playRuns; }
    MiniGameType PlayMiniJuego() const { return m_play; }
    const std::string& OrderedPlay() const { return m_orderedPlay; }  // empty when kind and level choose one
    int JugadaDifficultyLevel = 0;                                    // 0 to 3
    bool EnergyConsumed = false;
    bool HardMode = false;  // nobody may beat the keeper
    void LanzarMiniJuego(MiniGameType play);
    void PredefinedChanceForPlayer(const std::string& play);
    int CheckJugadaRepetida(int count, const std::string& family);
    void SwitchTeams() { EquipoOfensivo = EquipoDefensivo(); }
    void SetPlayerAsAttackTeam() { EquipoOfensivo = MiEquipo; }
    static int RandomRange(int least, int most);            // both included
    ResultTypes Resultado() const { return m_playResult; }  // of the last one
    static bool IsFail(ResultTypes result) { return result >= ResultTypes::Enemigo && result <= ResultTypes::Retry; }

    // --- for whoever lets his plays run, from OnMiniGameStartCallback on
    // How it ended, and which skill he lacked. It costs its energy now, and counts with FinishPlay: after the banner,
    // or when he wants no replay.
    void TakeResult(ResultTypes result, std::optional<SkillTypes> lacked = {});
    void FinishPlay();
    void TakeBackPlay() { Figures = m_figuresBefore; }  // what he undoes is no record
    void LeaveOutPlay();                                // it can't be shown

    // --- his match in numbers
    AllFigures Figures;  // new with each kick-off
    int getPlayerOportunity() const { return Figures.chances; }
    int getPlayerGoles() const { return Figures.goals; }
    int getPlayerAsist() const { return Figures.assists; }
    int getPlayerPases() const { return Figures.passes; }
    void AddPlayerGl(int goals) { Figures.goals += goals; }
    bool GolDecisivo() const { return Figures.golDecisivo; }

    // --- commentary; the screen takes what is new
    void AgregarJugada(const std::string& key, int team = 0, Comment kind = Comment::Plain,
                       const Boosters* tactic = nullptr);
    bool HasNuevaJugada() const { return !m_lines.empty(); }
    bool BlinkJugada() const { return m_lineKind == Comment::Goal; }
    bool ShowDetailsJugada() const { return m_lineKind == Comment::Chance; }
    bool JugadaAbucheo() const { return m_lineKind == Comment::Boo; }
    const std::string& MinutoJugada() const { return m_lineMinute; }
    int EquipoJugada() const { return m_lineTeam; }  // -1: about the player
    const std::vector<std::string>& TextosJugada() const { return m_lines; }
    void LimpiarJugada();

    // --- tactics
    void BoosterStartDrag();
    void BoosterEndDrag(engine::SceneObject* card);
    void BoosterUsed(float delaySeconds);
    void DisableBoosterDragged() { m_boosterDragged = false; }
    // What a tactic does. No other can be used until it is done.
    engine::Task<> IncreaseStats(Boosters tactic);
    engine::Task<> SolidDefense(Boosters tactic);
    engine::Task<> InsertPlay(Boosters tactic);
    // One skill of both sides, doubled: {home, away}.
    std::array<float, 2> FillTeamSkill(SkillTypes skill) const;
    std::array<float, 2> AverageSkills() const;  // of the four, in percent

    // --- penalty shoot-out
    bool PlayingPenalties() const { return m_part == ShootOut; }
    int PenaltyCount = 0, PenaltyGoalsHome = 0, PenaltyGoalsVisitor = 0;

    // --- after the match
    void StatsTemporales();
    void MatchStats();
    bool HasWon() const { return m_result > 0; }
    bool HasWonCompetition() const;  // with this match
    bool HasLost() const { return m_result < 0; }
    const char* getResultadoPartido() const { return HasWon() ? "Ganado" : HasLost() ? "Perdido" : "Empate"; }
    MatchReport Report;
    MatchEarnings Earnings{Figures};
    float getCalificacion() const { return Report.getCalificacion(); }
    bool getStarMan() const { return getCalificacion() == 10; }

    // --- for developers
    void QA_SkipMatch(bool win);
    void QA_FAST() { m_fastClock = !m_fastClock; }
    enum class Skip { None, Win, Lose, Normal };
    Skip SkipMatch = Skip::None;   // the next match ends at once
    bool DEBUG_PENALTIES = false;  // every match starts with its shoot-out
    bool bShowPlaysName = false;
    bool swTestingRandomComment = false;  // lines of commentary grow by up to 80 letters

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnPhysicsStep() override;
    void OnPaused(bool paused) override;
    void OnQuit() override;

private:
    // start
    void ResetMatch();
    void ChooseTieType();
    void EnterSquad();
    void RecordMissedMatch();

    // clock
    bool TimeCounter(float steps);
    void UpdateClock();
    void EndTactics();
    bool IsPartOver() const;
    void SetPartOfMatch();
    void EndNormalTime();
    void EndExtraTime();
    void Finish(engine::Event<>& event);
    bool MatchOver();
    bool TakeOffPlayer();
    bool PlayTutorialMinute();
    void PlayMinute();

    // chances
    void GenerateChances();
    void GeneraExtraTimeChances();
    void ForceGolDesempate();
    void CreateJugada(bool forPlayer);
    void ChanceForPlayer();
    ChanceType ChooseSetPiece();
    void ChanceSetPiece(ChanceType kind);
    void AnnouncePlay(MiniGameType type);
    void ChanceShoot();
    void AnnounceShot(const std::string& line);
    void ChanceIntercept();
    void ChanceMoveForward();
    void ChancePlayerWonBall();
    void CreateJugadaTrucada(bool ours, ChanceType kind);  // a shot goes in
    static float FreeKickSkill();
    void Await(ChanceType chance, bool ofPlayer);
    void UpdateChance();
    void ResolveShot();
    void ResolveIntercept();
    void ResolveMoveForward();
    void AddGoal(int team);

    // plays
    void LaunchPlay(int level, std::string name = {});
    void PayForPlay();

    bool CheckFansBoo();
    int ChooseLevel(bool knockout, bool goalChance) const;
    struct Choice {
        MiniGameType play;
        int level;
    };
    Choice MakeHarder(Choice choice);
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

    // penalties
    void BeginPenalties();
    engine::Task<> NextPenalty();
    void LaunchPenalty();
    void CountPenalty(bool scored);
    void UpdateMatchScore();
    void ResetPenaltiesStats();

    // tactics
    void TellTactic(const char* key, const Boosters& tactic);
    engine::Task<> ShowTactic(const char* key, const Boosters& tactic);
    void AddOportunity();
    void LockPlayCards(bool locked);
    void TellStrength();  // that pep talks lend his side

    // end
    void SkipWithResult();
    void SettleEventMatch();
    MatchPerformance SumUp() const;
    void CountResults();
    static void SaveTotalMatchs();
    void SaveConsecutiveLosses() const;
    void SaveConsecutiveVictories() const;
    void CountMatch();
    void KeepRewards();  // for the pages after the match
    void RestarJornadaToElements();
    static void RenewPlays();
    int MatchResult() const;  // 1 won, 0 drawn, -1 lost
    PlayedMatch Played() const;

    std::shared_ptr<CompeticionBase> m_currentCompetition;
    std::shared_ptr<Encuentro> m_currentEncuentro;
    bool m_playerIsLocal = true;
    int m_statusConvocado = 2;
    int m_resultadoType = 1;

    int m_velocidad = 1;
    float m_timekeeper = 0;  // milliseconds towards the next step
    int m_part = NotStarted;
    bool m_timePaused = true;  // until he continues
    bool m_fastClock = false;
    bool m_enablePenalties = true;  // otherwise a last goal decides
    bool m_boosterDragged = false;
    bool m_isFree = false;  // he kicked off with endless energy, which may end before his first play

    ChanceSchedule m_schedule;
    int m_playerCalculate = 0, m_rivalCalculate = 0;  // goals decided before kick-off
    int m_esfuerzo = 1;  // 1: a third of his ordinary chances pass him by; 2: he has more, and takes all
    ChanceType m_chance = ChanceType::standby;  // announced, and not yet resolved
    std::optional<bool> m_shotGoesIn;           // none: luck decides

    bool m_playRuns = false;
    std::string m_orderedPlay;
    AllFigures m_figuresBefore;  // of the match, until the play
    MiniGameType m_play = MiniGameType::standby;
    ResultTypes m_playResult = ResultTypes::Pendiente;
    std::optional<SkillTypes> m_playLacked;                 // and so it went elsewhere than he swiped
    std::map<std::string, std::vector<int>> m_recentPlays;  // by family

    std::vector<std::string> m_lines;
    Comment m_lineKind = Comment::Plain;
    int m_lineTeam = 0, m_lastCommentTime = -1;
    std::string m_lineMinute;

    bool m_penaltyPlayerScored = false, m_penaltyPlayerShot = false;

    int m_result = 0;  // 1 won, 0 drawn, -1 lost
};

}  // namespace kickvane
