#pragma once

#include <functional>

#include "engine/core/Color.h"
#include "engine/core/Math.h"
#include "engine/graphics/Picture.h"

namespace engine {

// What the player sees. Each frame draws the cameras, then the layers over them.
class Screen {
public:
    // Size in pixels.
    static int Width();
    static int Height();
    static float Aspect() {
        return Height() > 0 ? static_cast<float>(Width()) / static_cast<float>(Height()) : 0.5625F;
    }
    // Worlds are drawn with this part of the window's pixels and then enlarged: 1, 0.8 or 0.6 on slow machines.
    static void SetWorldScale(float scale);
    static float WorldScale();
    // The processor draws every frame, so that each pixel counts.
    static bool IsSlow();

    // What lies over the worlds, for the whole process.
    struct Layer {
        std::function<Rect()> prepare;  // returns a place around all pixels that will look other than in the last frame
        std::function<void()> draw;     // reaches only those where the processor draws
    };
    static bool AddLayer(Layer layer);
    // For changes that no layer knows of: the next frame is drawn as a whole.
    static void Renew();

    // True while there is something to draw with. Everything else works without.
    static bool CanDraw();
    // Draws the frame now, without a step of the game.
    static void Draw();
    // Off: frames are drawn only by Draw(), so that a script plays quicker.
    static void SetDrawsFrames(bool draws);
    static Picture TakePicture();

    // For hosts only: the context is there, and this large in pixels; copies the frame to the window; nobody looks any
    // more; the context goes.
    static void Open(int width, int height);
    static void Present(int left, int bottom, const Color& surround);
    static void Leave();
    static void Close();
};

}  // namespace engine
