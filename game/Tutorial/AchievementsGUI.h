#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// The list of achievements.
class AchievementsGUI : public engine::Component, public engine::Single<AchievementsGUI> {
public:
    void OnExitClick() {}
    void CloseAchievementsGUI() {}
};

}  // namespace kickvane
