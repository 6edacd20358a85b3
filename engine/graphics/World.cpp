#include "engine/graphics/World.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Gl.h"

namespace engine {

void World::Draw(const Camera& camera, Texture& target) {
    gl::BindFrameBuffer(target.FrameBuffer(), target.Width(), target.Height());
    Draw(camera, target.Width(), target.Height());
}

void World::Draw(const Camera& camera, int, int) {
    gl::ClearScissor();
    gl::SetDepth({true, true});
    const Color& color = camera.Background();
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    if (camera.GetClears() == Camera::Clears::Color) glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    else if (camera.GetClears() == Camera::Clears::Depth) glClear(GL_DEPTH_BUFFER_BIT);
}

}  // namespace engine
