#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Explains the screen that is shown.
class HelpMNG : public engine::Component, public engine::Single<HelpMNG> {
public:
    void ShowHelp() {}
};

}  // namespace kickvane
