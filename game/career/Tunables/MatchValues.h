#pragma once

namespace kickvane::OvValues {

// --- match
inline constexpr int MATCH_MIN_CHANCES = 4;
// One chance in so many is a penalty; of the others a free kick; of the rest a corner.
inline constexpr int MATCH_PENALTY_PROBABILITY = 35, MATCH_FREEKICKS_PROBABILITY = 10, MATCH_CORNER_PROBABILITY = 10;
inline constexpr float PENALTY_GOAL_CHANCE = 0.75F;  // of a simulated penalty

// --- plays
inline constexpr float AI_MAX_SHOOT_DISTANCE = 140;
inline constexpr float BALL_TIME_OUT = 3, BALL_TIME_OUT_TRAINING = 1.5F;  // seconds after a shot
inline constexpr float BALL_ROTATION_SPEED = 600;                         // degrees a second

}  // namespace kickvane::OvValues
