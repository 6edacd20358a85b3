#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Tells how a competition ended for the player.
class EndCompetitionGUI : public engine::Component, public engine::Single<EndCompetitionGUI> {
public:
    void Show(int /*competitionId*/, bool /*won*/) {}
};

}  // namespace kickvane
