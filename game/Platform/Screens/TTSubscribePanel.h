#pragma once

#include "game/Framework/UIPanelEntity.h"
#include "game/Platform/MiniGame/PlatformSystems.h"

namespace kickvane {

enum class TTSubscribeType { Default, Energy, FreeAward };

class TTSubscribePanelArgs : public IPanelArgs {
public:
    TTSubscribeType Type = TTSubscribeType::Default;
    static TTSubscribePanelArgs* Create(TTSubscribeType type);
    void Clear() override { Type = TTSubscribeType::Default; }
};

// Asks the player to follow the game's cards on the platform, and pays him for it.
class TTSubscribePanel : public UIPanelEntity {
public:
    static constexpr int SUBSCRIBE_GEM_REWARD = 10;

    void OnInit(IPanelArgs* args) override;
    void OnOpen(IPanelArgs* args) override;
    void OnClose(bool fromStack, IPanelArgs* args) override;

private:
    void OnSubscribe();
    void OnGetAward();
    bool IsPaid() const;
    TTSubscribeType m_type = TTSubscribeType::Default;
    RequestFeedSubscribeBuilder m_request;
};

}  // namespace kickvane
