#pragma once

#include <span>

#include "engine/scene/SceneObject.h"

namespace kickvane {

// Where the camera stands while the ball waits: as near as it can be with everybody who matters in the picture. The
// ball always lies at the same place of the window, where the thumb finds it.
class PlayView {
public:
    // Sets the anchors of the launcher's camera. The tops of what has to be seen, in the world.
    static void Frame(engine::SceneObject& launcher, std::span<const engine::Vector3> tops);
};

}  // namespace kickvane
