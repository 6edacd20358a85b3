#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "engine/physics/Collider.h"

namespace kickvane {

// An upright box: what a collider without rotation fills.
struct Bounds {
    engine::Vector3 least, most;
    static Bounds Of(const engine::Collider& collider);
    bool Contains(const Bounds& other) const;
};

// The space behind the goal line, as a box whose face towards the pitch is the goal's mouth.
class GoalTrigger : public engine::Component {
public:
    engine::Event<> OnFullyInsideCallback;
    // Where a ball on this straight way comes in through the mouth, also from the line.
    std::optional<engine::Vector3> FindCrossing(engine::Vector3 from, engine::Vector3 to, float radius) const;
    // The ball came in here. Through the mouth it is watched until it is fully inside.
    void CheckGoal(engine::Collider& ball, engine::Vector3 entry);

    void OnPhysicsStep() override;

private:
    engine::Ref<engine::Collider> m_watched;
};

}  // namespace kickvane
