#pragma once

#include <array>

#include "engine/core/Curve.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Rates the user's footballer against the next rival, and decides scores before kick-off.
class DifficultyMNG : public engine::Component {
public:
    // None before the component has started.
    static DifficultyMNG* Instance();

    // The score of a match that the user does not play: {home goals, away goals}, each 0 to 6. The powers are strengths
    // divided by 100. Works without an instance too.
    static std::array<int, 2> CalculateResult(float team1Power, float team2Power);

    // 1 - B/A in favour of A, A/B - 1 in favour of B.
    static float GetRatio(float a, float b);

    engine::Curve curveGoalsDiff;  // ratio of two sides, 0 to 1 -> expected goal difference

    DifficultyMNG();
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
};

}  // namespace kickvane
