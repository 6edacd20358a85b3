#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/World/CustomTypes.h"
#include "game/career/World/FootballWorld.h"
#include "game/system/Device/TamskNotificationData.h"

namespace kickvane {

class Temporada;

// The football world of the running game, the footballer's records, and their files in the selected profile's folder.
// Teams, nations, continents and competitions are asked for by the operations of FootballWorld.
class DataManager : public engine::Component, public engine::Single<DataManager>, public FootballWorld {
public:
    struct TeamYear {
        int year = 0;
        std::string team;  // name of the club or nation
        Statistics statistics;
    };

    // --- the footballer's records
    // By season year, in the order in which the competitions ended.
    engine::OrderedMap<int, std::vector<CompetitionHistory>>& SeasonsHistory() { return m_career.seasonsHistory; }
    const CompetitionHistory* EndOf(int competition, int year) const;  // none while it goes on
    engine::OrderedMap<int, std::vector<PlayerAward>>& PlayerAwards() { return m_career.playerAwards; }
    std::vector<TeamYear>& TeamsHistoryStats() { return m_career.teamsHistoryStats; }
    Statistics& TeamStats(int year, const std::string& team);  // made when there is none
    Statistics& CurrentSeasonStats() { return m_career.currentSeasonStats; }
    Statistics& ClubCareerStats() { return m_career.clubCareerStats; }
    Statistics& NationCareerStats() { return m_career.nationCareerStats; }
    // For clubs and nation: CareerTotal(&Statistics::Goals).
    int CareerTotal(int Statistics::* count) const {
        return m_career.clubCareerStats.*count + m_career.nationCareerStats.*count;
    }
    // Forgets all of them, for another career.
    void ClearCareerRecords() { m_career = {}; }

    bool HasWonCompetition(int year, TipoCompeticion tipo) const;
    bool HasWonCompetition(TipoCompeticion tipo) const;
    int GetGoalsInSeason(int year) const;
    int GetBestGoalsInSeason() const;
    Statistics GetStatisticsInTeam(const std::string& team) const;

    // --- files of the season. None comes back when neither the file nor its copy can be read.
    void SaveEquiposJson(const EquipoMap& equipos);
    void SaveCompeticionesJson(const CompeticionMap& competiciones);
    void SaveTemporadaJson(const Temporada& temporada);
    static std::shared_ptr<EquipoMap> LoadEquiposJson();
    static std::shared_ptr<CompeticionMap> LoadCompeticionesJson();
    std::unique_ptr<Temporada> LoadTemporadaJson();
    // Whether the season's files will be readable: raises what their readers would say.
    static void CheckSeasonFiles(const Temporada& temporada, const PlayerSide& side);

    // --- files of the footballer's records. False when a file and its copy are lost: then the years are empty, and the
    // three sums of season, clubs and nation stay as they were.
    void SaveSeasonHistoryJson();
    void SavePlayerCareerStats();
    void SavePlayerAwards();
    bool LoadSeasonHistoryJson();
    bool LoadPlayerCareerStats();
    bool LoadPlayerAwards();

    // --- the copies beside them, with "_bkp" after the name
    enum class SaveFile { Equipos, Competiciones, Temporada, SeasonHistory, PlayerCareerStats, PlayerAwards };
    static constexpr SaveFile AllSaveFiles[] = {SaveFile::Equipos,           SaveFile::Competiciones,
                                                SaveFile::Temporada,         SaveFile::SeasonHistory,
                                                SaveFile::PlayerCareerStats, SaveFile::PlayerAwards};
    static std::string PathOf(SaveFile file);  // in the selected profile's folder
    void BackUp(SaveFile file);                // when the file exists
    bool RestoreBackUp(SaveFile file);         // when the copy exists
    bool HasSavedData() const;                 // teams, competitions and season are all there
    bool ExistingBackUps() const;              // a copy of any of these three

    static std::string CompressSaveText(std::string_view text);
    // Raises an error for a damaged text.
    static std::string DecompressSaveText(std::string_view text);

    // --- reminders that the device shows
    void SaveSentNotifications(const std::vector<TamskNotificationData>& notifications);
    void LoadSentNotifications();
    const std::vector<int>& GetSentNotifications() const { return m_sentNotifications; }
    // Those to come, in the selected profile's folder.
    void SaveProfileNotifications(const std::vector<TamskNotificationData>& notifications);
    void LoadSavedNotifications(int currentProfileID);  // of all other profiles
    const std::vector<TamskNotificationData>& SavedProfilesNotifications() const {
        return m_savedProfilesNotifications;
    }

    // --- the settings store as files, for the backup of everything
    void SavePlayerPrefs();
    void LoadPlayerPrefs();

    // Builds the world anew from the tables that came with the game.
    void TakeOriginalTables();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    void ReadTables(std::optional<std::string> (*load)(std::string_view address));

    struct Career {
        engine::OrderedMap<int, std::vector<CompetitionHistory>> seasonsHistory;
        engine::OrderedMap<int, std::vector<PlayerAward>> playerAwards;
        std::vector<TeamYear> teamsHistoryStats;
        Statistics currentSeasonStats, clubCareerStats, nationCareerStats;
    } m_career;
    std::vector<int> m_sentNotifications;
    std::vector<TamskNotificationData> m_savedProfilesNotifications;
    // Addresses of the six tables.
    std::string m_clubsCSV = "Assets/ArtRes/GameRes/data/world/Clubs";
    std::string m_clubsChallengesCVS = "Assets/ArtRes/GameRes/data/world/ClubsChallenges";
    std::string m_nationsCSV = "Assets/ArtRes/GameRes/data/world/Nations";
    std::string m_competitionsCSV = "Assets/ArtRes/GameRes/data/world/Competitions";
    std::string m_continentsCSV = "Assets/ArtRes/GameRes/data/world/Continents";
    std::string m_promotionPlacesCSV = "Assets/ArtRes/GameRes/data/world/PromotionPlaces";
};

}  // namespace kickvane
