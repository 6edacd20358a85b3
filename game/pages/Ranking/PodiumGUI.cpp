#include "game/pages/Ranking/PodiumGUI.h"

#include <algorithm>
#include <ranges>

#include "engine/core/Text.h"
#include "engine/figures/Animator.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Ranking/RankingGUI.h"
#include "game/pages/Ranking/RankingLeaguesMNG.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pages/Ranking/RankingService.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/system/Basics/Director.h"
#include "game/system/Content/TemplateLoading.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(PodiumGUI);

namespace {

constexpr const char* PodiumTemplate = "Assets/ArtRes/Prefabs/Ranking/PopupPodiumFinalSeason";

// "Container_Player3D_01" and so on.
std::string Of(const char* name, int place) { return name + std::string("_0") + std::to_string(place + 1); }

// The highest league that has anybody, with its code.
std::pair<std::string, std::vector<std::string>> BestLeague(const Json& tops) {
    for (const std::string& league : std::views::reverse(RankingLeaguesMNG::Required().GetLeagueCodes())) {
        auto entries = Split(tops[league].Text(), ';');
        if (!entries.empty() && !entries[0].empty() && entries[0] != "null") return {league, std::move(entries)};
    }
    return {};
}

}  // namespace

bool PodiumGUI::ReadyToShow() {
    return Director::Required().IsMenu() && MainMenu::Required().Child("Panel_MainNav/Container_HUD")->IsActive();
}

// --- opening and closing

Task<> PodiumGUI::OpenDialogIfEndSeason() {
    const std::string change = RankingSeasonMNG::SeasonChange();
    if (!change.empty() && !Instance()) co_await OnSeasonChangesGet(change);
}

Task<> PodiumGUI::OnSeasonChangesGet(std::string document) {
    if (ReadyToShow()) co_await ShowPodiumGUI(Json::Parse(document).value_or(Json()));
}

// The service may take long or never answer, so he plays on meanwhile.
Task<> PodiumGUI::ShowPodiumGUI(Json change) {
    if (GuideProgress::Required().PlayingTutorial()) co_return;
    auto& leagues = RankingLeaguesMNG::Required();
    if (!leagues.Initialized()) co_await leagues.GetLeagues();
    const auto tops = co_await RankingService::Ask("tops", Json()
                                                               .Set("week", change["Week"].Int())
                                                               .Set("league", change["LastSeasonLeague"].Text())
                                                               .Set("goals", change["LastSeasonGoals"].Int())
                                                               .Set("name", PlayerMNG::Required().getName())
                                                               .Set("id", RankingSeasonMNG::OwnId));
    if (!leagues.Initialized() || !tops) co_return;  // the week is told another time
    const auto profiles = std::make_shared<Profiles>(co_await GetClothesPlayersInPodiumFromBackend(*tops));
    MenuNews::Tell(MenuNews::Kind::Podium, [=] { RankingGUI::Required().Run(Open(change, *tops, profiles)); });
}

Task<> PodiumGUI::Open(Json change, Json tops, std::shared_ptr<Profiles> profiles) {
    constexpr float LongestWaitSeconds = 5;
    if (RankingSeasonMNG::SeasonChange().empty()) co_return;  // he has seen it meanwhile
    LoadingScreen::ShowLS(LongestWaitSeconds);
    SceneObject* popup = co_await InstantiateTemplate(PodiumTemplate, Scenes::Find("/Menu_ROOT/UI Root"));
    if (popup) {
        RankingSeasonMNG::ForgetSeasonChange();
        auto& podium = popup->Require<PodiumGUI>();
        podium.SetSeasonChangeData(std::move(change));
        podium.FillPodiumData(tops);
        for (int place = 0; place < NUM_PLAYERS_IN_PODIUM; ++place)
            if (auto& profile = (*profiles)[static_cast<std::size_t>(place)])
                PlayerInPodiumDecorator(podium, place).PutClothesPlayerInPodium(std::move(profile));
        podium.FinishLoading();
    }
    LoadingScreen::HideLS();
}

