#include "game/pages/Ranking/FriendsGUI.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/pages/Ranking/PlayerRankingData.h"
#include "game/pages/Ranking/RankingGUI.h"
#include "game/pages/Ranking/RankingLeaguesMNG.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pages/Ranking/RankingService.h"
#include "game/system/Platform/SocialNetworkMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(FriendsGUI);

void FriendsGUI::DescribeFields(FieldList& fields) {
    fields("leagueHeader", m_leagueHeader);
    fields("playerRow", m_playerRow);
}

void FriendsGUI::OnCreated() {
    ConnectButton().Require<Button>().Tapped.Add(
        this, [] { OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_Ranking_NoNetwork"), true); });
}

void FriendsGUI::EnableSocialNetworkBtn() {
    ConnectButton().Require<Button>().SetInteractive(true);
    ConnectButton().ShowEither("Container_Connected", "Container_Disconnected", false);
}

void FriendsGUI::DisableSocialNetworkBtn() {
    ConnectButton().ShowEither("Container_Connected", "Container_Disconnected", true);
}

void FriendsGUI::Show() {
    CleanData();
    Require<RankingGUI>().SetLoadingStatus(true);
    List().Child("ScrollView")->SetActive(false);
    List().Child("Container_Empty")->SetActive(false);
    m_load.Stop();
    m_load = Run(GetBackendData());
    SocialNetworkMNG::IsLoggedIn() ? DisableSocialNetworkBtn() : EnableSocialNetworkBtn();
}

void FriendsGUI::OnConnectionLost() {
    Require<RankingGUI>().SetLoadingStatus(false);
    Require<RankingGUI>().SetDisconnectionStatus(true);
}

void FriendsGUI::OnReconnected() {
    Require<RankingGUI>().SetDisconnectionStatus(false);
    Show();
}

void FriendsGUI::OnAddFriendSucess() {
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_AddFriend_Success"), true);
    Show();
}

void FriendsGUI::Close() { m_load.Stop(); }
void FriendsGUI::CleanData() { List().Child("ScrollView/Table")->DestroyChildren(); }

Task<> FriendsGUI::GetBackendData() {
    const auto& leagues = RankingLeaguesMNG::Required();
    co_await RankingSeasonMNG::Required().CheckWeek();
    if (!leagues.Initialized()) {
        OnConnectionLost();
        co_return;
    }
    const Json followed = RankingSeasonMNG::Required().LastFollowed();
    std::set<std::string> awaited;  // each is in one league, whatever the service says
    for (const Json& id : followed.Items()) awaited.insert(id.Text());
    for (const std::string& league : std::views::reverse(leagues.GetLeagueCodes())) {
        const auto answer = co_await RankingService::Ask("friends", Json().Set("league", league).Set("ids", followed));
        if (!answer) {
            OnConnectionLost();
            co_return;
        }
        std::vector<RankedEntry> entries;
        for (const Json& player : (*answer)["players"].Items())
            if (awaited.erase(player["id"].Text()) > 0) entries.emplace_back(player);
        AddLeague(league, std::move(entries));
    }
    List().Child("Container_Empty")->SetActive(std::ssize(awaited) == followed.Count());
    FinishLoading();
}

void FriendsGUI::AddLeague(const std::string& league, std::vector<RankedEntry> entries) {
    if (league == RankingSeasonMNG::Required().League())
        entries.insert(entries.begin(), RankedEntry::Own());  // before those with as many goals
    if (entries.empty()) return;
    std::ranges::stable_sort(entries, std::greater(), &RankedEntry::goals);
    SceneObject& table = *List().Child("ScrollView/Table");
    const auto& leagues = RankingLeaguesMNG::Required();
    SceneObject* header = Instantiate(m_leagueHeader, &table);
    header->Find<Sprite>("Base")->SetPaint(Theme::GetPaint("blue"));
    header->Find<Sprite>("Icon")->SetSprite(leagues.GetLeagueIcon(league));
    header->Find<Label>("Label")->SetText(leagues.GetleagueName(league));
    int place = 0;
    for (const RankedEntry& entry : entries)
        Instantiate(m_playerRow, &table)->Add<FriendRankingData>()->Show(entry, ++place);
}

void FriendsGUI::FinishLoading() {
    Require<RankingGUI>().SetLoadingStatus(false);
    List().Child("ScrollView")->SetActive(true);
    List().Find<Layout>("ScrollView/Table")->Reposition();
    List().Find<ScrollView>("ScrollView")->ResetPosition();
}

}  // namespace kickvane
