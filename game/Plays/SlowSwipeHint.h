#pragma once

#include <functional>

namespace kickvane {

class TouchSwipeLauncher;

// The pop-up that asks for a slower swipe.
class SlowSwipeHint {
public:
    static void Show(TouchSwipeLauncher& owner, void (TouchSwipeLauncher::*onOk)());
    static void Dismiss();
};

}  // namespace kickvane
