#include "engine/graphics/Billboard.h"

#include "engine/graphics/Camera.h"

namespace engine {

ENGINE_COMPONENT(Billboard);

void Billboard::OnLateFrame() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const Quaternion turn = camera->Object().Rotation();
    Object().SetRotation(m_upright ? Quaternion::LookAlong((turn * Forward).Flat()) : turn);
}

}  // namespace engine
