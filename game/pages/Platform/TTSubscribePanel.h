#pragma once

#include "game/system/Services/UIPanelEntity.h"

namespace kickvane {

enum class TTSubscribeType { Default, Energy, FreeAward };

class TTSubscribePanelArgs : public IPanelArgs {
public:
    TTSubscribeType Type = TTSubscribeType::Default;
    static TTSubscribePanelArgs* Create(TTSubscribeType type);
    void Clear() override { Type = TTSubscribeType::Default; }
};

// Asks the player to follow the game's cards on the platform, and pays him for it. Nothing opens it yet, and
// without a platform its button asks nobody.
class TTSubscribePanel : public UIPanelEntity {
public:
    static constexpr int SUBSCRIBE_GEM_REWARD = 10;

    void OnOpen(IPanelArgs* args) override;
    void OnClose(bool fromStack, IPanelArgs* args) override;

private:
    void OnGetAward();
    TTSubscribeType m_type = TTSubscribeType::Default;
};

}  // namespace kickvane
