#include "game/pages/Menu/MainNavigationGUI.h"

#include <algorithm>
#include <array>

#include "engine/core/Clock.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Tween.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Challenges/ChallengeGUI.h"
#include "game/pages/Menu/ContainerHUDGUI.h"
#include "game/pages/Menu/ContainerHomeGUI.h"
#include "game/pages/Menu/ContainerMainNavGUI.h"
#include "game/pages/Menu/OvHomePlayButtonResizer.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Ranking/RankingGUI.h"
#include "game/pages/Relations/SharePoints.h"
#include "game/pages/Rewards/AchievementsGUI.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/pages/Training/ContainerTrainingGUI.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(MainNavigationGUI);

namespace {

using engine::SceneObject;

struct MenuPage {
    MainNavContainer tab;
    const char* object;
    MainMenu::GUILocation location;
    const char* mood;  // what colours the background; none for the usual one
};
constexpr std::array Pages{
    MenuPage{MainNavContainer::HOME, "Container_Home", MainMenu::GUILocation::HOME_MAIN, ""},
    MenuPage{MainNavContainer::TRAINING, "Container_Training", MainMenu::GUILocation::HOME_TRAINING, "Mood_Training"},
    MenuPage{MainNavContainer::SOCIAL, "Container_Social", MainMenu::GUILocation::HOME_SOCIAL, ""},
    MenuPage{MainNavContainer::SHOP, "Container_Shop", MainMenu::GUILocation::HOME_SHOP, "Mood_Shop"},
};
constexpr float MoodSeconds = 0.35F;
constexpr float PageDistance = 1536;

constexpr const char* Hud = "Panel_MainNav/Container_HUD";
constexpr const char* Bar = "Panel_MainNav/Container_MainNav";

}  // namespace

void MainNavigationGUI::DescribeFields(engine::FieldList& fields) { fields("videoGemsOffered", m_isVideoGemActived); }

void MainNavigationGUI::OnCreated() { GrabReferences(); }

void MainNavigationGUI::GrabReferences() {
    m_videoGemsButton = Child("Panel_MainNav/ScrollView/Table/Container_Home/Home_Table/Button_VideoGems");
    if (m_table) return;
    m_scroll = Find<engine::ScrollView>("Panel_MainNav/ScrollView");
    m_table = Find<engine::Layout>("Panel_MainNav/ScrollView/Table");
    m_centre = Find<engine::CentreOnChild>("Panel_MainNav/ScrollView/Table");
    m_scroll->DragStarted.Add(this, &MainNavigationGUI::OnDragStarted);
    m_centre->Centring.Add(this, &MainNavigationGUI::OnBegunContainerMovement);
    m_centre->Finished.Add(this, &MainNavigationGUI::OnFinishedContainerMovement);
}

void MainNavigationGUI::OnEnabled() {
    ResetRewardBoxes();
    m_scroll->SetFrozen(false);
}

SceneObject* MainNavigationGUI::PageOf(MainNavContainer tab) const {
    for (const MenuPage& page : Pages)
        if (page.tab == tab) return m_table->Child(page.object);
    return nullptr;
}

// --- the menu comes and goes

void MainNavigationGUI::EnableMainNavigation() {
    OnEnabledCallback();
    OvGameManager::Required().OnMenuShownCallback();
    if (auto* resizer = Object().GetInChildren<OvHomePlayButtonResizer>(true)) resizer->Resize();
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::MainMenu);
    ShowAdvertAfterMatch();
    if (PlayerMNG::Required().CorruptedData)
        Run(CheckCorruptedData(10));
    else
        MenuNews::Tell(MenuNews::Kind::Refund, [this] { OfferDrinksRefund(); });
    ShareOwedPoints();
    GetContainerHomeGUI()->ShowBuySuggestions();
    RefreshRatePopupUi();
    ScheduleLayoutFix();
}

