#include "game/system/Device/ScreenSystem.h"

#include "engine/graphics/Screen.h"

namespace kickvane {

int NativeScreen::Width() const { return engine::Screen::Width(); }
int NativeScreen::Height() const { return engine::Screen::Height(); }

}  // namespace kickvane
