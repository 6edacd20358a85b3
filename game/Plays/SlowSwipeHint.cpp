#include "game/Plays/SlowSwipeHint.h"

namespace kickvane {

void SlowSwipeHint::Show(TouchSwipeLauncher&, void (TouchSwipeLauncher::*)()) {}
void SlowSwipeHint::Dismiss() {}

}  // namespace kickvane
