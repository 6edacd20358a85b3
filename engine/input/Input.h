#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"

namespace engine {

enum class Key { Back, Enter, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, Tab, SelectAll, Other };

struct Finger {
    enum class Phase { Began, Moved, Held, Ended };
    int id = 0;  // 0 is also the mouse's main button
    Phase phase = Phase::Began;
    Vector2 position, moved;  // pixels, origin in the lower left corner; moved since the last frame
    bool isLost = false;      // ended where nobody saw it: that was no tap and no swipe
};

// Fingers and keys as they are in this frame. Hosts and scripts feed it; whatever comes in between two frames counts
// for the next one.
class Input {
public:
    // The real time at which what counts in this frame came in. It falls behind while quick clicks wait for their turn.
    static double Time();
    static const std::vector<Finger>& Fingers();
    // Off: a finger that comes while another is down counts for nothing.
    static void SetMultiTouch(bool on);
    // The main finger or mouse button, wherever it is, also over widgets.
    static bool PressBegan();
    static bool IsPressed();
    static bool IsLost();
    static Vector2 Position();
    // Where it has been since the last frame, as sixty frames a second would have seen it; the last is Position().
    static std::vector<Vector2> Way();
    static bool BackPressed();
    static Vector2 Wheel();  // its notches to the right and up

    static Event<Key>& KeyPressed();
    static Event<std::string>& TextTyped();
    // What is being put together from several keys, as in Chinese, until it is typed; empty once it is.
    static Event<std::string>& TextComposed();

    // --- for hosts and scripts
    static void FeedPress(int finger, Vector2 position);
    static void FeedMove(int finger, Vector2 position);
    static void FeedRelease(int finger, Vector2 position);
    static void FeedLoss(int finger);
    static void FeedWheel(float up, Vector2 position, float right = 0);
    static void FeedKey(Key key);
    static void FeedText(std::string text);
    static void FeedComposition(std::string text);
};

}  // namespace engine
