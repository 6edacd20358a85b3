#include "game/system/Basics/RMath.h"

#include <algorithm>
#include <cmath>

namespace kickvane {
namespace {
constexpr float Degrees = 57.29578F;
}

float RMath::SignedAngle(engine::Vector3 first, engine::Vector3 second, engine::Vector3 normal) {
    return std::atan2(Dot(normal, Cross(first, second)), Dot(first, second)) * Degrees;
}

float RMath::AngleSigned(engine::Vector3 first, engine::Vector3 second) {
    const float lengths = std::sqrt(first.LengthSquared() * second.LengthSquared());
    if (lengths < 1e-15F) return 0;
    const float cosine = std::clamp(Dot(first, second) / lengths, -1.0F, 1.0F);
    const float angle = static_cast<float>(std::acos(static_cast<double>(cosine))) * Degrees;
    return Dot(engine::Up, Cross(first, second)) < 0 ? -angle : angle;
}

}  // namespace kickvane
