#pragma once

#include <algorithm>
#include <cmath>

#include "engine/core/Math.h"

namespace kickvane {

// Small numeric helpers that the whole game shares.
struct RMath {
    static bool Similar(float a, float b, float tolerance) { return std::abs(b - a) <= tolerance; }
    // From one range to another. Values outside the range go on along the same line.
    static float Remap(float value, float from1, float to1, float from2, float to2) {
        return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
    }
    // -180 to 180 degrees, as seen against the normal.
    static float SignedAngle(engine::Vector3 first, engine::Vector3 second, engine::Vector3 normal) {
        return std::atan2(Dot(normal, Cross(first, second)), Dot(first, second)) / engine::DegreesToRadians;
    }
    // 0 to 180 degrees, negative when the second lies to the other side as seen from above.
    static float AngleSigned(engine::Vector3 first, engine::Vector3 second) {
        const float lengths = std::sqrt(first.LengthSquared() * second.LengthSquared());
        if (lengths < 1e-15F) return 0;
        const double cosine = std::clamp(static_cast<double>(Dot(first, second) / lengths), -1.0, 1.0);
        const float angle = static_cast<float>(std::acos(cosine)) * 57.29578F;
        return Cross(first, second).y < 0 ? -angle : angle;
    }
};

}  // namespace kickvane
