#pragma once

#include "game/pages/Shop/ShopBaseGUI.h"

namespace kickvane {

// A small shop over a page, for agents or trainers. Their cards lie below "Container_Item_01", "Container_Item_02"…
class AgentTrainerShopPopUpGUI : public ShopBaseGUI {
public:
    void OpenAgents();
    void OpenTrainers() { Open(false); }
    void Close() { Object().SetActive(false); }

protected:
    void Fill() override;

private:
    template <typename Card, typename Items>
    void SetUpAll(const char* card, const Items& items);
    void Open(bool sellsAgents);

    bool m_sellsAgents = false;
};

}  // namespace kickvane
