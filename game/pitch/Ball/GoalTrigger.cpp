#include "game/pitch/Ball/GoalTrigger.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(GoalTrigger);

Bounds Bounds::Of(const Collider& collider) {
    const SceneObject& object = collider.Object();
    const Vector3 centre = object.ToWorld(collider.Centre()), scale = object.WorldScale();
    Vector3 half;
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider))
        half = box->Size() * scale / 2;
    else if (const auto* sphere = dynamic_cast<const SphereCollider*>(&collider))
        half = One3 * (sphere->Radius() * scale.x);
    return {centre - half, centre + half};
}

bool Bounds::Contains(const Bounds& other) const {
    return other.least.x >= least.x && other.least.y >= least.y && other.least.z >= least.z && other.most.x <= most.x &&
           other.most.y <= most.y && other.most.z <= most.z;
}

std::optional<Vector3> GoalTrigger::FindCrossing(Vector3 from, Vector3 to, float radius) const {
    const auto& box = Require<BoxCollider>();
    const Bounds bounds = Bounds::Of(box);
    const float touching = bounds.most.z + radius, inside = bounds.most.z - radius;
    if (!box.IsEnabled() || from.z <= inside || to.z > touching || to.z >= from.z) return std::nullopt;
    const Vector3 ball = Lerp(from, to, std::max(from.z - touching, 0.0F) / (from.z - to.z)),
                  entry{ball.x, ball.y, bounds.most.z};
    return bounds.Contains({entry, entry}) ? std::optional(entry) : std::nullopt;
}

void GoalTrigger::CheckGoal(Collider& ball, Vector3 entry) {
    const float fromMouth = std::abs(entry.z - Bounds::Of(Require<BoxCollider>()).most.z);
    constexpr float MouthDepth = 0.15F;
    if (fromMouth <= MouthDepth)
        m_watched = &ball;
    else
        LogInfo("Ha entrado a GoalTrigger por otro lado: {}", fromMouth);
}

void GoalTrigger::OnPhysicsStep() {
    if (!m_watched || !Bounds::Of(Require<BoxCollider>()).Contains(Bounds::Of(*m_watched))) return;
    m_watched = nullptr;
    OnFullyInsideCallback();
}

}  // namespace kickvane
