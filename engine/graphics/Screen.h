#pragma once

#include <functional>

#include "engine/core/Color.h"
#include "engine/graphics/Picture.h"

namespace engine {

// What the player sees. Each frame clears it and draws its layers by their order; cameras are layers too, with their own
// order (0 by default).
class Screen {
public:
    static constexpr int PageOrder = 1000;    // the page with its widgets
    static constexpr int CanvasOrder = 2000;  // panels that lie over everything

    // Size in pixels.
    static int Width();
    static int Height();
    static float Aspect() { return Height() > 0 ? static_cast<float>(Width()) / static_cast<float>(Height()) : 0.5625F; }
    // Worlds are drawn with this part of the window's pixels and then enlarged: 1, 0.8 or 0.6 on slow machines.
    static void SetWorldScale(float scale);
    static float WorldScale();

    // Called in every frame that is drawn; stays for the whole process. Layers of one order are drawn as they were added.
    static bool AddLayer(int order, std::function<void()> draw);
    // Lays a colour over everything.
    static void SetFade(const Color& color);

    // True while there is something to draw with. Everything else works without.
    static bool CanDraw();
    // Draws the frame now, without a step of the game.
    static void Draw();
    static Picture TakePicture();

    // For hosts only: the window's size in pixels, or none any more.
    static void Open(int width, int height);
    static void Close();
};

}  // namespace engine
