#include <algorithm>
#include <climits>
#include <cstdlib>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Rewards/PiggyBankMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/MatchValues.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/SeasonKeys.h"

// From the final whistle on: the result, and all that hangs on it.
namespace kickvane {

using namespace engine;

namespace {

// Runs of matches, which later ones depend on.
void CountRun(const std::string& key, bool goesOn, int longest = INT_MAX) {
    Settings::SetInt(key, goesOn ? std::min(Settings::GetInt(key) + 1, longest) : 0);
}

}  // namespace

// --- the result

void PartidoMNG::StatsTemporales() {
    if (!m_currentEncuentro) return;
    m_result = MatchResult();
}

int PartidoMNG::MatchResult() const {
    const int lead = GetGoalsDifference();
    return lead > 0 ? 1 : lead < 0 ? -1 : 0;
}

PlayedMatch PartidoMNG::Played() const { return {Figures, m_statusConvocado, MatchResult(), getCalificacion()}; }

// A match that a developer skipped still needs a score and a performance.
void PartidoMNG::SkipWithResult() {
    const auto write = [this](int own, int rival) {
        m_currentEncuentro->SetGolesLocal(m_playerIsLocal ? own : rival);
        m_currentEncuentro->SetGolesVisitante(m_playerIsLocal ? rival : own);
    };
    Figures = {};
    if (SkipMatch == Skip::Normal) {
        write(m_playerCalculate, m_rivalCalculate);
        Figures.goals = std::max(0, m_playerCalculate - Random::Int(0, 2));
        Figures.assists = m_playerCalculate - Figures.goals;
        Figures.chances = OvValues::MATCH_MIN_CHANCES + Random::Int(0, m_playerCalculate + 1);
        Figures.passes = std::max(0, Figures.chances - m_playerCalculate);
        const auto* knockout = dynamic_cast<const FaseEliminatoria*>(m_currentCompetition.get());
        if (knockout && !knockout->CanFinishInDraw() &&
            !knockout->CheckResultadoEliminatoria(m_currentEncuentro->EquipoLocalID(),
                                                  m_currentEncuentro->EquipoVisitanteID()))
            AddGoal(Random::Int(0, 2) ? MiEquipo : Oponente);
    } else {
        const bool wins = SkipMatch == Skip::Win;
        wins ? write(3, 0) : write(1, 3);
        Figures.goals = wins ? RandomRange(1, 3) : RandomRange(0, 2);
        Figures.assists = wins ? RandomRange(1, 3) : RandomRange(0, 2);
        Figures.chances = RandomRange(7, 12);
        Figures.passes = RandomRange(Figures.chances - Figures.goals, Figures.chances - Figures.goals / 2);
    }
    m_part = Over;
    m_timePaused = true;
    StatsTemporales();
}

void PartidoMNG::SettleEventMatch() {
    using enum ChallengeInfoState::ChallengeMatchResult;
    ChallengeMNG::Required().State().SaveOfflineProgress(GetGoalsDifference() > 0 ? WIN : LOSE);
}

MatchPerformance PartidoMNG::SumUp() const {
    const auto strength = [](int team) { return DataManager::Required().GetEquipo(team).Fuerza(); };
    using enum MatchPerformance::Outcome;
    return {.level = PlayerMNG::Required().Level(),
            .minuteOn = iMinutePlayerOn,
            .did = Figures,
            .outcome = GetGoalsDifference() > 0   ? Won
                       : GetGoalsDifference() < 0 ? Lost
                                                  : Drawn,
            .homeGoals = getHomeScore(),
            .awayGoals = getAwayScore(),
            .strengthAhead = strength(MiEquipo) - strength(Oponente)};
}

void PartidoMNG::MatchStats() {
    if (SkipMatch != Skip::None) SkipWithResult();
    if (IsEventMatch()) return SettleEventMatch();
    const MatchPerformance performance = SumUp();
    constexpr float GoodEnough = 4;
    if (performance.Merit() > GoodEnough) PlayerMNG::Required().SetForzarSustituto(false);

    const RelacionesMNG& relations = RelacionesMNG::Required();
    const bool national = IsForNation();
    const auto isFull = [&](const char* club, const char* nation) {
        return relations.IsFull(national ? nation : club);
    };
    Report = {performance,
              {{{relations.getEntrenadorValue(), isFull(RelacionesMNG::COACH, RelacionesMNG::NAT_COACH)},
                {relations.getEquipoValue(), isFull(RelacionesMNG::TEAM, RelacionesMNG::NAT_TEAM)},
                {relations.getFansValue(), isFull(RelacionesMNG::FANS, RelacionesMNG::NAT_FANS)}}}};
    m_currentEncuentro->SetEncuentroJugado(true);
    CountResults();
}

void PartidoMNG::CountResults() {
    const Temporada& season = *CurrentSeason();
    const auto* group =
        m_currentCompetition ? season.CompetitionGroups().Find(m_currentCompetition->NameID()) : nullptr;
    if (group) (*group)->Statistics().UpdateStatistics(Played());
    const bool won = GetGoalsDifference() > 0 && !GuideProgress::Required().PlayingTutorial();
    if (won) Settings::SetText(PlayerPrefKeys::LAST_MATCH_RATE(), ShortestText(getCalificacion()));
    CountRun(PlayerPrefKeys::WIN_STREAK(), won);
    SaveTotalMatchs();
    SaveConsecutiveLosses();
    SaveConsecutiveVictories();
    OnMatchCountedCallback();
}

void PartidoMNG::SaveTotalMatchs() { CountRun(PlayerPrefKeys::NUM_TOTAL_MATCHS(), true, 20); }
void PartidoMNG::SaveConsecutiveLosses() const {
    CountRun(PlayerPrefKeys::NUM_CONSECUTIVE_LOSSES(), GetGoalsDifference() < 0, 4);
}
void PartidoMNG::SaveConsecutiveVictories() const {
    CountRun(PlayerPrefKeys::NUM_CONSECUTIVE_VICTORIES(), GetGoalsDifference() > 0, 4);
}

// --- what it brings and costs

// With the final whistle, as he may never tap on. The match counts whole or not at all: the week, his records, what he
// has earned and what has worn.
void PartidoMNG::CountMatch() {
    const Files::Together together;
    if (m_currentEncuentro) MatchStats();
    Earnings.ReadTerms();
    if (Figures.goals > 0) {
        RewardsMNG::Required().AddGoals(Figures.goals);
        PiggyBankMNG::Required().AddGoals(Figures.goals);
    }
    if (!IsEventMatch() && m_currentEncuentro) {
        CompetitionManager& competitions = CompetitionManager::Required();
        competitions.UpdatePlayerStats(*m_currentCompetition, DataManager::Required().GetEquipo(MiEquipo), Played());
        KeepRewards();
        competitions.SimularSiguienteJornadaWithoutSave();
        competitions.SaveDataDirect();
    } else if (IsEventMatch()) {
        for (const auto& [key, more] : {std::pair{PlayerPrefKeys::CHALLENGE_GOALS(), Figures.goals},
                                        std::pair{PlayerPrefKeys::CHALLENGE_MATCHES(), 1}})
            Settings::SetInt(key, Settings::GetInt(key) + more);
    }
    ProfileManager::Required().OnMatchesUpdated();
    RewardsMNG::Required().SaveData();
    RestarJornadaToElements();
    Stakes::Settle();
}

void PartidoMNG::KeepRewards() {
    PendingRewardsMNG::Amounts amounts{};
    amounts[static_cast<std::size_t>(MatchReward::Experience)] = Report.getExperiencia();
    amounts[static_cast<std::size_t>(MatchReward::Coach)] = static_cast<int>(Report.getTpcBoss());
    amounts[static_cast<std::size_t>(MatchReward::Team)] = static_cast<int>(Report.getTpcTeam());
    amounts[static_cast<std::size_t>(MatchReward::Fans)] = static_cast<int>(Report.getTpcFans());
    amounts[static_cast<std::size_t>(MatchReward::Coins)] = Earnings.getCoinsTotal() + Earnings.getCoinsTotalAgente();
    amounts[static_cast<std::size_t>(MatchReward::Energy)] = Earnings.getEnergyTrainer();
    PendingRewardsMNG::Required().Keep(amounts, IsForNation());
}

void PartidoMNG::RestarJornadaToElements() {
    ItemsMNG::Required().RestarJornadaItems();
    if (IsEventMatch()) return;
    EntrenadorPersonalMNG::Required().RestarJornada();
    AgentePersonalMNG::Required().RestarJornada();
    LujoMNG::Required().RestarJornada();
    RenewPlays();
    constexpr int FirstMatches = 4;
    if (CareerMatches() > FirstMatches) PlayerMNG::Required().UpdateStatus(StatusPlayer::Normal);
}

// Each matchday gives back what he may do until the next one, whether or not he played.
void PartidoMNG::RenewPlays() {
    HabilidadesMNG::Required().ResetEntrenamientosMax();
    RelacionesMNG::Required().ResetPlayRelacionesMax();
    DrinksManager::Required().ResetVideoEnergyCount();
}

// --- the cup

bool PartidoMNG::HasWonCompetition() const {
    if (!m_currentCompetition || IsEventMatch() || !m_currentCompetition->CompeticionFinalizada()) return false;
    const int side = m_currentCompetition->GetPlayerTeam();
    if (m_currentCompetition->IsLiga()) return m_currentCompetition->PosicionDe(side) == 1;
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(m_currentCompetition.get());
    const auto& groups = CurrentSeason()->CompetitionGroups();
    const auto* group = groups.Find(m_currentCompetition->NameID());
    return knockout && group && (*group)->GetLastPhaseID() == knockout->ID() &&
           Contains(knockout->EquiposClasificados(), side);
}

// --- for developers

void PartidoMNG::QA_SkipMatch(bool win) {
    ChooseFixture();
    if (!m_currentEncuentro) return;
    SkipMatch = win ? Skip::Win : Skip::Lose;
    InitTeams();
    MatchStats();
    SkipMatch = Skip::None;
}

}  // namespace kickvane
