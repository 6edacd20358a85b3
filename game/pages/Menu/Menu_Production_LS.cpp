#include "game/pages/Menu/Menu_Production_LS.h"

#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Page.h"
#include "engine/ui/Widget.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/pages/AfterMatch/PostMatchGUI.h"
#include "game/pages/Challenges/ChallengeGUI.h"
#include "game/pages/Competitions/EndCompetitionGUI.h"
#include "game/pages/Contracts/TransferGUI.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Menu/ContainerHomeGUI.h"
#include "game/pages/Menu/ContainerMainNavGUI.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Messages/RatePopupMNG.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/NewCareer/LoadCareerGUI.h"
#include "game/pages/NewCareer/NewCareerGUI.h"
#include "game/pages/Newspaper/HighlightsMNG.h"
#include "game/pages/Newspaper/NewsPaperGUI.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/pages/Training/ContainerTrainingGUI.h"
#include "game/pages/Training/Drill.h"
#include "game/pages/Training/TrainingLevelsGUI.h"

namespace kickvane {

ENGINE_COMPONENT(Menu_Production_LS);

void Menu_Production_LS::DescribeFields(engine::FieldList& fields) {
    fields("mainNavPanel", m_mainNavPanel);
    fields("loadCareer", m_loadCareer);
    fields("newCareer", m_newCareer);
    fields("postMatch", m_postMatchTemplate);
}

void Menu_Production_LS::OnLoad() {
    IsLoaded = true;
    m_navigation = m_mainNavPanel->Get<MainNavigationGUI>();
    Object().GetOrAdd<RatePopupMNG>();
}

// --- the main menu

// Until then it can't be seen: it has nothing to show while the game finds out where it begins.
void Menu_Production_LS::ShowMainNavObjects() {
    m_mainNavPanel->SetActive(true);
    engine::SceneObject& panel = *m_mainNavPanel->Child("Panel_MainNav");
    panel.SetActive(true);
    panel.Require<engine::Widget>().SetAlpha(1);
}

void Menu_Production_LS::ShowMainNavPanel(bool enableMainNavigation) {
    TutorialManager& tutorial = TutorialManager::Required();
    if (tutorial.TryBeginBoosterTutorialFromMenu())
        m_navigation->OnEnabledCallback.AddOnce(&tutorial, &TutorialManager::StartBoosterTutorial);
    DestroyPostMatch();
    ShowMainNavObjects();
    if (enableMainNavigation) m_navigation->EnableMainNavigation();
    MessagesMNG::Required().OnBackToMainNavigation();
    HighlightsMNG::Required().OnBackToMainNavigation();
    m_navigation->RefreshRatePopupUi();
    if (m_navigation->CurrentSelectedContainer() == MainNavContainer::None) tutorial.OnBackToMainNavigation();
}

void Menu_Production_LS::DeactivateMainNavPanel() {
    m_mainNavPanel->SetActive(false);
    m_navigation->DisableMainNavigation();
}

void Menu_Production_LS::HideMainNavPanel() {
    m_mainNavPanel->Child("Panel_MainNav")->SetActive(false);
    m_navigation->DisableMainNavigation();
}

void Menu_Production_LS::EnableCliqueableObjInMainNavPanel(bool enable) { m_navigation->ActiveHUD(enable); }
void Menu_Production_LS::CenterOnHome() { m_navigation->CenterOnTab(MainNavContainer::HOME); }
void Menu_Production_LS::Skip() { m_navigation->GetContainerHomeGUI()->OnMainNavigationEnabled(); }

// --- after a match

void Menu_Production_LS::InstantiatePostMatch() {
    if (m_postMatch || m_postMatchTemplate.empty()) return;
    if (engine::SceneObject* screen = engine::Instantiate(m_postMatchTemplate, Child("UI Root")))
        m_postMatch = screen->Get<PostMatchGUI>();
}

void Menu_Production_LS::DestroyPostMatch() {
    if (m_postMatch) m_postMatch->Object().Destroy();
}

void Menu_Production_LS::ShowPostMatch(bool played) {
    if (played) Require<RatePopupMNG>().TryShowEveryFiveMatches();  // once he is home
    InstantiatePostMatch();
    if (!m_postMatch) return ShowMainNavPanel(true);
    m_mainNavPanel->SetActive(false);
    m_postMatch->ShowClasification(played);
}

void Menu_Production_LS::ShowPostMatchEarnings() {
    if (m_postMatch) m_postMatch->ShowEarnings();
}

void Menu_Production_LS::ResetCamera() {
    auto* page = Find<engine::Page>("UI Root");
    page->SetEnabled(false);
    After(0, [page] { page->SetEnabled(true); });
}

void Menu_Production_LS::ShowChallengePostMatch() {
    ChallengeMNG::Required().State().FinishChallengeMatchMode();
    ShowMainNavPanel(true);
    ChallengeGUI::Required().OpenAfterMatch();
    LoadingScreenHelper::Required().SetLoadFinished();
}

void Menu_Production_LS::ShowNewspaper() {
    InstantiatePostMatch();
    if (m_postMatch) m_postMatch->ShowNewspaper();
}

void Menu_Production_LS::ShowNewspaperDirect() {
    InstantiatePostMatch();
    if (auto* newspaper = m_postMatch ? m_postMatch->Get<NewsPaperGUI>() : nullptr)
        return newspaper->ShowNewspaperDirect();
    ShowMainNavPanel(true);
}

// --- back from a drill, or from trying boots on

void Menu_Production_LS::ShowTrainingLevels() {
    ShowMainNavObjects();
    auto* levels = ScreenOf<TrainingLevelsGUI>();
    if (!levels) return ShowMainNavPanel(true);
    auto& page = m_navigation->Require<ContainerTrainingGUI>();
    page.PrepareTrainingLevelsAfterReturn();
    m_navigation->EnableMainNavigation();
    m_navigation->ShowMainTable(false);
    page.ConfirmTrainingLevelsLayoutAfterReturn();
    m_navigation->CentreAtOnce(MainNavContainer::TRAINING);  // or home rushes past when the levels close
    levels->SetTrainingType(Drill::Required().GetTrainingGameType());
}

void Menu_Production_LS::ShowShopBoots(const std::string& centeredBoots) {
    ShowMainNavObjects();
    m_navigation->EnableMainNavigation();
    ShopGUI* shop = m_navigation->GetShopGUI();
    shop->SetBootsFilter();
    shop->SetResourcesTabSelected();
    shop->SetCenteredBoots(centeredBoots);
    m_navigation->CentreAtOnce(MainNavContainer::SHOP);
    Run(PressShopTab());
}

engine::Task<> Menu_Production_LS::PressShopTab() {
    co_await engine::EndOfFrame();
    m_navigation->Require<ContainerMainNavGUI>().OnShopClicked();
}

// --- careers, clubs, competitions

void Menu_Production_LS::ShowTransferGUI(bool midSeason) {
    auto* transfer = ScreenOf<TransferGUI>();
    if (!transfer) return;
    DeactivateMainNavPanel();
    transfer->Object().SetActive(true);
    transfer->Show(midSeason);
}

void Menu_Production_LS::ShowEndCompetitionGUI(int competitionId, bool won) {
    if (auto* end = ScreenOf<EndCompetitionGUI>()) end->Show(competitionId, won);
}

void Menu_Production_LS::ShowNewCareerGUI() {
    DestroyPostMatch();
    m_newCareer->Show();
}

void Menu_Production_LS::ShowLoadCareerGUI() { m_loadCareer->Show(); }
void Menu_Production_LS::HideLoadCareerGUI() { m_loadCareer->Hide(); }

}  // namespace kickvane
