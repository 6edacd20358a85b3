/*
 * Puts its object at the parent's world position but no lower than 6: a parent at height 2 gives
 * 6, one at 9 gives 9.
 */
#include "game/Plays/LookAtIKJugadores.h"

#include <algorithm>

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(LookAtIKJugadores);

void LookAtIKJugadores::OnFrame() {
    const SceneObject* parent = Object().Parent();
    if (!parent) return;
    constexpr float LowestLook = 6;
    const Vector3 place = parent->Position();
    Object().SetPosition({place.x, std::max(place.y, LowestLook), place.z});
}

}  // namespace kickvane