// Those who can't be reached are missing on the podium; their names are not.
Task<PodiumGUI::Profiles> PodiumGUI::GetClothesPlayersInPodiumFromBackend(Json tops) {
    Profiles profiles;
    const std::vector<std::string> entries = BestLeague(tops).second;
    for (std::size_t place = 0; place < std::min(profiles.size(), entries.size()); ++place)
        if (!GetRealNameIDTopPlayer(entries[place]).empty())
            profiles[place] = co_await RankedProfile::Find(GetIDBackendTopPlayer(entries[place]));
    co_return profiles;
}

void PodiumGUI::FinishLoading() {
    const bool stands = std::ranges::any_of(m_places, [](const Place& at) { return at.id == RankingSeasonMNG::OwnId; });
    if (stands || m_goesUp)
        SoundMNG::Required().SoundWinGame();
    else
        SoundMNG::Required().SoundSfxPopUp();
}

void PodiumGUI::OnCreated() {
    for (int place = 0; place < NUM_PLAYERS_IN_PODIUM; ++place)
        Season().Find<Button>(Of("Base_Podium", place) + "/Table/Button_Like")->Tapped.Add(this, [this, place] {
            OnClickLike(place);
        });
    Season().Find<Button>("Container_Accept/Button_Accept")->Tapped.Add(this, &PodiumGUI::ClosePopUp);
    Season()
        .Find<Button>("Container_User_CollectPrize/Button_Collect")
        ->Tapped.Add(this, &PodiumGUI::OnClickCollectPrize);
}

void PodiumGUI::ClosePopUp() {
    Object().Destroy();
    ReleaseTemplate(PodiumTemplate);
    RankingGUI::Required().CheckNotification();
}

// --- the best three

std::string PodiumGUI::GetRealNameIDTopPlayer(const std::string& entry) {
    return Split(entry.substr(0, entry.rfind(',')), ',')[0];
}
std::string PodiumGUI::GetTopPlayerGoals(const std::string& entry) {
    const auto fields = Split(entry, ',');
    return fields.size() > 1 ? fields[1] : "";
}
std::string PodiumGUI::GetIDBackendTopPlayer(const std::string& entry) { return Split(entry, ',').back(); }

void PodiumGUI::FillPodiumData(const Json& tops) {
    m_places = {};
    if (const auto [league, entries] = BestLeague(tops); !entries.empty()) SetPodiumPlayers(league, entries);
    FillPlayerSeasonResults();
    FillPlayerPrize();
}

void PodiumGUI::SetPodiumPlayers(const std::string& league, const std::vector<std::string>& entries) {
    const auto& leagues = RankingLeaguesMNG::Required();
    const std::vector<int> prizes = leagues.GetLeaguePrizes(league);
    Season().Find<Sprite>("Container_League_Top/Icon_League")->SetSprite(leagues.GetLeagueIcon(league));
    Season().Find<Label>("Container_League_Top/Label_League")->SetText(leagues.GetleagueName(league));
    for (std::size_t k = 0; k < m_places.size(); ++k) {
        const SceneObject& base = *Season().Child(Of("Base_Podium", static_cast<int>(k)));
        if (k >= entries.size() || entries[k].empty()) continue;
        Place& place = m_places[k];
        place.name = GetRealNameIDTopPlayer(entries[k]);
        place.goals = GetTopPlayerGoals(entries[k]);
        place.id = GetIDBackendTopPlayer(entries[k]);
        place.prize = k < prizes.size() ? prizes[k] : 0;
        base.Find<Label>("Label_Name")->SetText(Split(place.name, '#')[0]);
        base.Find<Label>("Table/" + Of("Container_Goals", static_cast<int>(k)) + "/Label_NumGoals")
            ->SetText(place.goals);
        base.Find<Label>("Container_Podium_Data/Label_Prize")->SetNumber(place.prize);
    }
}

