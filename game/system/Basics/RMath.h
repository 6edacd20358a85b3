#pragma once

#include "engine/core/Math.h"

namespace kickvane {

// Small numeric helpers, in single precision and in exactly this order.
struct RMath {
    // A difference equal to the tolerance still counts as similar.
    static bool Similar(float a, float b, float tolerance) { return std::abs(b - a) <= tolerance; }
    // Along the line through both ranges, also outside of them.
    static float Remap(float value, float from1, float to1, float from2, float to2) {
        return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
    }
    // -180 to 180 degrees from the first to the second, seen along the normal.
    static float SignedAngle(engine::Vector3 first, engine::Vector3 second, engine::Vector3 normal);
    // 0 to 180 degrees, below 0 when the turn goes against the up axis.
    static float AngleSigned(engine::Vector3 first, engine::Vector3 second);
};

}  // namespace kickvane
