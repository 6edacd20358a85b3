#include "game/career/Competitions/DataManager.h"

#include <algorithm>

#include "engine/storage/Content.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

ENGINE_LASTING(DataManager);

void DataManager::DescribeFields(engine::FieldList& fields) {
    fields("ClubsCSV", m_clubsCSV);
    fields("ClubsChallengesCVS", m_clubsChallengesCVS);
    fields("NationsCSV", m_nationsCSV);
    fields("CompetitionsCSV", m_competitionsCSV);
    fields("ContinentsCSV", m_continentsCSV);
    fields("PromotionPlacesCSV", m_promotionPlacesCSV);
}

void DataManager::OnCreated() { ReadTables(&LoadTableText); }

void DataManager::TakeOriginalTables() {
    ReadTables(&engine::Content::ReadOriginal);
    LoadAllCSVData();
}

void DataManager::ReadTables(std::optional<std::string> (*load)(std::string_view address)) {
    const auto read = [&](const std::string& address) { return load(address).value_or(""); };
    SetTables({.clubs = read(m_clubsCSV),
               .clubsChallenges = read(m_clubsChallengesCVS),
               .nations = read(m_nationsCSV),
               .continents = read(m_continentsCSV),
               .competitions = read(m_competitionsCSV),
               .promotionPlaces = read(m_promotionPlacesCSV)});
}

Statistics& DataManager::TeamStats(int year, const std::string& team) {
    const auto found = std::ranges::find_if(
        m_career.teamsHistoryStats, [&](const TeamYear& entry) { return entry.year == year && entry.team == team; });
    if (found != m_career.teamsHistoryStats.end()) return found->statistics;
    return m_career.teamsHistoryStats.emplace_back(TeamYear{year, team, {}}).statistics;
}

// --- questions

const CompetitionHistory* DataManager::EndOf(int competition, int year) const {
    const auto* ended = m_career.seasonsHistory.Find(year);
    return ended ? FindIn(*ended, competition, &CompetitionHistory::CompetitionID) : nullptr;
}

// A play-off inside a league makes the whole answer false.
static bool IsLeaguePlayOff(const CompetitionHistory& entry) {
    if (entry.CompetitionType != static_cast<int>(TipoCompeticion::FaseEliminatoriaNacional)) return false;
    const CompetitionManager& manager = CompetitionManager::Required();
    if (!manager.TemporadaActual()) return false;
    return std::ranges::any_of(manager.TemporadaActual()->CompetitionGroups(), [&](const auto& group) {
        return group.second->CompetitionGroupType() == CompetitionsGroup::GroupType::League &&
               Contains(group.second->CompetitionPhases(), entry.CompetitionID);
    });
}

static bool HasWon(const std::vector<const std::vector<CompetitionHistory>*>& years, TipoCompeticion tipo) {
    bool won = false;
    for (const auto* year : years)
        for (const CompetitionHistory& entry : *year) {
            won = won || (entry.CompetitionWon && entry.CompetitionType == static_cast<int>(tipo));
            if (IsLeaguePlayOff(entry)) return false;
        }
    return won;
}

bool DataManager::HasWonCompetition(int year, TipoCompeticion tipo) const {
    const auto* history = m_career.seasonsHistory.Find(year);
    return history && HasWon({history}, tipo);
}

bool DataManager::HasWonCompetition(TipoCompeticion tipo) const {
    std::vector<const std::vector<CompetitionHistory>*> years;
    for (const auto& [year, history] : m_career.seasonsHistory) years.push_back(&history);
    return HasWon(years, tipo);
}

int DataManager::GetGoalsInSeason(int year) const {
    int goals = 0;
    if (const auto* history = m_career.seasonsHistory.Find(year))
        for (const CompetitionHistory& entry : *history) goals += entry.CompetitionStats.Goals;
    return goals;
}

int DataManager::GetBestGoalsInSeason() const {
    int best = m_career.currentSeasonStats.Goals;
    for (const auto& [year, history] : m_career.seasonsHistory) best = std::max(best, GetGoalsInSeason(year));
    return best;
}

Statistics DataManager::GetStatisticsInTeam(const std::string& team) const {
    Statistics sum;
    for (const TeamYear& entry : m_career.teamsHistoryStats)
        if (entry.team == team) sum.Add(entry.statistics);
    return sum;
}

}  // namespace kickvane
