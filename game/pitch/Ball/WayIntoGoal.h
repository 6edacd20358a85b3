#pragma once

#include "game/pitch/Ball/ShotCurve.h"

namespace kickvane {

// How a shot from the field gets between the posts.
struct WayIntoGoal {
    engine::Vector3 target;
    ShotCurve::Effect bow;

    // Straight at the target where that goes in; else with the least bow that does, at either post. A way that passes
    // the keeper's body comes first.
    static WayIntoGoal Find(engine::Vector3 ball, engine::Vector3 target, engine::Vector3 keeper);
};

}  // namespace kickvane
