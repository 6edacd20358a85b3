#include "game/pages/Ranking/RankingGUI.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Ranking/FriendsGUI.h"
#include "game/pages/Ranking/PodiumGUI.h"
#include "game/pages/Ranking/RankingLeaguesMNG.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pages/Ranking/RankingService.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(RankingGUI);

namespace {

constexpr const char* Panel = "Panel_Ranking";

void Show(SceneObject& parent, const std::string& path, bool shown) { parent.Child(path)->SetActive(shown); }

Task<std::optional<Json>> AskForPlayers(const std::string& league) {
    return RankingService::Ask("players",
                               Json().Set("league", league).Set("goals", RankingSeasonMNG::Required().Goals()));
}

std::string WithNumber(const char* key, int number) { return Localized(key, std::to_string(number)); }

std::vector<RankedEntry> EntriesOf(const Json& answer) {
    std::vector<RankedEntry> entries;
    for (const Json& player : answer["players"].Items()) entries.emplace_back(player);
    return entries;
}

// He stands before those with as many goals.
int PlaceAmong(const std::vector<RankedEntry>& rivals, int goals) {
    return 1 + static_cast<int>(std::ranges::count_if(rivals, [&](const auto& rival) { return rival.goals > goals; }));
}

// "Tab_League_01" and so on.
std::string TabOf(int league) { return "Tab_League_0" + std::to_string(league + 1); }
std::string IconOf(int league) { return TabOf(league) + "/Icon_League_0" + std::to_string(league + 1); }

}  // namespace

void RankingGUI::DescribeFields(FieldList& fields) {
    fields("row", m_row);
    fields("zone", m_zone);
}

void RankingGUI::OnCreated() {
    SceneObject& panel = *Child(Panel);
    panel.Find<Button>("Button_Close")->Tapped.Add(this, &RankingGUI::OnClickClose);
    panel.Find<Button>("Tab_Players")->Tapped.Add(this, &RankingGUI::OnClickTabPlayers);
    panel.Find<Button>("Tab_Friend")->Tapped.Add(this, &RankingGUI::OnClickTabFriends);
    panel.Find<Button>("Container_ConnectionLost/Button_Retry")->Tapped.Add(this, [this] {
        Child(Panel)->Child("Data_Friends")->IsActiveSelf() ? OnClickTabFriends() : OnReconnected();
    });
    Users().Find<Button>("Container_User/Button_Info_Ranking_Prizes")->Tapped.Add(this, &RankingGUI::ShowRankingPrizes);
    Users().Find<Button>("Container_CollectPrize/Button_Collect ")->Tapped.Add(this, &RankingGUI::OnClickCollectPrize);
}

void RankingGUI::OnStart() {
    MainMenu::Required().RankingButton().Require<Button>().Tapped.Add(this, &RankingGUI::OnClickRanking);
    MainMenu::Required().OnEnabledCallback.Add(this, &RankingGUI::OnMenuShown);
}

// --- from the home page

void RankingGUI::OnMenuShown() {
    CheckNotification();
    if (!m_season.IsRunning()) m_season = Run(CheckSeason());  // a podium may still wait for its moment
}

void RankingGUI::CheckNotification() {
    MainMenu::Required().SetRankingNotification(RankingSeasonMNG::PendingPrize() > 0);
}

Task<> RankingGUI::CheckSeason() {
    auto& season = RankingSeasonMNG::Required();
    ShowPlaceAtHome();
    co_await season.CheckWeek();
    CheckNotification();
    if (const auto answer = co_await AskForPlayers(season.League()); answer && !(*answer)["banned"].Flag())
        season.SetPlace(PlaceAmong(EntriesOf(*answer), season.Goals()));
    ShowPlaceAtHome();
    co_await PodiumGUI::OpenDialogIfEndSeason();
}

void RankingGUI::ShowPlaceAtHome() const {
    const int place = RankingSeasonMNG::Required().Place();
    MainMenu::Required().RankingButton().Find<Label>("Label_Place")->SetText(place > 0 ? std::to_string(place) : "–");
}

bool RankingGUI::IsOpen() const { return Child(Panel)->IsActive(); }

