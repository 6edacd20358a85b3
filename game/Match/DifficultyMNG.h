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

    // Rates the footballer and the rival of his next match. Without a next match everything stays as it was.
    void Calculate();
    // The rival's skills as shares of 1, as of the last Calculate().
    float rival_power = 0.05F, rival_technique = 0.05F, rival_fk = 0.05F, rival_vision = 0.05F;
    float RivalSkillsSum() const { return rival_power + rival_technique + rival_fk + rival_vision; }

    engine::Curve curveGoalsDiff;          // ratio of two sides, 0 to 1 -> expected goal difference
    engine::Curve curveDifficultyByLevel;  // the player's level -> how much of a rival's strength he has to face

    DifficultyMNG();
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    void CalculateRivalSkills(int rivalID, float strength);
};

}  // namespace kickvane
