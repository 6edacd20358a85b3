/*
 * Other code reaches the menu scene's screens through this one script. It holds references to the
 * main panel and the two career screens, and several of its calls come down to ShowMainNavPanel.
 */
#pragma once

#include <string>

#include "game/Framework/LevelScript.h"

namespace kickvane {

// Naming these is enough for the references below; the source file includes the full types.
class LoadCareerGUI;
class MainNavigationGUI;
class NewCareerGUI;

// Of the menu scene: shows and hides its big screens.
class Menu_Production_LS : public LevelScript, public engine::Single<Menu_Production_LS> {
public:
    // With false, the panel appears without a refresh of the player's labels and without
    // OnEnabledCallback.
    void ShowMainNavPanel(bool enableMainNavigation);
    void DeactivateMainNavPanel();
    void HideMainNavPanel();
    void CenterOnHome() {}

    void ShowLoadCareerGUI();
    void HideLoadCareerGUI();
    void ShowNewCareerGUI();

    void ShowPostMatch(bool /*played*/) { ShowMainNavPanel(true); }
    void ShowChallengePostMatch();
    void ShowTrainingLevels() { ShowMainNavPanel(true); }
    void ShowShopBoots(const std::string& /*centredBoots*/) { ShowMainNavPanel(true); }
    void ShowNewspaperDirect() { ShowMainNavPanel(true); }

    void OnLoad() override { IsLoaded = true; }
    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Ref<engine::SceneObject> m_mainNavPanel;
    engine::Ref<LoadCareerGUI> m_loadCareer;
    engine::Ref<NewCareerGUI> m_newCareer;
};

}  // namespace kickvane
