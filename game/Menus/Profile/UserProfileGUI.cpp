/*
 * Opens the profile screen, fills it once from the career, shop and settings managers, and answers
 * its taps. ShowUserProfileGUI starts Open, which lays the template under the UI root; OnCreated
 * then wires the buttons and the trophy carousel, and OnStart writes the figures and trophies and
 * picks the first tab. Texts go through paths below Info(), so renaming an object in the template
 * breaks the line that names it. The trophy methods share m_trophies, whose order must stay that
 * of the carousel's items.
 */
#include "game/Menus/Profile/UserProfileGUI.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Avatar/UserProfileAppearanceGUI.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/ProgressionMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Career/UserProfileData.h"
#include "game/CompetitionSystem/Liga.h"
#include "game/Framework/TemplateLoading.h"
#include "game/Menus/ContainerHUDGUI.h"
#include "game/Menus/LockScreen.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Menus/TeamShirt.h"
#include "game/Menus/Updaters/BaseLerper.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Shop/ComprableItemWearable.h"
#include "game/Shop/ItemsMNG.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/World/DataManager.h"

namespace kickvane {

using engine::Localized;
using engine::SceneObject;
using engine::Settings;
using engine::Sprite;

namespace {

ENGINE_COMPONENT(UserProfileGUI);

constexpr const char* Address = "Assets/ArtRes/Prefabs/Menus/UserProfileGUI";
constexpr float GaugeSeconds = 1.5F;
constexpr int WinHeight = 72, TrophyRoom = 420;  // page units; the room that the trophies take without their wins

// Covers the time in which Open waits for the template and Instance() has nothing to return yet,
// so a second tap can't start a second screen.
bool g_isOpening = false;

// From nothing to its value.
void PlayGauge(const SceneObject& gauge, int percent) {
    // The circle and the number run over the same range and the same seconds, which keeps them in
    // step.
    const auto value = static_cast<float>(percent);
    gauge.Child("Circle")->GetOrAdd<CircleProgressBarLerper>()->Play(0, value, GaugeSeconds);
    auto* number = gauge.Find<LabelLerper>("Label_Num");
    number->SetFormat("0");
    number->SetSuffix("%");
    number->Play(0, value, GaugeSeconds);
}

void HideHudNotification() {
    if (auto* display = engine::Scenes::FindComponent<ContainerHUDGUI>()) display->HideNotification();
}

}  // namespace

// --- opening and closing

void UserProfileGUI::ShowUserProfileGUI() {
    if (g_isOpening || Instance()) return;
    g_isOpening = true;
    engine::Forget(Open(), "the opening of the profile");
}

// Runs as a coroutine: it leaves off at co_await until the template is there. A missing parent
// skips the loading, and the second message is kept for a load that failed, so one failure logs
// one line.
engine::Task<> UserProfileGUI::Open() {
    SceneObject* parent = engine::Scenes::Find("/Menu_ROOT/UI Root");
    if (!parent) engine::LogError("[UserProfileGUI] there is no Menu_ROOT/UI Root to lie on");
    const SceneObject* screen = parent ? co_await InstantiateTemplate(Address, parent) : nullptr;
    if (parent && !screen) engine::LogError("[UserProfileGUI] the screen can't be loaded");
    // Reached with a screen or without one: if the flag stayed set after a failure, the profile
    // could not be opened again.
    g_isOpening = false;
    LockScreen::UnlockImmediate();
}

// The release is the counterpart of the InstantiateTemplate in Open, under the same address, and
// follows the end of the object made from it.
void UserProfileGUI::OnButtonClose() {
    Object().Destroy();
    ReleaseTemplate(Address);
}

// Closing comes last because it destroys the object this method runs on. The badge is cleared even
// if there is no navigation to move.
void UserProfileGUI::OnButtonCustomize() {
    if (auto* navigation = MainNavigationGUI::Instance()) navigation->CenterOnAppearance();
    SetShowNotificationIcon(false);
    HideHudNotification();
    OnButtonClose();
}

// Only a stored 1 shows the icon; SetShowNotificationIcon writes -1 for off, which reads as hidden
// here.
bool UserProfileGUI::ShowNotificationIcon() { return Settings::GetInt(PlayerPrefKeys::NEW_APPEARANCE_UNLOCK()) == 1; }
void UserProfileGUI::SetShowNotificationIcon(bool shown) {
    Settings::SetInt(PlayerPrefKeys::NEW_APPEARANCE_UNLOCK(), shown ? 1 : -1);
}
// Until the customization tutorial setting is 1, an unlock leaves the stored flag as it was, and
// nothing here makes up for it later.
void UserProfileGUI::NewAppearanceUnlocked() {
    if (Settings::GetInt(PlayerPrefKeys::CUSTOMIZATION_TUTORIAL()) == 1) SetShowNotificationIcon(true);
}

void UserProfileGUI::DescribeFields(engine::FieldList& fields) {
    fields("trophyTemplate", m_trophyTemplate);
    fields("winTemplate", m_winTemplate);
}

void UserProfileGUI::OnCreated() {
    using engine::Button;
    Find<Button>("Button_Close")->Tapped.Add(this, &UserProfileGUI::OnButtonClose);
    Find<Button>("Button_ShopCustomize")->Tapped.Add(this, &UserProfileGUI::OnButtonCustomize);
    Find<Button>("Tab_UserInfo")->Tapped.Add(this, [this] { SwitchTab(true); });
    Find<Button>("Tab_Appearance")->Tapped.Add(this, [this] { SwitchTab(false); });
    const SceneObject& info = Info();
    info.Find<Button>("Player/Toggle_SoccerStreet")->Tapped.Add(this, &UserProfileGUI::OnClickToggleSoccerStreet);
    info.Find<Button>("Trophies/Button_Prev_Num")->Tapped.Add(this, &UserProfileGUI::OnPrevTrophyButtonClick);
    info.Find<Button>("Trophies/Button_Next_Num")->Tapped.Add(this, &UserProfileGUI::OnNextTrophyButtonClick);
    // Kept as a member because filling, turning and centring all work on it. The listener is added
    // here, before OnStart puts in the first items and asks for a centring.
    m_carousel = info.Find<engine::CentreOnChild>("Trophies/ScrollView_Award_Item/Grid_Awards");
    m_carousel->Centring.Add(this, &UserProfileGUI::OnTrophyCentered);
}

// Shows the badge as it was stored when the screen opened. The closing SwitchTab also places the
// avatar, through ShowOutfit.
void UserProfileGUI::OnStart() {
    FillPlayerInfo();
    FillTrophies();
    Child("Button_ShopCustomize/Notification")->SetActive(ShowNotificationIcon());
    SwitchTab(true);
}

// Sets both tabs and both pages from the one flag, so one page is on and the other off whatever
// was shown before. It can be called again for the tab that is already open.
void UserProfileGUI::SwitchTab(bool info) {
    const auto show = [](const SceneObject& tab, bool on) {
        tab.Child("Tab_On")->SetActive(on);
        tab.Child("Tab_Off")->SetActive(!on);
    };
    show(*Child("Tab_UserInfo"), info);
    show(*Child("Tab_Appearance"), !info);
    Child("ScrollView_Player_Info")->SetActive(info);
    auto* appearance = Find<UserProfileAppearanceGUI>("Data_Appearance");
    // The page is switched on before SetStreet is called on its component below.
    appearance->Object().SetActive(!info);
    if (info)
        ShowOutfit();  // his colours may have changed
    else
        appearance->SetStreet();
}

// --- the player

void UserProfileGUI::SetText(const char* path, const std::string& text) {
    Info().Find<engine::Label>(path)->SetText(text);
}

void UserProfileGUI::FillPlayerInfo() {
    PlayerMNG& player = *PlayerMNG::Instance();
    SetNumber("Player/Level/Label_Level", player.Level());
    SetText("Player/Label_Name_User", player.getName());
    FillClub();
    // For an unknown nation the icon and the label keep what the template gave them.
    if (const EquipoBase* nation = DataManager::Instance()->FindEquipo(player.NacionID())) {
        Info().Find<Sprite>("Player/Nation/Icon")->SetSprite(std::to_string(nation->ID()));
        SetText("Player/Nation/Label", Localized(nation->TLA()));
    }
    const Statistics &club = DataManager::Instance()->ClubCareerStats(),
                     &nation = DataManager::Instance()->NationCareerStats();
    SetNumber("Player/Value/Label", ProgressionMNG::Instance()->CalculatePlayerValue());
    // Goals have a third source, the challenges, which the matches below lack: 3 in challenges, 40
    // for the club and 5 for the nation show 48.
    SetNumber("Player/Goals/Label", Settings::GetInt(PlayerPrefKeys::CHALLENGE_GOALS()) + club.Goals + nation.Goals);
    SetNumber("Player/Matches/Label", club.Matches + nation.Matches);
    FillSummaryPercentages();
    FillSkills();
    ShowBoots();

    const UserProfileData& profile = player.GetUserProfileData();
    SetNumber("Ranking/Likes/Label", profile.Likes);
    SetNumber("Ranking/Views/Label", profile.ProfileViews);
    // A best position of 0 means that he has none yet, so dashes stand in its place.
    SetText("Ranking/Position/Label", profile.BestPosition == 0 ? "---" : std::to_string(profile.BestPosition));
    SetNumber("Ranking/Goals/Label", profile.BestGoals);
}

// Each part depends on the one before: without a club the shirt, the name and the league line stay
// as they are, and a club without a league has its league line hidden.
void UserProfileGUI::FillClub() {
    const EquipoBase* club = DataManager::Instance()->FindEquipo(PlayerMNG::Instance()->EquipoID());
    if (!club) return;
    Info().Find<TeamShirt>("Player/Club/Shirt")->Show(*club);
    SetText("Player/Club/Label", club->ShownName());
    const Liga* league = club->GetLeague();
    Info().Child("Player/League")->SetActive(league != nullptr);
    if (!league) return;
    // The league's own nation, which need not be the player's. If it isn't found, the text after
    // the slash stays empty.
    const EquipoBase* nation = DataManager::Instance()->FindEquipo(league->NacionID());
    // The phase number is part of the text key, so a phase of 2 looks up "K_2".
    SetText("Player/League/Label",
            Localized("K_" + std::to_string(league->PhaseInfo())) + " / " + (nation ? Localized(nation->TLA()) : ""));
}

// The three managers' results go to the gauges as they are, so each has to be a whole number of
// percent already.
void UserProfileGUI::FillSummaryPercentages() {
    const SceneObject& gauges = *Info().Child("Summary");
    PlayGauge(*gauges.Child("Training"), HabilidadesMNG::Instance()->promedio());
    PlayGauge(*gauges.Child("Social"), RelacionesMNG::Instance()->GetPromedioRelaciones());
    PlayGauge(*gauges.Child("LifeStyle"), LujoMNG::Instance()->getSumaLujoComprados());
}

void UserProfileGUI::FillSkills() {
    const HabilidadesMNG& skills = *HabilidadesMNG::Instance();
    const std::pair<const char*, float> values[] = {{"Summary/Power/Label", skills.GetPower()},
                                                    {"Summary/Technique/Label", skills.GetTechnique()},
                                                    {"Summary/FreeKicks/Label", skills.GetFreekicks()},
                                                    {"Summary/Vision/Label", skills.GetVision()}};
    // The page shows twice the stored skill: 30 appears as 60.
    for (const auto& [path, value] : values) SetText(path, engine::format("{}", 2 * value));
}

// Without boots only the "Off" side of the card is shown, and the method ends before anything
// reads from the null item.
void UserProfileGUI::ShowBoots() {
    const ComprableItemWearable* boots = ItemsMNG::Instance()->GetCurrentEquipedBoots();
    const SceneObject& card = *Info().Child("Boots");
    card.Child("On")->SetActive(boots != nullptr);
    card.Child("Off")->SetActive(boots == nullptr);
    if (!boots) return;
    struct Rarity {
        const char *key, *paint;
    };
    // Epic is asked first, so boots that are both epic and special count as epic. What is neither
    // is common.
    const Rarity rarity = boots->IsEpic()      ? Rarity{"K_Epic", "purple"}
                          : boots->IsSpecial() ? Rarity{"K_Special", "orange"}
                                               : Rarity{"K_Common", "blue"};
    card.Find<Sprite>("On/Item")->SetSprite(boots->SpriteName());
    card.Find<Sprite>("On/Base_Type")->SetPaint(engine::Theme::GetPaint(rarity.paint));
    card.Find<engine::Label>("On/Base_Type/Label_Type")->SetKey(rarity.key);
    card.Find<engine::Label>("On/Label_Title")->SetText(boots->ItemLocalization());
}

// Flips the flag only; ShowOutfit brings both the avatar and the two toggle pictures in line with
// it.
void UserProfileGUI::OnClickToggleSoccerStreet() {
    m_wearsKit = !m_wearsKit;
    ShowOutfit();
}

void UserProfileGUI::ShowOutfit() {
    SceneObject& stage = *Info().Child("Player/Player3D/Stage");
    Avatar3DMNG& wardrobe = *Avatar3DMNG::Instance();
    // The first call puts an avatar on the stage; later ones dress the same avatar again, so
    // toggling doesn't pile up figures.
    if (!m_avatar)
        m_avatar = wardrobe.PlaceAvatar(stage, m_wearsKit);
    else
        wardrobe.Initialize(*m_avatar, m_wearsKit);
    const SceneObject& toggle = *Info().Child("Player/Toggle_SoccerStreet");
    toggle.Child("OutfitSoccer_On")->SetActive(m_wearsKit);
    toggle.Child("OutfitStreet_On")->SetActive(!m_wearsKit);
}

// --- the trophies

void UserProfileGUI::FillTrophies() {
    DataManager& data = *DataManager::Instance();
    const EquipoBase* nation = data.FindEquipo(PlayerMNG::Instance()->NacionID());
    // An unknown nation passes an empty code on to the cabinet.
    m_trophies = TrophyCabinet::Of(data.SeasonsHistory(), data.PlayerAwards(), nation ? nation->TLA() : "");
    const bool none = m_trophies.empty();
    const SceneObject& cabinet = *Info().Child("Trophies");
    cabinet.Child("Empty")->SetActive(none);
    for (const char* part : {"ScrollView_Award_Item", "Button_Prev_Num", "Button_Next_Num"})
        cabinet.Child(part)->SetActive(!none);
    // One item per trophy, in list order. OnTrophyCentered uses an item's place among its siblings
    // as the index into m_trophies, so the grid must hold nothing else.
    for (const TrophyCabinet::Trophy& trophy : m_trophies)
        engine::Instantiate(m_trophyTemplate, &m_carousel->Object())
            ->Find<Sprite>("Item_Award")
            ->SetSprite(trophy.sprite);
    m_carousel->Get<engine::Layout>()->Reposition();
    // With no trophies FillTrophyDetails isn't called, and the height it would have led to has to
    // be set from here. The return also keeps front() from an empty list.
    if (none) return ArrangeSections();
    // The first trophy's wins are listed at once, without waiting for the centring a tenth of a
    // second later.
    FillTrophyDetails(m_trophies.front());
    After(0.1F, [this] { m_carousel->CentreOn(m_carousel->Object().ChildAt(0)); });
}

void UserProfileGUI::OnTrophyCentered(SceneObject* centred) {
    if (!centred || m_trophies.empty()) return;
    // The centred item has its full size and its neighbours four fifths of it.
    for (SceneObject* item : m_carousel->Object().Children()) item->SetLocalScale(item == centred ? 1.0F : 0.8F);
    const int index = centred->SiblingIndex();
    const SceneObject& cabinet = *Info().Child("Trophies");
    // The buttons stop at the ends: of three trophies, index 0 turns off the previous button and
    // index 2 the next one.
    cabinet.Find<engine::Button>("Button_Prev_Num")->SetInteractive(index > 0);
    cabinet.Find<engine::Button>("Button_Next_Num")->SetInteractive(index + 1 < static_cast<int>(m_trophies.size()));
    FillTrophyDetails(m_trophies[static_cast<std::size_t>(index)]);
}

// Moves from the item that is centred now; while none is, or if there is no item at the new place,
// the tap does nothing. The wins aren't touched here: they follow when the carousel reports its
// new centre to OnTrophyCentered.
void UserProfileGUI::TurnTrophy(int step) {
    const SceneObject* centred = m_carousel->Centred();
    if (SceneObject* next = centred ? m_carousel->Object().ChildAt(centred->SiblingIndex() + step) : nullptr)
        m_carousel->CentreOn(next);
}

void UserProfileGUI::FillTrophyDetails(const TrophyCabinet::Trophy& trophy) {
    SceneObject& list = *Info().Child("Trophies/Grid_Awards");
    // The rows of the trophy shown before go first, as ArrangeSections takes the height from the
    // number of children in this list.
    list.DestroyChildren();
    for (const TrophyCabinet::Win& win : trophy.wins) {
        const SceneObject* row = engine::Instantiate(m_winTemplate, &list);
        row->Find<engine::Label>("Label_Year")->SetNumber(win.year);
        row->Find<engine::Label>("Label_Competition")->SetText(win.competition);
        row->Find<engine::Label>("Label_Team")->SetText(win.team);
    }
    list.Get<engine::Layout>()->Reposition();
    ArrangeSections();
}

// The cabinet is as high as its list.
void UserProfileGUI::ArrangeSections() {
    // An empty list still gets the room of one row: no win or one gives 420 + 72 = 492, three give
    // 420 + 216 = 636.
    const int wins = Info().Child("Trophies/Grid_Awards")->ChildCount();
    auto* cabinet = Info().Find<Sprite>("Trophies");
    cabinet->SetHeight(static_cast<float>(TrophyRoom + std::max(wins, 1) * WinHeight));
    // The order matters: the new height moves the sections below, and only then is the scroll view
    // restricted to the page as it now is.
    Info().Get<engine::Layout>()->Reposition();
    Find<engine::ScrollView>("ScrollView_Player_Info")->Restrict();
}

}  // namespace kickvane
