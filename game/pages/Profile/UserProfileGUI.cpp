#include "game/pages/Profile/UserProfileGUI.h"

#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Profile/PersonalizationPanelGUI.h"
#include "game/pages/Profile/UserProfileAppearanceGUI.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/system/Content/TemplateLoading.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/system/Saving/ProfileKeys.h"
#include "game/system/Saving/SeasonKeys.h"
#include "game/widgets/Parts/LockScreen.h"

namespace kickvane {

using engine::SceneObject;
using engine::Settings;

namespace {

ENGINE_COMPONENT(UserProfileGUI);

constexpr const char* Address = "Assets/ArtRes/Prefabs/Menus/UserProfileGUI";

}  // namespace

// --- opening and closing

void UserProfileGUI::ShowUserProfileGUI() {
    static engine::TaskHandle opening;
    if (!opening.IsRunning() && !Instance()) opening = engine::Forget(Open(), "the opening of the profile");
}

engine::Task<> UserProfileGUI::Open() {
    SceneObject* parent = engine::Scenes::Find("/Menu_ROOT/UI Root");
    if (!parent) engine::LogError("[UserProfileGUI] there is no Menu_ROOT/UI Root to lie on");
    const SceneObject* screen = parent ? co_await InstantiateTemplate(Address, parent) : nullptr;
    if (parent && !screen) engine::LogError("[UserProfileGUI] the screen can't be loaded");
    LockScreen::UnlockImmediate();
}

void UserProfileGUI::OnButtonClose() {
    Object().Destroy();
    ReleaseTemplate(Address);
    // He may have changed his colours under the shop's figure.
    if (auto shop = engine::Scenes::FindComponent<PersonalizationPanelGUI>()) shop->ResetAvatar(false);
}

void UserProfileGUI::OnButtonCustomize() {
    MainMenu::Required().CenterOnAppearance();
    ClearNotification();
    OnButtonClose();
}

void UserProfileGUI::ClearNotification() {
    SetShowNotificationIcon(false);
    Child("Button_ShopCustomize/Notification")->SetActive(false);
}

bool UserProfileGUI::ShowNotificationIcon() { return Settings::GetInt(PlayerPrefKeys::NEW_APPEARANCE_UNLOCK()) == 1; }
void UserProfileGUI::SetShowNotificationIcon(bool shown) {
    Settings::SetInt(PlayerPrefKeys::NEW_APPEARANCE_UNLOCK(), shown ? 1 : -1);
}
void UserProfileGUI::NewAppearanceUnlocked() {
    if (Settings::GetInt(PlayerPrefKeys::CUSTOMIZATION_TUTORIAL()) == 1) SetShowNotificationIcon(true);
}

void UserProfileGUI::OnCreated() {
    ProfileCard::OnCreated();
    using engine::Button;
    Find<Button>("Button_Close")->Tapped.Add(this, &UserProfileGUI::OnButtonClose);
    Find<Button>("Button_ShopCustomize")->Tapped.Add(this, &UserProfileGUI::OnButtonCustomize);
    Find<Button>("Tab_UserInfo")->Tapped.Add(this, &UserProfileGUI::OnClickPlayerInfo);
    Find<Button>("Tab_Appearance")->Tapped.Add(this, &UserProfileGUI::OnClickAppearance);
}

void UserProfileGUI::OnStart() {
    PlayerMNG& player = PlayerMNG::Required();
    UserProfileData& profile = player.GetUserProfileData();
    profile.UpdateProfileData();
    RankingSeasonMNG::Required().ShowInProfile();
    FillPlayerInfo(profile);
    Run(ShowLeagueIcon("Player/Icon_League", player.RankingLeague()));
    AddEvents("Player/Goals", profile.Goals, PlayerPrefKeys::CHALLENGE_GOALS(), "K_Profile_GoalsWithEvents");
    AddEvents("Player/Matches", profile.Matches, PlayerPrefKeys::CHALLENGE_MATCHES(), "K_Profile_MatchesWithEvents");
    DataManager& data = DataManager::Required();
    const EquipoBase* nation = data.FindEquipo(player.NacionID());
    FillTrophies(TrophyCabinet::Of(data.SeasonsHistory(), data.PlayerAwards(), nation ? nation->TLA() : ""));
    Child("Button_ShopCustomize/Notification")->SetActive(ShowNotificationIcon());
    OnClickPlayerInfo();
}

// Achievements, boots and statistics leave events out: the caption says that they are in here.
void UserProfileGUI::AddEvents(const char* figure, int career, const std::string& eventsKey, const char* caption) {
    const int inEvents = Settings::GetInt(eventsKey);
    const SceneObject& cell = *Info().Child(figure);
    cell.Find<engine::Label>("Label")->SetNumber(career + inEvents);
    if (inEvents > 0) cell.Find<engine::Label>("Label_Caption")->SetKey(caption);
}

void UserProfileGUI::OnClickPlayerInfo() {
    ShowTab(true);
    ShowOutfit();  // his colours may have changed
}

void UserProfileGUI::OnClickAppearance() {
    if (Child("Data_Appearance")->IsActive()) return;  // he keeps what he is looking at
    ShowTab(false);
    Find<UserProfileAppearanceGUI>("Data_Appearance")->SetStreet();
    ClearNotification();
}

void UserProfileGUI::ShowTab(bool info) {
    const auto show = [](const SceneObject& tab, bool on) { tab.ShowEither("Tab_On", "Tab_Off", on); };
    show(*Child("Tab_UserInfo"), info);
    show(*Child("Tab_Appearance"), !info);
    Child("ScrollView_Player_Info")->SetActive(info);
    ShowEither("Edge", "Data_Appearance", info);
}

void UserProfileGUI::Dress(SceneObject& avatar, bool soccer) { Avatar3DMNG::Required().Initialize(avatar, soccer); }

}  // namespace kickvane
