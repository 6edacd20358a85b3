#include "game/pages/Platform/LobbyPanel.h"

#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"

namespace kickvane {

ENGINE_COMPONENT(LobbyPanel);

void LobbyPanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    Find<engine::Label>("Base/Label_Level")->SetNumber(PlayerMNG::Required().Level());
}

}  // namespace kickvane
