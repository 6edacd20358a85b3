#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

// How every bone of a skeleton is turned against its parent. Only one bone, the hips, also moves.
struct Pose {
    std::vector<Quaternion> rotations;
    Vector3 hips;
};

// Quick blend of neighbouring rotations; exact enough below 90 degrees.
inline Quaternion Mix(const Quaternion& a, const Quaternion& b, float t) {
    const float s = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0 ? -t : t, r = 1 - t;
    const Quaternion q{a.x * r + b.x * s, a.y * r + b.y * s, a.z * r + b.z * s, a.w * r + b.w * s};
    const float scale = 1 / std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return {q.x * scale, q.y * scale, q.z * scale, q.w * scale};
}

// Moves `pose` towards `other` by the part t.
inline void Mix(Pose& pose, const Pose& other, float t) {
    for (std::size_t i = 0; i < std::min(pose.rotations.size(), other.rotations.size()); ++i)
        pose.rotations[i] = Mix(pose.rotations[i], other.rotations[i], t);
    pose.hips = Lerp(pose.hips, other.hips, t);
}

}  // namespace engine
