#pragma once

#include <string>

#include "engine/tasks/Task.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Navigation/MenuScene.h"

namespace kickvane {

class LoadCareerGUI;
class NewCareerGUI;
class PostMatchGUI;

// Of the menu scene: the one place through which everybody shows, hides and changes its big screens.
class Menu_Production_LS : public MenuScene, public engine::Single<Menu_Production_LS> {
public:
    using engine::Single<Menu_Production_LS>::Instance, engine::Single<Menu_Production_LS>::Required;
    MainNavigationGUI* GetMainNavigationGUI() const override { return m_navigation; }

    // --- the main menu
    void ShowMainNavPanel(bool enableMainNavigation) override;
    void DeactivateMainNavPanel() override;
    void HideMainNavPanel() override;
    void EnableCliqueableObjInMainNavPanel(bool enable) override;
    void CenterOnHome();
    // The home page looks anew at what it shows. Nothing needs it yet.
    void Skip();
    // Draws the menu's pages anew. Nothing needs it yet.
    void ResetCamera();

    // --- after a match
    void ShowPostMatch(bool played) override;
    void ShowPostMatchEarnings();
    void ShowChallengePostMatch();
    void ShowNewspaper();
    void ShowNewspaperDirect() override;
    void InstantiatePostMatch();

    // --- back from a drill, or from trying boots on
    void ShowTrainingLevels();
    void ShowShopBoots(const std::string& centeredBoots);

    // --- careers, clubs, competitions
    void ShowTransferGUI(bool midSeason) override;
    void ShowEndCompetitionGUI(int competitionId, bool won) override;
    void ShowNewCareerGUI() override;
    void ShowLoadCareerGUI();
    void HideLoadCareerGUI();

    void OnLoad() override;
    void DescribeFields(engine::FieldList& fields) override;

private:
    // A screen of this scene, also a hidden one; none while there is no such screen.
    template <typename Screen>
    Screen* ScreenOf() const {
        return Object().GetInChildren<Screen>(true);
    }
    void ShowMainNavObjects();
    void DestroyPostMatch();
    engine::Task<> PressShopTab();

    engine::Ref<MainNavigationGUI> m_navigation;
    engine::Ref<LoadCareerGUI> m_loadCareer;
    engine::Ref<NewCareerGUI> m_newCareer;
    engine::TemplateName m_postMatchTemplate;
    engine::Ref<PostMatchGUI> m_postMatch;  // from the first need until the menu comes back
};

}  // namespace kickvane
