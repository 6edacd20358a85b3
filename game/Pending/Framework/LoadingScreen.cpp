/*
 * Showing, hiding and starting the loading screen have no effect here.
 */
#include "game/Framework/LoadingScreen.h"

namespace kickvane {

void LoadingScreen::ShowLS(float) {}
void LoadingScreen::HideLS() {}
void LoadingScreen::OnStart() {}

}  // namespace kickvane
