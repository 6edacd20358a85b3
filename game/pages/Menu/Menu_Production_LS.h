#pragma once

#include <string>

#include "engine/tasks/Task.h"
#include "game/system/Services/LevelScript.h"

namespace kickvane {

class LoadCareerGUI;
class MainNavigationGUI;
class NewCareerGUI;
class PostMatchGUI;

// Of the menu scene: the one place through which everybody shows, hides and changes its big screens.
class Menu_Production_LS : public LevelScript, public engine::Single<Menu_Production_LS> {
public:
    MainNavigationGUI* GetMainNavigationGUI() const { return m_navigation; }
    engine::SceneObject* MainNavPanel() const { return m_mainNavPanel; }

    // --- the main menu
    void ShowMainNavPanel(bool enableMainNavigation);
    void DeactivateMainNavPanel();
    // Leaves the back key at work.
    void HideMainNavPanel();
    void EnableCliqueableObjInMainNavPanel(bool enable);
    void CenterOnHome();
    void Skip();
    // Draws the menu's pages anew. Nothing needs it yet.
    void ResetCamera();

    // --- after a match; played is false when it went on without him
    void ShowPostMatch(bool played);
    void ShowPostMatchEarnings();
    void ShowChallengePostMatch();
    void ShowNewspaper();
    void ShowNewspaperDirect();
    void InstantiatePostMatch();

    // --- back from a drill, or from trying boots on
    void ShowTrainingLevels();
    void ShowShopBoots(const std::string& centeredBoots);

    // --- careers, clubs, competitions
    void ShowTransferGUI(bool midSeason);
    void ShowEndCompetitionGUI(int competitionId, bool won);
    void ShowNewCareerGUI();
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
    engine::Task<> RemindTutorial();
    engine::Task<> PressShopTab();

    engine::Ref<engine::SceneObject> m_mainNavPanel;
    engine::Ref<MainNavigationGUI> m_navigation;
    engine::Ref<LoadCareerGUI> m_loadCareer;
    engine::Ref<NewCareerGUI> m_newCareer;
    engine::TemplateName m_postMatchTemplate;
    engine::Ref<PostMatchGUI> m_postMatch;  // from the first need until the menu comes back
    bool m_pendingSettlementRateCheck = false;
};

}  // namespace kickvane