void PodiumGUI::PlayerInPodiumDecorator::PutClothesPlayerInPodium(RankedProfile::Ptr profile) {
    constexpr const char* Joy[] = {"Copa", "AnimAnimar", "AnimSaltos"};
    Place& winner = m_podium.m_places[static_cast<std::size_t>(m_order)];
    winner.profile = std::move(profile);
    SceneObject& stage = *m_podium.Season().Child(Of("Container_Player3D", m_order) + "/Player3D_Position");
    SceneObject& figure = *Instantiate(Avatar3DMNG::PlayerModel, &stage);
    Avatar3DMNG::Required().UpdateAvatarAppearance(figure, winner.profile.get());
    auto& animator = figure.Require<Animator>();
    animator.SetPlan("Assets/ArtRes/Animators/Menu_Photo");
    animator.Play(Joy[m_order]);
    m_podium.CheckDisableLikeButton(m_order);
}

void PodiumGUI::CheckDisableLikeButton(int place) {
    const Place& winner = m_places[static_cast<std::size_t>(place)];
    const bool canLike = winner.profile && winner.id != RankingSeasonMNG::OwnId && ProfileLikes::CanLike(winner.id);
    Season().Child(Of("Base_Podium", place) + "/Table/Button_Like")->SetActive(canLike);
}

void PodiumGUI::OnClickLike(int place) {
    ProfileLikes::Like(*m_places[static_cast<std::size_t>(place)].profile);
    for (int each = 0; each < NUM_PLAYERS_IN_PODIUM; ++each) CheckDisableLikeButton(each);
}

// --- his own week

void PodiumGUI::FillPlayerSeasonResults() {
    const auto& leagues = RankingLeaguesMNG::Required();
    const std::string &last = m_change["LastSeasonLeague"].Text(), &next = m_change["NextSeasonLeague"].Text();
    const LeagueInfo* played = leagues.GetLeagueInfo(last);
    SceneObject& box = *Season().Child("Container_User_League");
    box.Find<Label>("Label_Name")->SetText(PlayerMNG::Required().getName());
    box.Find<Label>("Label_NumGoals")->SetNumber(m_change["LastSeasonGoals"].Int());
    box.Find<Label>("Label_Position")->SetNumber(m_change["Position"].Int());
    box.Find<Label>("Label_League")->SetText(leagues.GetleagueName(next));
    box.Find<Sprite>("Container_League_Current/Icon_League")->SetSprite(leagues.GetLeagueIcon(next));
    const bool up = m_goesUp = played && !next.empty() && next == played->NextLeague;
    const bool down = !up && played && !next.empty() && next == played->PreviousLeague;
    box.Child("Container_League_Next_Effect")->SetActive(up);
    box.Find<Label>("Label_LeagueInfo")->SetKey(up ? "K_IncreaseLeague" : down ? "K_DecreaseLeague" : "K_KeepLeague");
    box.Find<Sprite>("Base_LeagueInfo")->SetPaint(Theme::GetPaint(up ? "green" : down ? "red" : "blue"));
}

int PodiumGUI::GetPlayerPositionReward(int position) const {
    const LeagueInfo* played = RankingLeaguesMNG::Required().GetLeagueInfo(m_change["LastSeasonLeague"].Text());
    return played ? played->PrizeOf(position) : 0;
}

void PodiumGUI::FillPlayerPrize() {
    const int prize = RankingSeasonMNG::PendingPrize();
    Season().ShowEither("Container_User_CollectPrize", "Container_Accept", prize > 0);
    Season().Find<Label>("Container_User_CollectPrize/Label_Prize")->SetNumber(prize);
}

void PodiumGUI::OnClickCollectPrize() {
    constexpr float FlightSeconds = 1.5F;
    if (std::exchange(m_isClosing, true)) return;
    const int prize = RankingSeasonMNG::PendingPrize();
    RankingSeasonMNG::PayPrize();
    SceneObject& box = *Season().Child("Container_User_CollectPrize");
    box.Find<Button>("Button_Collect")->SetInteractive(false);
    FX::Gems(box.Child("Icon")->Position(), FX::CornerGemsPosition(), prize);
    After(FlightSeconds, &PodiumGUI::ClosePopUp);
}

}  // namespace kickvane
