#pragma once

#include <vector>

#include "engine/core/Curve.h"
#include "engine/core/Math.h"

namespace kickvane {

// The way of a kicked ball: three points with directions, a cubic Bézier piece between each two.
struct ShotCurve {
    // How far the swipe bowed, and to which side.
    struct Effect {
        float distance = 0;
        float direction = 0;  // degrees; positive bends to the other side of the side axis
        float lost = 0;       // how much farther it bowed than the ball can for want of technique
    };
    static Effect CalculateCurveEffect(engine::Vector3 start, engine::Vector3 end,
                                       const std::vector<engine::Vector3>& swipe, float technique);

    // A target on the ground. Short kicks of the user roll: they get an impulse instead of following the path.
    static ShotCurve CreateCurve(engine::Vector3 start, engine::Vector3 end, Effect effect, bool byUser);
    // Where the middle of a curve lies before it is raised and bent.
    static engine::Vector3 GetPosicionIntermedia(engine::Vector3 start, engine::Vector3 end);

    struct Loft {
        bool low = false;
        float midPointVOffset = 0.5F, midPointHOffset = 0, lengthHighFactor = 0;
    };
    // A target in the air.
    static ShotCurve ShootCurveGeneration(engine::Vector3 start, engine::Vector3 end, Effect effect, Loft loft);

    engine::BezierPath path;
    float speed = 0;   // units a second
    float height = 0;  // by which the middle was raised
    bool follows = true;
    engine::Vector3 lastLeg;  // from the middle to the target
    engine::Vector3 end;
};

}  // namespace kickvane
