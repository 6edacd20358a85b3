#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Color.h"
#include "engine/graphics/Picture.h"

namespace engine {

struct HostOptions {
    std::string title = "Kickvane";
    int width = 720, height = 1280;
    // Width by height. In a window of another shape the screen keeps to these, in the middle of a plain surround.
    float narrowestAspect = 0.4F, widestAspect = 0.75F;
    Color surround{0.008F, 0.047F, 0.094F, 1};
    // Without a window frames are drawn into memory, and every step takes `stepSeconds` whatever it really took.
    bool window = true;
    double stepSeconds = 1.0 / 60;
};

// Brings the game to the player: a window, fingers, keys and the clock. One at a time.
class Host {
public:
    // Throws std::runtime_error when there is nothing to draw with.
    explicit Host(HostOptions options);
    ~Host();
    Host(const Host&) = delete;
    Host& operator=(const Host&) = delete;

    // Frames until the game or the player ends it, sixty a second at most and none while the window is minimised. While
    // he uses another one, a slow machine draws a few.
    void Run();
    // One frame with everything that came in since the last one; false once it is time to end.
    bool Step();
    // Asks Run to end after this frame. Components hear OnQuit.
    static void Quit();
    // When he closes the window: it ends too, unless the question returns true, since the game asks him first.
    static void Leave();
    static void SetLeaveQuestion(std::function<bool()> asks);
    // In a window of its own, until he closes it: why the game can't begin. Nothing where the desktop has none.
    static void ShowFailure(const std::string& text);
    // Shows a web page, or one that came with the game, in the player's browser. Other addresses are refused.
    static bool OpenLink(const std::string& address);
    // Shows a folder in the desktop's file manager.
    static bool OpenFolder(const std::string& path);

    void Resize(int width, int height);
    // As the player left the window when Run ended last.
    void RestoreSize();
    // What the desktop shows for the window.
    void SetIcon(Picture icon);
    // The frame last drawn.
    Picture TakePicture();

private:
    struct State;
    std::unique_ptr<State> m_state;
};

}  // namespace engine
