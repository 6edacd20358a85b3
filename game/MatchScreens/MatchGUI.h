#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// The screen of a match.
class MatchGUI : public engine::Component, public engine::Single<MatchGUI> {
public:
    void ShowComments() {}
    void HideComments() {}
    void ShowScore() {}
};

}  // namespace kickvane
