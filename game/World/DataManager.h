#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/CompetitionSystem/CompetitionHistory.h"
#include "game/World/CustomTypes.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

class Temporada;
struct TamskNotificationData;

// The football world of the running game, the footballer's records, and their files in the selected profile's folder.
// Teams, nations, continents and competitions are asked for by the operations of FootballWorld.
class DataManager : public engine::Component, public engine::Single<DataManager>, public FootballWorld {
public:
    struct TeamYear {
        int year = 0;
        std::string team;  // name of the club or nation
        Statistics statistics;
    };

    DataManager();
    ~DataManager() override;

    // --- the footballer's records
    // By season year, in the order in which the competitions ended.
    engine::OrderedMap<int, std::vector<CompetitionHistory>>& SeasonsHistory() { return m_seasonsHistory; }
    engine::OrderedMap<int, std::vector<PlayerAward>>& PlayerAwards() { return m_playerAwards; }
    std::vector<TeamYear>& TeamsHistoryStats() { return m_teamsHistoryStats; }
    Statistics& TeamStats(int year, const std::string& team);  // made when there is none
    Statistics& CurrentSeasonStats() { return m_currentSeasonStats; }
    Statistics& ClubCareerStats() { return m_clubCareerStats; }
    Statistics& NationCareerStats() { return m_nationCareerStats; }
    // Forgets all of them, for another career.
    void ClearCareerRecords();

    bool HasWonCompetition(int year, TipoCompeticion tipo) const;
    bool HasWonCompetition(TipoCompeticion tipo) const;
    int GetGoalsInSeason(int year) const;
    int GetBestGoalsInSeason() const;
    Statistics GetStatisticsInTeam(const std::string& team) const;

    // --- files of the season. None comes back for a missing or damaged file.
    bool SaveEquiposJson(const EquipoMap& equipos);
    bool SaveCompeticionesJson(const CompeticionMap& competiciones);
    bool SaveTemporadaJson(const Temporada& temporada);
    std::shared_ptr<EquipoMap> LoadEquiposJson();
    std::shared_ptr<CompeticionMap> LoadCompeticionesJson();
    std::unique_ptr<Temporada> LoadTemporadaJson();

    // --- files of the footballer's records. Loading a damaged one raises an error; a missing one leaves them empty.
    bool SaveSeasonHistoryJson();
    bool SavePlayerCareerStats();
    bool SavePlayerAwards();
    void LoadSeasonHistoryJson();
    void LoadPlayerCareerStats();
    void LoadPlayerAwards();

    // --- copies of all six beside them, with "_bkp" after the name
    void BackUpEquipos();
    void BackUpCompeticiones();
    void BackUpTemporada();
    void BackUpSeasonHistory();
    void BackUpPlayerCareerStats();
    void BackUpPlayerAwards();
    void RestoreEquiposBackUp();
    void RestoreCompeticionesBackUp();
    void RestoreTemporadaBackUp();
    void RestoreSeasonHistoryBackUpSeason();
    void RestorePlayerCareerStatsBackUp();
    void RestorePlayerAwardsBackUp();
    bool HasSavedData() const;     // teams, competitions and season are all there
    bool ExistingBackUps() const;  // a copy of any of these three

    static std::string CompressSaveText(std::string_view text);
    // Raises an error for a text that is damaged.
    static std::string DecompressSaveText(std::string_view text);

    // --- notifications
    void SaveSentNotifications(const std::vector<TamskNotificationData>& notifications);
    void LoadSentNotifications();
    const std::vector<int>& GetSentNotifications() const { return m_sentNotifications; }
    void SaveProfileNotifications(int profileID, const std::vector<TamskNotificationData>& notifications);
    void LoadSavedNotifications(int currentProfileID);
    const std::vector<TamskNotificationData>& SavedProfilesNotifications() const;

    // --- the settings store as files, for the zip backup
    void SavePlayerPrefs();
    void LoadPlayerPrefs();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    struct Notifications;

    engine::OrderedMap<int, std::vector<CompetitionHistory>> m_seasonsHistory;
    engine::OrderedMap<int, std::vector<PlayerAward>> m_playerAwards;
    std::vector<TeamYear> m_teamsHistoryStats;
    Statistics m_currentSeasonStats, m_clubCareerStats, m_nationCareerStats;
    std::vector<int> m_sentNotifications;
    std::unique_ptr<Notifications> m_notifications;
    // Addresses of the six tables.
    std::string m_clubsCSV, m_clubsChallengesCVS, m_nationsCSV, m_competitionsCSV, m_continentsCSV, m_promotionPlacesCSV;
};

}  // namespace kickvane
