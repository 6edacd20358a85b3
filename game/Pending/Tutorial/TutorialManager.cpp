/*
 * Starting does nothing here, so it depends on no other component.
 */
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {

void TutorialManager::OnStart() {}

}  // namespace kickvane
