#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Scenes.h"

namespace kickvane {

// Explains the screen that is shown: its panels with help buttons lie over it until the player taps beside them.
class HelpMNG : public engine::Component, public engine::Single<HelpMNG> {
public:
    enum class GUILocation {
        HOME_MAIN,
        HOME_SHOP,
        HOME_SOCIAL,
        HOME_TRAINING,
        HOME_TRAINING_LEVELS,
        LOAD_CAREER,
        ACHIEVEMENTS,
        CHALLENGES
    };
    enum class HelpPopupType { GENERIC_CLOSE_BTN };
    using Panels = std::vector<engine::Ref<engine::SceneObject>>;

    GUILocation CurrentGUILocation = GUILocation::HOME_MAIN;
    bool IsCurrentLocationLoadCareer() const { return CurrentGUILocation == GUILocation::LOAD_CAREER; }
    // The first panels of a location stay until the menu goes.
    void SetWidgetsForGUILocation(GUILocation location, Panels panels);
    void ShowHelp();
    void HideHelp();
    void ShowHelpPopUp(const std::string& localizationKey, HelpPopupType type);

    void OnStart() override;

private:
    void OnMenuUnloaded();
    std::map<GUILocation, Panels> m_panels;
};

}  // namespace kickvane
