/*
 * Tells from the stored settings whether new clothes are waiting; only a 1 counts.
 */
#include "game/Menus/UserProfileGUI.h"

#include "engine/storage/Settings.h"
#include "game/Persistence/PlayerPrefKeys.h"

namespace kickvane {

bool UserProfileGUI::ShowNotificationIcon() {
    return engine::Settings::GetInt(PlayerPrefKeys::NEW_APPEARANCE_UNLOCK()) == 1;
}

}  // namespace kickvane
