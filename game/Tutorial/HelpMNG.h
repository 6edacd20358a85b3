/*
 * Keeps which menu screen is current, so that others can ask for it. The location is a public
 * field that starts at the main home page and changes only when somebody assigns it.
 */
#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Explains the screen that is shown.
class HelpMNG : public engine::Component, public engine::Single<HelpMNG> {
public:
    enum class GUILocation {
        HOME_MAIN, HOME_SHOP, HOME_SOCIAL, HOME_TRAINING, HOME_TRAINING_LEVELS, LOAD_CAREER, ACHIEVEMENTS, CHALLENGES
    };
    GUILocation CurrentGUILocation = GUILocation::HOME_MAIN;
    bool IsCurrentLocationLoadCareer() const { return CurrentGUILocation == GUILocation::LOAD_CAREER; }
    void ShowHelp() {}
};

}  // namespace kickvane
