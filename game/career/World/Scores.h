#pragma once

#include <array>
#include <utility>

#include "engine/core/Curve.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// How matches end that nobody plays: by the strength of both sides, and luck. DifficultyMNG is one, and knows of his
// own match too.
class Scores : public engine::Component, public engine::Single<Scores> {
public:
    // {home goals, away goals}, each 0 to 6. The powers are strengths divided by 100.
    static std::array<int, 2> CalculateResult(float team1Power, float team2Power);
    // 1 - B/A in favour of A, A/B - 1 in favour of B.
    static float GetRatio(float a, float b);

    engine::Curve curveGoalsDiff;  // ratio of two sides, 0 to 1 -> expected goal difference

protected:
    static int Rounded(float value);
    // The goals of winner and loser, when the winner scores about so many.
    static std::pair<int, int> DecisiveScore(int winner, float difference);
};

}  // namespace kickvane
