#pragma once

#include "game/pages/Shop/ShopBaseGUI.h"

namespace kickvane {

// The small shops for agents and trainers after a match: LastResource says which. Their cards lie below
// "Container_Item_01", "Container_Item_02"…
class AgentTrainerShopPopUpGUI : public ShopBaseGUI {
public:
    void OpenAgents();
    void OpenTrainers();
    void Close();

protected:
    void Fill() override;

private:
    template <typename Card, typename Items>
    void SetUpAll(const char* card, const Items& items);
    void Open(const char* resource);
};

}  // namespace kickvane
