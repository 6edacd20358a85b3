#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PlayKind.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Basics/Wordings.h"

// The chances that the user plays himself: which play, how hard, and what its end means for the match.
namespace kickvane {

using engine::Random;

// --- which play

void PartidoMNG::LanzarMiniJuego(MiniGameType play) {
    const PlayKind& last = PlayKind::Of(m_play);
    if (last.cost > 0 && !last.IsSetPiece() && CheckFansBoo()) {  // not twice in a row
        m_play = MiniGameType::standby;
        return;
    }
    const auto next = NextCompetition(), competition = next ? next : getCurrentCompetition();
    const MatchClock::Part part = Clock.CurrentPart();
    const PlayChoice choice =
        PlayChoice::Of({.asked = play,
                        .isGoalChance = Schedule.At(Clock.getMatchMinute() - 1) == ChanceSchedule::Goal,
                        .isKnockout = competition && competition->IsFaseEliminatoria(),
                        .isExtraTime = part != MatchClock::FirstHalf && part != MatchClock::SecondHalf,
                        .hasAllGoals = GetPlayerTeamGoals() >= Schedule.PlannedScore()[0],
                        .goals = getHomeScore() + getAwayScore(),
                        .effort = m_esfuerzo});
    m_play = choice.play;
    if (!PlayKind::Of(play).IsSetPiece()) Commentary.Announce(m_play, EquipoOfensivo);
    LaunchPlay(choice.level);
}

bool PartidoMNG::CheckFansBoo() {
    const bool playsBadly =
        Figures.goals == 0 && Figures.assists == 0 && Figures.chances >= 3 && Figures.chances > 2 * Figures.passes;
    if (!RelacionesMNG::Required().AreFansFedUp() || !playsBadly) return false;
    Commentary.AgregarJugada(Wordings::OneOf("K_PARTIDO_BOOING"), EquipoOfensivo, Comment::Boo);
    return true;
}

// --- the play runs

void PartidoMNG::PredefinedChanceForPlayer(const std::string& play) {
    m_play = PlayKind::TypeOf(play);
    PlaysSeen.Note(play);
    SetPlayerAsAttackTeam();
    Commentary.AgregarJugada(Wordings::OneOf("K_PARTIDO_GAMEPLAYER"), EquipoOfensivo, Comment::Chance);
    Clock.BeginStep();
    ++Figures.chances;
    Commentary.Announce(m_play, EquipoOfensivo);
    LaunchPlay(0, play);
}

void PartidoMNG::LaunchPlay(int level, std::string name) {
    m_playRuns = true;
    JugadaDifficultyLevel = level;
    m_orderedPlay = std::move(name);
    m_figuresBefore = Figures;
    OnMiniGameStartCallback();
}

void PartidoMNG::TakeResult(ResultTypes result, std::optional<SkillTypes> lacked, bool isRebound) {
    m_playResult = result;
    m_playLacked = lacked;
    m_isRebound = isRebound;
    // The match costs energy with its first play, however many follow.
    if (std::exchange(EnergyConsumed, true) || IsEventMatch()) return;
    PlayerMNG& player = PlayerMNG::Required();
    const int energy = player.EnergyPieces();
    if (!m_isFree) player.AddEnergyPieces(-PlayerMNG::PiecesOfAMatch);
    Stakes::PutEnergy(energy - player.EnergyPieces());
    if (const XPBooster* booster = player.XPBoosterEquipped()) Stakes::PutBoosterMatch(booster->NameBooster);
    player.UpdateXPBoosterDuration();
}

void PartidoMNG::RemoveMiniJuego() { OnMiniGameEndCallback(); }

void PartidoMNG::LeaveOutPlay() {
    RemoveMiniJuego();
    m_playRuns = false;
}

// --- what it means for the match

void PartidoMNG::FinishPlay() {
    if (!m_playRuns) return;
    RemoveMiniJuego();
    if (Clock.PlayingPenalties()) {
        CountPenalty(m_playResult == ResultTypes::Gol, true);
    } else {
        FoldResult();
    }
    Commentary.OnSoundCallback(MatchSound::Crowd);
    m_playRuns = false;
}

void PartidoMNG::FoldResult() {
    using enum ResultTypes;
    if (m_playResult == Gol) {
        CheckGolDecisivo();
        ++Figures.goals;
        FoldGoal(PlayKind::Of(m_play).scored);
    } else if (m_playResult == Asistencia) {
        ++Figures.assists;
        std::vector<std::string> lines{"K_PARTIDO_SHOOTGOOD1", "K_PARTIDO_SHOOTGOOD2", "K_PARTIDO_SHOOTGOOD6",
                                       "K_PARTIDO_SHOOTGOOD8"};
        if (!m_isRebound) lines.insert(lines.end(), {"K_PARTIDO_PLAYERASSIST1", "K_PARTIDO_PLAYERASSIST2"});
        FoldGoal(lines);
    } else if (Contains(std::array{Pase, PaseLargo, PaseEnemigo, PaseFuera, PasePortero}, m_playResult)) {
        FoldPass();
    } else if (Contains(std::array{Enemigo, Fuera, Portero, FueraJuego}, m_playResult)) {
        FoldFailure();
    }
}

void PartidoMNG::FoldGoal(const std::vector<std::string>& lines) {
    AddGoal();
    Commentary.AgregarJugada(Random::Pick(lines), EquipoOfensivo, Comment::Goal);
    CreditTraining();
    SwitchTeams();
    CheckPlayerGoalsScored();
}

// One match in four says what skills are good for, and says it once.
void PartidoMNG::Teach(const std::string& key, int team) {
    if (CareerMatches() % 4 == 3 && !std::exchange(Figures.hasTaught, true)) Commentary.AgregarJugada(key, team);
}

// A goal says which of this week's drills has helped: for the shot or the pass, unless a play has a drill of its own.
void PartidoMNG::CreditTraining() {
    using enum SkillTypes;
    std::vector<SkillTypes> helped = PlayKind::Of(m_play).skills;
    if (Contains(helped, Tecnica))
        helped = {m_playResult == ResultTypes::Asistencia && !m_isRebound ? Vision : Potencia, Tecnica};
    const int week = CurrentSeason()->SemanasTotales();
    const auto drilled = std::ranges::find_if(FourSkills, [&](const auto& entry) {
        return week > 0 && Contains(helped, entry.first) && HabilidadesMNG::Required().LastJornada(entry.first) == week;
    });
    if (drilled != FourSkills.end()) Teach(engine::format("K_PARTIDO_TRAINED_{}", drilled->second), EquipoOfensivo);
}

// A failure says which skill would have taken the ball where he swiped, if drills can lift it now. Else a save says
// that keepers get better with his level, unless no drill makes them late.
void PartidoMNG::AdviseTraining() {
    const auto lacked = std::ranges::find(FourSkills, m_playLacked, [](const auto& entry) { return entry.first; });
    if (lacked != FourSkills.end() && !EntrenamientoMNG::Required().HasAllOpenStars(static_cast<int>(lacked->first)))
        Teach(engine::format("K_PARTIDO_LACKS_{}", lacked->second), EquipoOfensivo);
    constexpr int LastEasyLevel = 5;
    if (m_playResult == ResultTypes::Portero && !PlayKind::Of(m_play).skills.empty() && !HardMode &&
        PlayerMNG::Required().Level() > LastEasyLevel && EntrenamientoMNG::Required().HasMuchToTrain())
        Teach("K_PARTIDO_LACKS_Drills", EquipoOfensivo);
}

// Also tells what a teammate made of the ball.
void PartidoMNG::FoldPass() {
    using enum ResultTypes;
    ++Figures.passes;
    const char* passed = m_isRebound ? nullptr : PlayKind::Of(m_play).passed;
    if (passed) Commentary.AgregarJugada(Wordings::OneOf(passed), EquipoOfensivo);
    if (m_playResult == PasePortero) Commentary.AgregarJugada("K_PARTIDO_MATESAVED", EquipoOfensivo);
    if (m_playResult == PaseFuera) Commentary.AgregarJugada("K_PARTIDO_MATEMISSED", EquipoOfensivo);
    if (m_playResult == PaseEnemigo) Commentary.AgregarJugada("K_PARTIDO_MATEBLOCKED", EquipoOfensivo);
    if (!passed) Commentary.AgregarJugada("K_PARTIDO_CHANCEMISSED", EquipoOfensivo);
}

void PartidoMNG::FoldFailure() {
    const PlayKind& play = PlayKind::Of(m_play);
    Commentary.AgregarJugada(Wordings::OneOf(play.failed), EquipoOfensivo);
    if (play.cost == 0) return;
    Figures.failures.push_back(m_play);
    AdviseTraining();
}

void PartidoMNG::CheckGolDecisivo() {
    const int minute = Clock.getMatchMinute();
    const bool late = (minute >= 85 && minute <= 90) || (minute >= 115 && minute <= 120);
    if (late && GetGoalsDifference() == 0) Figures.golDecisivo = true;
}

// From then on their keeper reaches nearly everything, which he is told if he still gets a chance, or good shots would
// seem to count for nothing.
void PartidoMNG::CheckPlayerGoalsScored() {
    if (GetPlayerTeamGoals() <= Schedule.PlannedScore()[0] || std::exchange(HardMode, true)) return;
    const int end = Clock.CurrentPart() < MatchClock::FirstExtra ? 90 : ChanceSchedule::Minutes;
    if (Schedule.HasChance(Clock.getMatchMinute(), end)) Teach("K_PARTIDO_KEEPERAWAKE", Oponente);
}

}  // namespace kickvane
