#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

namespace engine {

// A part of a texture: from its upper left to its lower right corner.
struct Region {
    std::shared_ptr<Texture> texture;
    Vector2 from, to{1, 1};
};

// Large textures that glyphs, shapes and icons share, so that whole panels are drawn in one go.
class Atlas {
public:
    // Copies the picture in, with its border repeated around it. Too large ones get a texture of their own.
    static Region Add(const Picture& picture);
    // Grows when the atlas was emptied because it was full or the window changed its size: regions from before show
    // nothing sensible any more. Happens between frames only.
    static int Generation();
    static void Empty();
};

}  // namespace engine