void RankingGUI::OnClickRanking() {
    if (ChallengeFlagsLockerButtons::IsLockedInterface()) return;
    ChallengeFlagsLockerButtons::LockChallengeButton();
    if (m_fetchingData || m_currentTab == RankingTabs::Players) return;
    Open();
}

void RankingGUI::Open() {
    Child(Panel)->SetActive(true);
    SwitchTab(RankingTabs::Players);
    Tabs().SetActive(false);  // until it is known which leagues there are
    m_selectedLeagueCode.clear();
    ShowPrize();
    ShowRanking();
}

// Whatever is open shows the new week at once.
void RankingGUI::OnFrame() {
    if (!PodiumGUI::ReadyToShow() || !RankingSeasonMNG::Required().FollowCalendar()) return;
    OnMenuShown();
    m_selectedLeagueCode.clear();  // his own may be another one now
    if (!IsOpen()) return;
    if (Child(Panel)->Child("Data_Friends")->IsActiveSelf())
        Require<FriendsGUI>().OnReconnected();
    else
        Open();
}

void RankingGUI::OnClickClose() {
    m_load.Stop();
    m_currentTab = RankingTabs::None;
    auto& friends = Require<FriendsGUI>();
    friends.CleanData();
    friends.Close();
    CleanData();
    SetLoadingStatus(false);
    SetDisconnectionStatus(false);
    SetMaintenanceStatus(false);
    FX::Clear();
    Child(Panel)->SetActive(false);
}

// --- tabs

void RankingGUI::OnClickTabPlayers() {
    if (m_currentTab == RankingTabs::Players || m_fetchingData) return;
    // Without leagues, or before he has seen one, it all begins anew.
    if (!Tabs().IsActiveSelf()) return OnReconnected();
    SwitchTab(RankingTabs::Players);
    ShowRanking();
}

void RankingGUI::OnClickTabFriends() {
    if (m_currentTab == RankingTabs::Friends || m_fetchingData) return;
    m_currentTab = RankingTabs::Friends;
    SwitchTab(RankingTabs::Friends);
    Require<FriendsGUI>().OnReconnected();
}

void RankingGUI::SwitchTab(RankingTabs tab) {
    const bool friends = tab == RankingTabs::Friends;
    SceneObject& panel = *Child(Panel);
    Show(panel, "Data_Players", !friends);
    Show(panel, "Tab_Players/Tab_On_Players", !friends);
    Show(panel, "Tab_Players/Tab_Off_Players", friends);
    Show(panel, "Tab_Friend/Tab_On_Friends", friends);
    Show(panel, "Tab_Friend/Tab_Off_Friends", !friends);
    Show(panel, "Data_Friends", friends);
}

// Leagues beyond the last tab can't be chosen.
void RankingGUI::FillLeagueTabs() {
    const std::vector<LeagueInfo> leagues = RankingLeaguesMNG::Required().GetLeaguesArray();
    Tabs().SetActive(true);
    for (int place = 0; place < Tabs().ChildCount(); ++place) {
        SceneObject& tab = *Tabs().Child(TabOf(place));
        tab.SetActive(place < std::ssize(leagues));
        if (!tab.IsActiveSelf()) continue;
        const LeagueInfo& league = leagues[static_cast<std::size_t>(place)];
        auto& button = tab.Require<Button>();
        button.Tapped.Clear();
        button.Tapped.Add(this, [this, code = league.LeagueCode] { SetLeagueSelected(code); });
        for (const char* state : {"_On", "_Off"})
            Tabs().Find<Sprite>(IconOf(place) + state + "/Icon_League")->SetSprite(league.LeagueIcon);
    }
}

void RankingGUI::SetLeagueSelected(const std::string& code) {
    if (m_fetchingData) return;
    m_selectedLeagueCode = code;
    ShowSelectedLeague();
    ShowRanking();
}

void RankingGUI::ShowSelectedLeague() {
    const int place = RankingLeaguesMNG::Required().GetLeagueIndex(m_selectedLeagueCode);
    UpdateLeagueTabs(place);
    UpdateLeagueHeader(place);
}

void RankingGUI::UpdateLeagueTabs(int selected) {
    for (int league = 0; league < Tabs().ChildCount(); ++league)
        Show(Tabs(), IconOf(league) + "_On", league == selected);
}

