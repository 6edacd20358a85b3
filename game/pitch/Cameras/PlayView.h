#pragma once

#include <span>

#include "engine/scene/SceneObject.h"

namespace kickvane {

// Where the camera stands while the ball waits: as near as it can be with everybody who matters in the picture. The
// ball always lies at the same place of the window, where the thumb finds it.
class PlayView {
public:
    struct Angle {
        float yaw = 0;       // degrees round the ball, to his right
        float top = 0.57F;   // in the window, from -1 to 1: nothing that matters lies higher. The lower, the flatter
        float distance = 1;  // of what it takes to show all
    };
    static const Angle& AnotherAngle();

    // Sets the anchors of the launcher's camera. The tops of what has to be seen, in the world.
    static void Frame(engine::SceneObject& launcher, std::span<const engine::Vector3> tops, const Angle& angle);
};

}  // namespace kickvane
