#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

namespace engine {

class Camera;
class Renderer;

// All renderers, and how cameras draw them. For this folder only.
class World {
public:
    static void Add(Renderer& renderer);
    static void Remove(Renderer& renderer);

    // Into a texture, clearing it as the camera says.
    static void Draw(const Camera& camera, Texture& target);
    // Into what is bound now, this many pixels large.
    static void Draw(const Camera& camera, int width, int height);
    static void FreeShadows();  // until some are drawn again

private:
    struct Item;
    static void Collect(const Camera& camera, const Matrix4& seen, std::vector<Item>& items);
    static void DrawItems(const std::vector<Item>& items);
    static void DrawShadows(const Camera& camera, struct FrameValues& frame);
};

}  // namespace engine
