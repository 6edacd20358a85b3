#pragma once

#include "engine/scene/Scenes.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/system/Services/LevelScript.h"

namespace kickvane {

// The menu's scene as its pages know it: the menu makes way for them, comes back after them, or another page follows.
class MenuScene : public LevelScript, public engine::Single<MenuScene> {
public:
    virtual MainMenu* GetMainNavigationGUI() const = 0;
    engine::SceneObject* MainNavPanel() const { return m_mainNavPanel; }

    virtual void ShowMainNavPanel(bool enableMainNavigation) = 0;
    virtual void DeactivateMainNavPanel() = 0;
    // The back key still asks there whether he leaves the game.
    virtual void HideMainNavPanel() = 0;
    virtual void EnableCliqueableObjInMainNavPanel(bool enable) = 0;

    virtual void ShowPostMatch(bool played) = 0;  // played is false when it went on without him
    virtual void ShowNewspaperDirect() = 0;
    virtual void ShowTransferGUI(bool midSeason) = 0;
    virtual void ShowEndCompetitionGUI(int competitionId, bool won) = 0;
    virtual void ShowNewCareerGUI() = 0;

protected:
    engine::Ref<engine::SceneObject> m_mainNavPanel;
};

}  // namespace kickvane
