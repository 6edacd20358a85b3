#pragma once

#include "engine/tasks/Task.h"
#include "game/pages/Ranking/PlayerRankingData.h"

namespace kickvane {

// Of the ranking: those whom he follows, league by league from the highest on, and himself among them.
class FriendsGUI : public engine::Component {
public:
    void Show();
    void CleanData();
    void Close();
    void OnConnectionLost();
    void OnReconnected();
    void OnAddFriendSucess();  // nothing adds a friend from here yet
    void EnableSocialNetworkBtn();
    void DisableSocialNetworkBtn();  // he is signed in

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    engine::Task<> GetBackendData();
    void AddLeague(const std::string& league, std::vector<RankedEntry> entries);
    void FinishLoading();
    engine::SceneObject& List() const { return *Child("Panel_Ranking/Data_Friends"); }

    engine::SceneObject& ConnectButton() const { return *List().Child("Base_AddFriends/Button_ConnectSocialNetwork"); }
    engine::TemplateName m_leagueHeader, m_playerRow;
    engine::TaskHandle m_load;
};

}  // namespace kickvane
