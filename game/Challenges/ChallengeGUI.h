#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// The way to the events, on the home page.
class ChallengeGUI : public engine::Component, public engine::Single<ChallengeGUI> {
public:
    void CloseChallengePopup() {}
    void CloseChallengeGUI() {}
};

}  // namespace kickvane
