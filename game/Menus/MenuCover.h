#pragma once

namespace kickvane {

// A popup, a page, a box or the guide lies over the menu. What comes up by itself waits until it is gone.
bool IsMenuCovered();
// He is on the home page, and nothing lies over it.
bool IsHomePageFree();

}  // namespace kickvane
