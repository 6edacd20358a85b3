#pragma once

namespace kickvane {

// A popup, a page, a box or the guide lies over the menu, or a box is about to open. What comes up by itself waits
// until it is gone.
bool IsMenuCovered();
// He is on one of the menu's pages, with the display above it, and nothing lies over them.
bool IsMenuFree();
// He is on the home page, and nothing lies over it.
bool IsHomePageFree();

}  // namespace kickvane
