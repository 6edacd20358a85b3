#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/DifficultyMNG.h"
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

namespace {

// Below two cases always.
bool OneIn(int cases) { return Random::Int(0, cases) == 0; }
// One less in one of so many cases.
int Usually(int level, int cases) { return OneIn(cases) ? level - 1 : level; }

}  // namespace

// --- which play

void PartidoMNG::LanzarMiniJuego(MiniGameType play) {
    const PlayKind& last = PlayKind::Of(m_play);
    if (last.cost > 0 && !last.IsSetPiece() && CheckFansBoo()) {  // not twice in a row
        m_playRuns = false;
        m_play = MiniGameType::standby;
        return;
    }
    Temporada& season = *CurrentSeason();
    const auto next = NextCompetition(), competition = next ? next : m_currentCompetition;
    const bool goalChance = m_schedule.At(iMatchMinute - 1) == ChanceSchedule::Goal;
    Choice choice{play, ChooseLevel(competition && competition->IsFaseEliminatoria(), goalChance)};

    const bool normalTime = m_part == FirstHalf || m_part == SecondHalf;
    const bool setPiece = PlayKind::Of(play).IsSetPiece();
    if (GetPlayerTeamGoals() >= m_playerCalculate && normalTime && !setPiece &&
        season.PartidosAcumulados() >= DifficultyMNG::Required().MiniGameOverTargetGoalsProtection)
        choice = MakeHarder(choice);
    // In extra time, of cups and events, passes become shots at goal, or by luck free kicks.
    if (!normalTime && !setPiece) {
        choice.play = MiniGameType::matchPorteria;
        if (Random::Int(0, 11) >= 7 && Random::Int(10, 50) <= static_cast<int>(FreeKickSkill()))
            choice.play = MiniGameType::matchTiroLibre;
    }
    m_play = choice.play;
    if (PlayKind::Of(m_play).IsSetPiece()) choice.level = std::max(choice.level, 1);
    if (!setPiece) AnnouncePlay(m_play);
    LaunchPlay(choice.level);
}

// 0 to 3: new players get easy plays, goal chances stay playable, and cups are hard.
int PartidoMNG::ChooseLevel(bool knockout, bool goalChance) const {
    const DifficultyMNG& difficulty = DifficultyMNG::Required();
    const int career = PlayerMNG::Required().Level();
    if (career <= difficulty.MiniGameNewbieProtectionLevel) {
        constexpr int FirstMatches = 16;
        if (CareerMatches() < FirstMatches || goalChance) return Usually(1, 2);
        if (knockout) return Usually(2, career);
        const int level = OneIn(career) ? 1 : 0;
        return level + Usually(1, career);
    }
    const bool growing = career <= difficulty.MiniGameGrowthProtectionLevel;
    int level = 0;
    if (goalChance) {
        level = Usually(2, 2);
        if (Random::Int(0, career) <= (growing ? 2 : 5)) level = Usually(growing ? 1 : 2, 2);
    } else if (knockout) {
        level = Usually(3, career + 3);
        if (OneIn(3)) level = Usually(2, career);
    } else {
        level = Usually(growing ? 1 : 2, career);
        level += Usually(1, career);
    }
    if (OneIn(career + 3)) level = Usually(growing ? 2 : 3, career);
    if (growing) return level;
    if (OneIn(4)) return Usually(3, career);
    if (OneIn(20)) return 1;
    return OneIn(50) ? 0 : level;
}

// His side has all the goals that were meant for it.
PartidoMNG::Choice PartidoMNG::MakeHarder(Choice choice) {
    constexpr int ManyGoals = 6, Hardest = 3;
    const auto pass = [&] { return Choice{MiniGameType::matchPase, choice.level}; };
    const auto freeKick = [] { return Choice{MiniGameType::matchTiroLibre, Hardest}; };
    const int luck = Random::Int(0, 100), skill = static_cast<int>(FreeKickSkill());
    if (getHomeScore() + getAwayScore() >= ManyGoals)
        return luck > 80 || static_cast<float>(luck) <= static_cast<float>(skill) * 1.5F ? freeKick() : pass();
    switch (m_esfuerzo) {
        case 0:
            return pass();
        case 1:
            if (luck >= 76) return {MiniGameType::matchPorteria, Hardest};
            return luck >= 50 || (skill > luck && Random::Int(0, 4) == 3) ? freeKick() : pass();
        case 2:
            if (luck >= 71) return {MiniGameType::matchPorteria, Hardest};
            return luck >= 51 && (skill > luck || Random::Int(1, 21) == 7) ? freeKick() : pass();
        default:
            return choice;
    }
}

bool PartidoMNG::CheckFansBoo() {
    const bool playsBadly =
        Figures.goals == 0 && Figures.assists == 0 && Figures.chances >= 3 && Figures.chances > 2 * Figures.passes;
    if (!RelacionesMNG::Required().AreFansFedUp() || !playsBadly) return false;
    AgregarJugada(Wordings::OneOf("K_PARTIDO_BOOING"), EquipoOfensivo, Comment::Boo);
    return true;
}

// Each play of a family comes once before one comes again, and then none of those seen last.
int PartidoMNG::CheckJugadaRepetida(int count, const std::string& family) {
    count = std::max(count, 1);
    std::vector<int>& recent = m_recentPlays[family];
    if (std::ssize(recent) >= count) recent.erase(recent.begin(), recent.end() - count / 2);
    int play = 0;
    do play = Random::Int(1, count + 1);
    while (Contains(recent, play));
    recent.push_back(play);
    return play;
}

