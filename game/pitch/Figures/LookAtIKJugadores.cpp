#include <algorithm>

#include "engine/scene/Component.h"

namespace kickvane {

using namespace engine;

// A point for the eyes that never sinks below a footballer's head. No template carries it: FigureMotion turns the
// heads.
class LookAtIKJugadores : public Component {
public:
    void OnFrame() override {
        const SceneObject* parent = Object().Parent();
        if (!parent) return;
        constexpr float LowestLook = 6;
        const Vector3 place = parent->Position();
        Object().SetPosition({place.x, std::max(place.y, LowestLook), place.z});
    }
};
ENGINE_COMPONENT(LookAtIKJugadores);

}  // namespace kickvane
