#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Offers to rate the game.
class RatePopupMNG : public engine::Component, public engine::Single<RatePopupMNG> {
public:
    // The one on the menu's display; shown while rating is possible.
    void SetRateGameButton(engine::SceneObject* button) {
        if (button) button->SetActive(false);
    }
    static bool IsRateCompleted() { return false; }
    void RefreshRateGameButton() {}
    void ShowRatePopup() {}
    void TryShowEveryFiveMatches() {}
};

}  // namespace kickvane
