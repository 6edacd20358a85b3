#pragma once

#include "engine/scene/SceneObject.h"

namespace kickvane {

// What tells the men of a side apart: hair, beard, skin and height. A man is the same in every match of his team.
class TeamMateLook {
public:
    // On a footballer of the match who wears the close crop. isDark: his body is the dark one, and stays so.
    static void Apply(engine::SceneObject& footballer, int teamID, int dorsal, bool isDark);
    // Takes off what Apply has put on.
    static void Remove(const engine::SceneObject& footballer);
};

}  // namespace kickvane
