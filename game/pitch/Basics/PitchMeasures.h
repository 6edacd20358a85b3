#pragma once

#include <cmath>

#include "engine/core/Math.h"

namespace kickvane {

constexpr float UnitsPerMetre = 4.5F;
constexpr float GoalLine = -84;          // of the goal that is attacked
constexpr float PostDistance = 15.425F;  // from the goal's centre
constexpr float BarHeight = 10.5F;
constexpr float ClearanceLength = 150;  // how far a ball is kicked that only has to go away

inline bool IsAtGoal(engine::Vector3 target, float margin = 0) {
    return target.z < GoalLine + margin && std::abs(target.x) < PostDistance + margin;
}

}  // namespace kickvane