void RankingGUI::UpdateLeagueHeader(int selected) {
    const std::vector<LeagueInfo> leagues = RankingLeaguesMNG::Required().GetLeaguesArray();
    if (selected < 0 || selected >= static_cast<int>(leagues.size())) return;
    const LeagueInfo& league = leagues[static_cast<std::size_t>(selected)];
    Users().Find<Label>("Container_User/Label_League")->SetText(league.LeagueName);
    ShowPrizes(league);
    if (selected >= Tabs().ChildCount()) return;
    SceneObject& range = *Tabs().Child(IconOf(selected) + "_On/Container_Range");
    const auto mark = [&](const char* sign, const char* label, const std::string& neighbour, int goals) {
        Show(range, sign, !neighbour.empty());
        Show(range, label, !neighbour.empty());
        range.Find<Label>(label)->SetNumber(goals);
    };
    mark("Label_<", "Label_Goals_Down", league.PreviousLeague, league.PreviousGoals);
    mark("Label_>", "Label_Goals_Up", league.NextLeague, league.NextGoals);
}

void RankingGUI::ShowPrizes(const LeagueInfo& league) {
    SceneObject& prizes = *Users().Child("Container_User/Panel_Info_Ranking_Prizes/Container_Data_Prizes");
    int before = 0;
    for (std::size_t i = 0; i < league.PrizeList.size() && i < league.PrizeRanges.size(); ++i) {
        SceneObject* row = prizes.ChildOptional("Container_Prize_0" + std::to_string(i + 1));
        if (!row) break;
        const int last = league.PrizeRanges[i];
        row->Find<Label>("Label_Prize")->SetNumber(league.PrizeList[i]);
        row->Find<Label>("Label_Place")
            ->SetText(last == before + 1 ? std::to_string(last) : format("{} – {}", before + 1, last));
        before = last;
    }
}

// --- the list

void RankingGUI::ShowRanking() {
    m_currentTab = RankingTabs::Players;
    CleanData();
    SetDisconnectionStatus(false);
    SetLoadingStatus(true);
    m_load.Stop();
    m_load = Run(LoadRanking());
}

// The leagues' marks belong to their list: both move with every goal.
Task<> RankingGUI::LoadRanking() {
    auto& season = RankingSeasonMNG::Required();
    auto& leagues = RankingLeaguesMNG::Required();
    co_await season.CheckWeek();
    ShowPrize();
    co_await leagues.GetLeagues();
    if (m_selectedLeagueCode.empty()) m_selectedLeagueCode = season.League();
    const std::string league = m_selectedLeagueCode;
    const auto answer = co_await AskForPlayers(league);
    SetLoadingStatus(false);
    if (leagues.Initialized()) {
        FillLeagueTabs();
        ShowSelectedLeague();
    }
    const LeagueInfo* info = leagues.GetLeagueInfo(league);
    if (!answer || !info) {
        OnConnectionLost();
        co_return;
    }
    ShowGlobalRankings(!(*answer)["closed"].Flag());
    SetBannedStatus((*answer)["banned"].Flag());
    if (!(*answer)["closed"].Flag() && !(*answer)["banned"].Flag()) FillRows(*info, *answer);
}