// Gives a restore so many seconds.
engine::Task<> MainNavigationGUI::CheckCorruptedData(float seconds) {
    const PlayerMNG& player = PlayerMNG::Required();
    for (; seconds > 0 && player.CorruptedData; seconds -= engine::Clock::FrameSeconds()) co_await engine::NextFrame();
    OvPopUpMNG& popups = OvPopUpMNG::Required();
    popups.DismissPopUp();
    if (!player.CorruptedData) co_return;
    const auto restart = [](PopUpButtons) {
        OvPopUpMNG::Required().DismissPopUp();
        engine::Forget(OvGameManager::Required().ReloadGlobalPersistant(), "the restart after a damaged save");
    };
    popups.ShowPopUpOk(engine::Localized("K_NoBackup"), engine::Localized("K_Error"), engine::Localized("K_Ok"),
                       restart, true);
}

void MainNavigationGUI::DisableMainNavigation() { OvGameManager::Required().OnMenuHiddenCallback(); }

void MainNavigationGUI::ScheduleLayoutFix() {
    m_layoutFix.Stop();
    m_layoutFix = Routine(FixHomeLayout());
}

// Page and bar slide away while the levels of the drills are shown; here they get back to where those moves start.
engine::Task<> MainNavigationGUI::FixHomeLayout() {
    co_await engine::EndOfFrame();
    co_await engine::NextFrame();
    const bool isCovered = std::ranges::find(Pages, CurrentLocation(), &MenuPage::location) == Pages.end();
    if (isCovered) co_return;
    m_table->Reposition();
    SceneObject* home = PageOf(MainNavContainer::HOME);
    if (auto* slide = home->Get<engine::TweenPosition>(); slide && !slide->IsPlaying()) {
        slide->SetFrom(home->LocalPosition());
        slide->SetTo(home->LocalPosition() - engine::Vector3{PageDistance, 0, 0});
    }
    if (auto* slide = FindOptional<engine::TweenPosition>(Bar); slide && !slide->IsPlaying()) slide->JumpToStart();
    if (m_selected == MainNavContainer::HOME) m_centre->CentreOn(home);
}

void MainNavigationGUI::CentreAtOnce(MainNavContainer page) {
    m_table->Reposition();
    m_scroll->StopMoving();
    m_scroll->MoveBy(-m_scroll->WayFromMiddle(*PageOf(page)));
}

// --- pages

MainMenu::GUILocation MainNavigationGUI::CurrentLocation() const {
    using enum GUILocation;
    if (ChallengeFlagsLockerButtons::IsLockedInterface()) return CHALLENGES;
    if (AchievementsGUI::Required().IsOpen()) return ACHIEVEMENTS;
    if (Require<ContainerTrainingGUI>().IsOpen()) return HOME_TRAINING_LEVELS;
    const auto* page = std::ranges::find(Pages, m_selected, &MenuPage::tab);
    return page == Pages.end() ? HOME_MAIN : page->location;
}

void MainNavigationGUI::OnDragStarted() {
    SoundMNG::Required().SoundSfxSwipe();
    FX::Clear();
}

void MainNavigationGUI::OnBegunContainerMovement(SceneObject* object) {
    if (ChallengeInfoState::IsChallengeState(ChallengeInfoState::ChallengeState::MatchChallengeMenu)) return;
    const bool isFirst = !m_centred;
    if (!object || m_centred == object) return;
    m_centred = object;
    if (isFirst) return;  // the page that is shown when the menu starts
    m_scroll->SetFrozen(true);
    for (const MenuPage& page : Pages)
        if (object->Name() == page.object) SelectPage(page.tab);
}

void MainNavigationGUI::SelectPage(MainNavContainer tab) {
    Require<ContainerMainNavGUI>().SetActiveTab(tab);
    if (tab == MainNavContainer::SHOP) {
        GetShopGUI()->UpdateSelectedTab();
        GetShopGUI()->UpdateGiftCodeBtn();
    }
    m_selected = tab;
    ShowMood(tab);
}

