#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/physics/Collider.h"

namespace engine {

// What OnCollisionEnter tells.
struct CollisionInfo {
    Collider* own = nullptr;
    Collider* other = nullptr;
    Vector3 point;
    Vector3 normal;            // away from the other
    Vector3 relativeVelocity;  // of the other, seen from this side, before they met
    float impulse = 0;
};

struct CastHit {
    Ref<Collider> collider;
    float distance = 0;
    Vector3 point, normal;
};

enum class Triggers { Ignore, Include };

// The world in which all colliders live. It advances by 0.02 s of game time at a time, after the OnPhysicsStep hooks.
class Physics {
public:
    static constexpr std::uint32_t AllLayers = ~0U;
    static constexpr std::uint32_t LayerMask(int layer) { return 1U << layer; }

    // How far the frame being drawn is from the last step but one (0) to the last one (1). Smoothed things stand there.
    static float FrameShare();

    static void SetGravity(Vector3 gravity);

    // Hits by distance. The direction needn't have length 1. Colliders around the origin are not hit.
    static std::vector<CastHit> RayCastAll(Vector3 origin, Vector3 direction, float length,
                                           std::uint32_t layers = AllLayers, Triggers triggers = Triggers::Ignore);
    static std::optional<CastHit> RayCast(Vector3 origin, Vector3 direction, float length,
                                          std::uint32_t layers = AllLayers, Triggers triggers = Triggers::Ignore);
    static std::vector<CastHit> SphereCastAll(Vector3 origin, float radius, Vector3 direction, float length,
                                              std::uint32_t layers = AllLayers, Triggers triggers = Triggers::Ignore);
};

}  // namespace engine
