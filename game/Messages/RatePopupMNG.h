#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Offers to rate the game.
class RatePopupMNG : public engine::Component, public engine::Single<RatePopupMNG> {
public:
    void RefreshRateGameButton() {}
    void TryShowEveryFiveMatches() {}
};

}  // namespace kickvane
