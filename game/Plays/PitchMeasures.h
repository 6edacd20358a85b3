#pragma once

namespace kickvane {

constexpr float UnitsPerMetre = 4.5F;
constexpr float ClearanceLength = 150;  // how far a ball is kicked that only has to go away

}  // namespace kickvane
