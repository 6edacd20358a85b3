/*
 * Reports a goal when the whole ball is inside the box, not when it first touches it. CheckGoal
 * puts a ball that came through the mouth on a watch list, and each physics step compares its
 * bounds with the box until it fits.
 */
#include "game/Plays/GoalTrigger.h"

#include <cmath>

#include "engine/core/Log.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(GoalTrigger);

Bounds Bounds::Of(const Collider& collider) {
    const SceneObject& object = collider.Object();
    // The centre and size are in world units, without regard to rotation.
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

void GoalTrigger::CheckGoal(Collider& ball, Vector3 entry) {
    const auto* box = Get<BoxCollider>();
    if (!box) return;
    // The mouth is the side with the greatest z. With it at -84, an entry at -83.9 is watched and
    // one at -83.8 is only logged.
    const float fromMouth = std::abs(entry.z - Bounds::Of(*box).most.z);
    constexpr float MouthDepth = 0.15F;
    if (fromMouth <= MouthDepth)
        m_watched.emplace_back(&ball);
    else
        LogInfo("The ball came into {} by another side, {:.2f} from its mouth", Object().Path(), fromMouth);
}

void GoalTrigger::OnPhysicsStep() {
    if (m_watched.empty()) return;
    const Bounds bounds = Bounds::Of(*Get<BoxCollider>());
    bool inside = false;
    std::erase_if(m_watched, [&](const Ref<Collider>& ball) {
        if (!ball) return true;
        if (!bounds.Contains(Bounds::Of(*ball))) return false;
        // Returning true also takes the ball off the list, so one entry counts once.
        return inside = true;
    });
    // Called after the list is done, so a handler may add to it.
    if (inside) OnFullyInsideCallback();
}

}  // namespace kickvane
