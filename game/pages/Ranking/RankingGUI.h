#pragma once

#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Theme.h"
#include "game/pages/Ranking/PlayerRankingData.h"

namespace kickvane {

struct LeagueInfo;

// The ranking of the week: the players of each league, where he stands among them, and what there is to win. His prize
// waits here until he has collected it.
class RankingGUI : public engine::Component, public engine::Single<RankingGUI> {
public:
    enum class RankingTabs { None, Players, Friends };

    void OnClickRanking();
    void OnClickTabPlayers();
    void OnClickTabFriends();
    void OnClickClose();
    void OnClickCollectPrize();
    void ShowRankingPrizes();
    void CheckNotification();  // the badge on the home page
    bool IsOpen() const;

    void FillLeagueTabs();
    void SetLeagueSelected(const std::string& code);

    // --- what is shown in place of a list
    void SetLoadingStatus(bool loading);
    void SetDisconnectionStatus(bool disconnected);
    void SetMaintenanceStatus(bool maintained);
    void SetBannedStatus(bool banned);
    void ShowGlobalRankings(bool enabledLeaderBoards);
    bool IsFetchingData() const { return m_fetchingData; }
    void OnConnectionLost();
    void OnReconnected();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;
    void OnFrame() override;

private:
    void OnMenuShown();
    engine::Task<> CheckSeason();
    void ShowPlaceAtHome() const;
    void Open();
    void SwitchTab(RankingTabs tab);
    void ShowRanking();
    engine::Task<> LoadRanking();
    void FillRows(const LeagueInfo& league, const engine::Json& answer);
    void ShowConnectionLost(const char* text, const char* picture, bool canRetry);
    void AddZone(const char* key, const char* paint, const char* icon);
    engine::SceneObject* AddRow(const char* list, const RankedEntry& player, int place, const char* zone);
    void ShowWay(int goals, const LeagueInfo& league);
    void ShowMarks(const LeagueInfo& league);
    void CentreOnOwnRow();
    void CleanData();
    void ShowSelectedLeague();
    void UpdateLeagueTabs(int selected);
    void UpdateLeagueHeader(int selected);
    void ShowPrizes(const LeagueInfo& league);
    engine::Task<> HidePrizesOnTap();
    void ShowPrize();
    void ActivarPremioDeRanking();
    void DesactivarPremioDeRanking();
    engine::SceneObject& List() const { return *Child("Panel_Ranking/Data_Players"); }
    engine::SceneObject& Users() const { return *List().Child("Container_Ranking_Header_Leagues"); }
    engine::SceneObject& Tabs() const { return *List().Child("Container_Ranking_Header_Tabs"); }

    engine::TemplateName m_row, m_zone;
    RankingTabs m_currentTab = RankingTabs::None;
    std::string m_selectedLeagueCode;
    engine::TaskHandle m_load, m_season;
    engine::Ref<engine::SceneObject> m_ownEntry;
    bool m_fetchingData = false;
};

}  // namespace kickvane