// --- the play runs

void PartidoMNG::PredefinedChanceForPlayer(const std::string& play) {
    m_play = PlayKind::TypeOf(play);
    const std::size_t slash = play.find('/');
    AddOnce(m_recentPlays[engine::ToLowerAscii(play.substr(0, slash))], engine::ToInt(play.substr(slash + 1)));
    SetPlayerAsAttackTeam();
    AgregarJugada(Wordings::OneOf("K_PARTIDO_GAMEPLAYER"), EquipoOfensivo, Comment::Chance);
    m_timekeeper = 0;
    ++Figures.chances;
    AnnouncePlay(m_play);
    LaunchPlay(0, play);
}

void PartidoMNG::LaunchPlay(int level, std::string name) {
    m_playRuns = true;
    JugadaDifficultyLevel = level;
    m_orderedPlay = std::move(name);
    m_figuresBefore = Figures;
    OnMiniGameStartCallback();
}

void PartidoMNG::TakeResult(ResultTypes result, std::optional<SkillTypes> lacked) {
    m_playResult = result;
    m_playLacked = lacked;
    PayForPlay();
}

// The match costs energy with its first play, however many follow.
void PartidoMNG::PayForPlay() {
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
    if (PlayingPenalties()) {
        const bool scored = m_playResult == ResultTypes::Gol;
        m_penaltyPlayerScored = scored;
        AgregarJugada(scored ? "K_PARTIDO_PLAYERPENALTY" : Wordings::OneOf("K_PARTIDO_PENALTYBAD"), EquipoOfensivo,
                      scored ? Comment::Goal : Comment::Plain);
        CountPenalty(scored);
    } else {
        FoldResult();
    }
    OnSoundCallback(MatchSound::Crowd);
    m_playRuns = false;
}

void PartidoMNG::FoldResult() {
    using enum ResultTypes;
    switch (m_playResult) {
        case Gol:
            CheckGolDecisivo();
            ++Figures.goals;
            return FoldGoal(PlayKind::Of(m_play).scored);
        case Asistencia:
            ++Figures.assists;
            return FoldGoal({"K_PARTIDO_PLAYERASSIST1", "K_PARTIDO_PLAYERASSIST2", "K_PARTIDO_SHOOTGOOD1",
                             "K_PARTIDO_SHOOTGOOD2", "K_PARTIDO_SHOOTGOOD6", "K_PARTIDO_SHOOTGOOD8"});
        case Pase:
        case PaseLargo:
        case PaseEnemigo:
        case PaseFuera:
        case PasePortero:
            return FoldPass();
        case Enemigo:
        case Fuera:
        case Portero:
        case FueraJuego:
            return FoldFailure();
        default:
            return;
    }
}

void PartidoMNG::FoldGoal(const std::vector<std::string>& lines) {
    AddGoal(EquipoOfensivo);
    AgregarJugada(Random::Pick(lines), EquipoOfensivo, Comment::Goal);
    CreditTraining();
    SwitchTeams();
    CheckPlayerGoalsScored();
}

// One match in four says what skills are good for, and says it once.
void PartidoMNG::Teach(const std::string& key, int team) {
    if (CareerMatches() % 4 == 3 && !std::exchange(Figures.hasTaught, true)) AgregarJugada(key, team);
}

// A goal says which of this week's drills has helped: for the shot or the pass, unless a play has a drill of its own.
void PartidoMNG::CreditTraining() {
    using enum SkillTypes;
    std::vector<SkillTypes> helped = PlayKind::Of(m_play).skills;
    if (Contains(helped, Tecnica)) helped = {m_playResult == ResultTypes::Asistencia ? Vision : Potencia, Tecnica};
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
    const char* passed = PlayKind::Of(m_play).passed;
    if (passed) AgregarJugada(Wordings::OneOf(passed), EquipoOfensivo);
    if (m_playResult == PasePortero) AgregarJugada("K_PARTIDO_MATESAVED", EquipoOfensivo);
    if (m_playResult == PaseFuera) AgregarJugada("K_PARTIDO_MATEMISSED", EquipoOfensivo);
    if (m_playResult == PaseEnemigo) AgregarJugada("K_PARTIDO_MATEBLOCKED", EquipoOfensivo);
    if (!passed) AgregarJugada("K_PARTIDO_CHANCEMISSED", EquipoOfensivo);
}

void PartidoMNG::FoldFailure() {
    const PlayKind& play = PlayKind::Of(m_play);
    AgregarJugada(Wordings::OneOf(play.failed), EquipoOfensivo);
    if (play.cost == 0) return;
    Figures.failures.push_back(m_play);
    AdviseTraining();
}

void PartidoMNG::CheckGolDecisivo() {
    const bool late = (iMatchMinute >= 85 && iMatchMinute <= 90) || (iMatchMinute >= 115 && iMatchMinute <= 120);
    if (late && GetGoalsDifference() == 0) Figures.golDecisivo = true;
}

// From then on their keeper reaches nearly everything, which he is told if he still gets a chance, or good shots would
// seem to count for nothing.
void PartidoMNG::CheckPlayerGoalsScored() {
    if (GetPlayerTeamGoals() <= m_playerCalculate || std::exchange(HardMode, true)) return;
    const int end = m_part < FirstExtra ? 90 : ChanceSchedule::Minutes;
    if (m_schedule.HasChance(iMatchMinute, end)) Teach("K_PARTIDO_KEEPERAWAKE", Oponente);
}

}  // namespace kickvane
