#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// A box that opens over the menu as soon as it is earned: for a new level, and for a competition that was won.
class RewardBoxGUI : public engine::Component {
public:
    static void OpenLevelUpBoxInstant();
    static void OpenCompetitionRewardBoxInstant(int competitionType);

private:
    static void Show();
    engine::Task<> Open();
};

}  // namespace kickvane