void MainNavigationGUI::ShowMood(MainNavContainer tab) {
    for (const MenuPage& page : Pages) {
        SceneObject* mood = *page.mood ? ChildOptional(std::string("Panel_MainNav/") + page.mood) : nullptr;
        if (mood) engine::BeginTween<engine::TweenAlpha>(*mood, MoodSeconds, page.tab == tab ? 1.0F : 0.0F);
    }
}

void MainNavigationGUI::OnFinishedContainerMovement() { m_scroll->SetFrozen(false); }

// Nothing may lie over the page.
void MainNavigationGUI::CenterOnTab(MainNavContainer tab) {
    AchievementsGUI::Required().CloseAchievementsGUI();
    if (auto& ranking = RankingGUI::Required(); ranking.IsOpen()) ranking.OnClickClose();
    Require<ContainerTrainingGUI>().NotifyTrainingLevelsTabSwitchClose();
    // A message over the events may lead to another page.
    if (auto* events = ChallengeGUI::Instance(); events && tab != MainNavContainer::HOME) events->CloseChallengeGUI();
    FX::Clear();
    if (SceneObject* page = PageOf(tab)) m_centre->CentreOn(page);
}

void MainNavigationGUI::FocusTrainingTab() {
    SelectPage(MainNavContainer::TRAINING);
    m_centre->CentreOn(PageOf(MainNavContainer::TRAINING));
}

void MainNavigationGUI::CenterOnLuxury(const std::string& good) {
    GetShopGUI()->ShowLuxury(good);
    CenterOnTab(MainNavContainer::SHOP);
}

void MainNavigationGUI::DelayedCenterOnLuxury(float seconds, const std::string& good) {
    LockScreen::Lock(seconds);  // or he opens something else first, which would then lie over the shop
    After(seconds, [this, good] { CenterOnLuxury(good); });
}

void MainNavigationGUI::CenterOnAppearance() {
    GetShopGUI()->SetAppearanceTabSelected();
    CenterOnTab(MainNavContainer::SHOP);
}

// --- what is seen of it

void MainNavigationGUI::ShowMainTable(bool shown) { m_scroll->GetPanel().SetAlpha(shown ? 1 : 0); }
void MainNavigationGUI::ActiveHUD(bool shown) { Child(Hud)->SetActive(shown); }

void MainNavigationGUI::ShowHomeMainHavAndHUD(bool shown) {
    m_scroll->Object().SetActive(shown);
    Child(Hud)->SetActive(shown);
    Child(Bar)->SetActive(shown);
}

void MainNavigationGUI::RefreshMainTableLayout() { m_table->Reposition(); }

void MainNavigationGUI::ForcePanelsReposition() {
    m_table->Reposition();
    Recenter();
}

void MainNavigationGUI::Recenter() { m_selected = MainNavContainer::HOME; }

void MainNavigationGUI::RefreshRatePopupUi() {
    if (auto* display = FindOptional<ContainerHUDGUI>(Hud)) display->RefreshRatePopupUi();
}

SceneObject& MainNavigationGUI::RankingButton() const {
    return *PageOf(MainNavContainer::HOME)->Child("Home_Table/Container_NextMatch/Button_Ranking");
}

ShopGUI* MainNavigationGUI::GetShopGUI() const { return &Require<ShopGUI>(); }
ContainerHomeGUI* MainNavigationGUI::GetContainerHomeGUI() const { return &Require<ContainerHomeGUI>(); }

engine::Vector3 MainNavigationGUI::GetCoinsIconPosition() const {
    return Child(Hud)->Child("Container_Coin/Icon")->Position();
}
engine::Vector3 MainNavigationGUI::GetExpIconPosition() const {
    return Child(Hud)->Child("Container_Level/Icon")->Position();
}

}  // namespace kickvane