void RankingGUI::FillRows(const LeagueInfo& league, const Json& answer) {
    const bool isOwn = league.LeagueCode == RankingSeasonMNG::Required().League();
    std::vector<RankedEntry> entries = EntriesOf(answer);
    RankedEntry own = RankedEntry::Own();
    const int ownPlace = PlaceAmong(entries, own.goals);
    if (isOwn) {
        RankingSeasonMNG::Required().SetPlace(ownPlace);
        own.climbed = RankingSeasonMNG::Required().TakeClimb();
        entries.insert(entries.begin() + (ownPlace - 1), own);
    }
    const int count = static_cast<int>(entries.size());
    // By the marks of the league, so that equals share a zone.
    const auto isUp = [&](const RankedEntry& entry) { return entry.goals > league.NextGoals; };
    const auto isDown = [&](const RankedEntry& entry) { return entry.goals < league.PreviousGoals; };
    const int up = league.NextLeague.empty() ? 0 : static_cast<int>(std::ranges::count_if(entries, isUp));
    const int down = league.PreviousLeague.empty() ? 0 : static_cast<int>(std::ranges::count_if(entries, isDown));
    for (int place = 1; place <= count; ++place) {
        if (place == 1 && up > 0) AddZone("K_Ranking_ZoneUp", "green", "1f4c8");
        if (place == up + 1) AddZone("K_Ranking_ZoneStay", "blue", "1f6e1-fe0f");
        if (place == count - down + 1) AddZone("K_Ranking_ZoneDown", "red", "26a0-fe0f");
        const RankedEntry& entry = entries[static_cast<std::size_t>(place - 1)];
        const char* zone = place <= up ? "green" : place > count - down ? "red" : "blue";
        SceneObject* row = AddRow("ScrollView/Table", entry, place, zone);
        if (entry.id != RankingSeasonMNG::OwnId) continue;
        m_ownEntry = row;
        auto& toOwnRow = AddRow("Container_Own", entry, place, zone)->Find<Button>("Base")->Tapped;
        toOwnRow.Clear();
        toOwnRow.Add(this, &RankingGUI::CentreOnOwnRow);
    }
    List().Find<Layout>("ScrollView/Table")->Reposition();
    List().Find<ScrollView>("ScrollView")->ResetPosition();
    Show(Users(), "Container_User/Container_Way", isOwn);
    Show(Users(), "Container_User/Container_Marks", !isOwn);
    if (!isOwn) return ShowMarks(league);
    ShowWay(own.goals, league);
    After(0.4F, &RankingGUI::CentreOnOwnRow);
    ShowPlaceAtHome();
}

void RankingGUI::AddZone(const char* key, const char* paint, const char* icon) {
    SceneObject* zone = Instantiate(m_zone, List().Child("ScrollView/Table"));
    zone->Find<Sprite>("Base")->SetPaint(Theme::GetPaint(paint));
    zone->Find<Sprite>("Icon")->SetSprite(icon);
    zone->Find<Label>("Label")->SetKey(key);
}

SceneObject* RankingGUI::AddRow(const char* list, const RankedEntry& player, int place, const char* zone) {
    SceneObject* row = Instantiate(m_row, List().Child(list));
    row->Add<PlayerRankingData>()->Show(player, place);
    row->Find<Sprite>("Base/Zone")->SetPaint(Theme::GetPaint(zone));
    return row;
}

// How far it is to the next league, or to safety.
void RankingGUI::ShowWay(int goals, const LeagueInfo& league) {
    const auto& leagues = RankingLeaguesMNG::Required();
    const bool isLast = !league.PreviousLeague.empty() && goals < league.PreviousGoals;
    const int wanted = isLast ? league.PreviousGoals : league.NextGoals + 1;
    const bool isThere = !isLast && (league.NextLeague.empty() || goals >= wanted);
    SceneObject& user = *Users().Child("Container_User/Container_Way");
    user.Find<Label>("Label_Goal")
        ->SetText(isThere  ? Localized(league.NextLeague.empty() ? "K_Ranking_OnTop" : "K_Ranking_GoingUp")
                  : isLast ? WithNumber("K_Ranking_ToSafety", wanted - goals)
                           : WithNumber("K_Ranking_ToPromotion", wanted - goals));
    const float percent = isThere ? 100.0F : 100.0F * static_cast<float>(goals) / static_cast<float>(wanted);
    user.Find<ProgressBarLerper>("Bar")->Play(0, std::clamp(percent, 0.0F, 100.0F), 0.5F);
    user.Find<Label>("Bar/Label")->SetText(isThere ? std::to_string(goals) : format("{}/{}", goals, wanted));
    user.Find<Sprite>("Icon_Next")
        ->SetSprite(leagues.GetLeagueIcon(isLast || league.NextLeague.empty() ? league.LeagueCode : league.NextLeague));
}

// What it takes in a league that isn't his.
void RankingGUI::ShowMarks(const LeagueInfo& league) {
    SceneObject& marks = *Users().Child("Container_User/Container_Marks");
    Show(marks, "Up", !league.NextLeague.empty());
    Show(marks, "Down", !league.PreviousLeague.empty());
    marks.Find<Label>("Up/Label")->SetText(WithNumber("K_Ranking_UpFrom", league.NextGoals + 1));
    marks.Find<Label>("Down/Label")->SetText(WithNumber("K_Ranking_SafeFrom", league.PreviousGoals));
}

