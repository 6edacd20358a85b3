#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

namespace engine {

class Camera;

// What the frame is drawn into before it reaches the window. For this folder only.
class ScreenTargets {
public:
    static void BindPage();
    // What of the page this frame draws: whole pixels, their rows counted from the top.
    static const Rect& Part();
    // All but the page; they are made again when they are needed.
    static void FreeSpare();
    // A camera's view in a corner of a texture; the size is the part used. It holds until the next call.
    struct Apart {
        std::shared_ptr<Texture> texture;
        Vector2 size;
    };
    static Apart DrawApart(const Camera& camera, int width, int height);
};

}  // namespace engine
