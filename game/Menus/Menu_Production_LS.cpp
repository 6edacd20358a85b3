/*
 * Switches the menu scene's big screens through references that are filled in as fields. The main
 * panel has two levels, the object itself and its child "Panel_MainNav", and showing it turns on
 * both, whichever was off.
 */
#include "game/Menus/Menu_Production_LS.h"

#include "game/Framework/LoadCareerGUI.h"
#include "game/Framework/LoadingScreenHelper.h"
#include "game/Framework/NewCareerGUI.h"
#include "game/Menus/MainNavigationGUI.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(Menu_Production_LS);
}

void Menu_Production_LS::DescribeFields(engine::FieldList& fields) {
    fields("mainNavPanel", m_mainNavPanel);
    fields("loadCareer", m_loadCareer);
    fields("newCareer", m_newCareer);
}

void Menu_Production_LS::ShowMainNavPanel(bool enableMainNavigation) {
    m_mainNavPanel->SetActive(true);
    m_mainNavPanel->Child("Panel_MainNav")->SetActive(true);
    // Fills in the player's name and club and raises OnEnabledCallback, so it runs once the panel
    // is active.
    if (enableMainNavigation) m_mainNavPanel->Get<MainNavigationGUI>()->EnableMainNavigation();
}

void Menu_Production_LS::DeactivateMainNavPanel() { m_mainNavPanel->SetActive(false); }
// Only the child goes off; the panel object stays active.
void Menu_Production_LS::HideMainNavPanel() { m_mainNavPanel->Child("Panel_MainNav")->SetActive(false); }

void Menu_Production_LS::ShowLoadCareerGUI() { m_loadCareer->Show(); }
void Menu_Production_LS::HideLoadCareerGUI() { m_loadCareer->Hide(); }
void Menu_Production_LS::ShowNewCareerGUI() { m_newCareer->Show(); }

void Menu_Production_LS::ShowChallengePostMatch() {
    ShowMainNavPanel(true);
    // The loading screen is told only after the panel is up, and there may be none.
    if (auto* loading = LoadingScreenHelper::Instance()) loading->SetLoadFinished();
}

}  // namespace kickvane
