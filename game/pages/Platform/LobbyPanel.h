#pragma once

#include "game/system/Services/UIPanelEntity.h"

namespace kickvane {

// Shows the player's level. Nothing opens it yet.
class LobbyPanel : public UIPanelEntity {
public:
    void OnOpen(IPanelArgs* args) override;
};

}  // namespace kickvane
