/*
 * Writes the player's level into the lobby's label each time the panel opens, after the base class
 * has opened.
 */
#include "game/Platform/Screens/LobbyPanel.h"

#include "engine/ui/Label.h"
#include "game/Career/PlayerMNG.h"

namespace kickvane {

ENGINE_COMPONENT(LobbyPanel);

void LobbyPanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    Find<engine::Label>("Base/Label_Level")->SetNumber(PlayerMNG::Required().Level());
}

}  // namespace kickvane
