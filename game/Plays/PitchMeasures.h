#pragma once

namespace kickvane {

constexpr float UnitsPerMetre = 4.5F;
constexpr float GoalLine = -84;          // of the goal that is attacked
constexpr float PostDistance = 15.425F;  // from the goal's centre
constexpr float BarHeight = 10.5F;
constexpr float ClearanceLength = 150;  // how far a ball is kicked that only has to go away

}  // namespace kickvane
