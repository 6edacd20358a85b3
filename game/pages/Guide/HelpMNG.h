#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Scenes.h"
#include "game/pages/Navigation/MainMenu.h"

namespace kickvane {

// Explains a screen: its panels with help buttons lie over it until the player taps beside them.
class HelpMNG : public engine::Component, public engine::Single<HelpMNG> {
public:
    using GUILocation = MainMenu::GUILocation;
    enum class HelpPopupType { GENERIC_CLOSE_BTN };
    using Panels = std::vector<engine::Ref<engine::SceneObject>>;

    // The first panels of a location stay until the menu goes.
    void SetWidgetsForGUILocation(GUILocation location, Panels panels);
    void ShowHelp(GUILocation location);
    void HideHelp();
    // A tap beside the text ends all help.
    void ShowHelpPopUp(const std::string& localizationKey, HelpPopupType type);

    void OnStart() override;

private:
    std::map<GUILocation, Panels> m_panels;
};

}  // namespace kickvane
