#include "engine/graphics/Billboard.h"

#include "engine/graphics/Camera.h"

namespace engine {

ENGINE_COMPONENT(Billboard);

void Billboard::OnLateFrame() {
    if (const Camera* camera = Camera::Main()) Object().SetRotation(camera->Object().Rotation());
}

}  // namespace engine