void RankingGUI::CentreOnOwnRow() {
    if (!m_ownEntry) return;
    auto* list = List().Find<ScrollView>("ScrollView");
    list->SpringTo(list->Inside(list->Object().LocalPosition().XY() - list->WayFromMiddle(*m_ownEntry)));
}

void RankingGUI::CleanData() {
    for (const char* rows : {"ScrollView/Table", "Container_Own"}) List().Child(rows)->DestroyChildren();
    for (const char* ofTheList : {"Container_User/Container_Way", "Container_User/Container_Marks"})
        Show(Users(), ofTheList, false);
}

// --- in place of the list

void RankingGUI::SetLoadingStatus(bool loading) {
    m_fetchingData = loading;
    Show(*Child(Panel), "Container_Loading_Small", loading);
    if (loading) SetMaintenanceStatus(false);
}

// He can try again when the connection was lost, but not against a ban.
void RankingGUI::ShowConnectionLost(const char* text, const char* picture, bool canRetry) {
    SceneObject& notice = *Child(Panel)->Child("Container_ConnectionLost");
    notice.SetActive(true);
    notice.Find<Label>("Label")->SetKey(text);
    notice.Find<Sprite>("Icon")->SetSprite(picture);
    Show(notice, "Button_Retry", canRetry);
    m_currentTab = RankingTabs::None;
}

void RankingGUI::SetDisconnectionStatus(bool disconnected) {
    if (!disconnected) return Show(*Child(Panel), "Container_ConnectionLost", false);
    ShowConnectionLost("K_Disconnected", "1f4f6", true);
    SetMaintenanceStatus(false);
}

void RankingGUI::SetMaintenanceStatus(bool maintained) {
    if (maintained) SetLoadingStatus(false);
    Show(*Child(Panel), "Container_Maintenance", maintained);
}

void RankingGUI::SetBannedStatus(bool banned) {
    if (!banned) return Show(*Child(Panel), "Container_ConnectionLost", false);
    ShowConnectionLost("K_Banned", "1f6ab", false);
}

void RankingGUI::ShowGlobalRankings(bool enabledLeaderBoards) { SetMaintenanceStatus(!enabledLeaderBoards); }

void RankingGUI::OnConnectionLost() {
    CleanData();
    SetLoadingStatus(false);
    SetDisconnectionStatus(true);
}

void RankingGUI::OnReconnected() {
    SetDisconnectionStatus(false);
    OnClickRanking();
}

// --- prizes

void RankingGUI::ShowRankingPrizes() {
    SceneObject& prizes = *Users().Child("Container_User/Panel_Info_Ranking_Prizes");
    if (prizes.IsActive()) return;
    prizes.SetActive(true);
    Run(HidePrizesOnTap());
}

Task<> RankingGUI::HidePrizesOnTap() {
    co_await WaitForTap();
    Users().Child("Container_User/Panel_Info_Ranking_Prizes")->SetActive(false);
}

void RankingGUI::ShowPrize() {
    RankingSeasonMNG::PendingPrize() > 0 ? ActivarPremioDeRanking() : DesactivarPremioDeRanking();
}

void RankingGUI::ActivarPremioDeRanking() {
    Show(Users(), "Container_CollectPrize", true);
    Show(Users(), "Container_User", false);
    Users().Find<Label>("Container_CollectPrize/Label_Prize")->SetNumber(RankingSeasonMNG::PendingPrize());
}

void RankingGUI::DesactivarPremioDeRanking() {
    Show(Users(), "Container_CollectPrize", false);
    Show(Users(), "Container_User", true);
}

void RankingGUI::OnClickCollectPrize() {
    const int prize = RankingSeasonMNG::PendingPrize();
    if (prize <= 0) return;
    RankingSeasonMNG::PayPrize();
    FX::Gems(Users().Child("Container_CollectPrize/Icon")->Position(), FX::CornerGemsPosition(), prize);
    DesactivarPremioDeRanking();
    CheckNotification();
}

}  // namespace kickvane
