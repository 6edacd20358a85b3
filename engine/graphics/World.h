#pragma once

#include "engine/graphics/Texture.h"

namespace engine {

class Camera;

// Draws all renderers that a camera sees. For this folder only.
class World {
public:
    // Into a texture, clearing it as the camera says.
    static void Draw(const Camera& camera, Texture& target);
    // Into what is bound now, this many pixels large.
    static void Draw(const Camera& camera, int width, int height);
};

}  // namespace engine
