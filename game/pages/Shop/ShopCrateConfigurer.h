#pragma once

#include "engine/scene/Component.h"
#include "game/career/Rewards/Crate.h"

namespace kickvane {

class ShopBaseGUI;

// A crate in the shop. A tap tells what it may hold.
class ShopCrateConfigurer : public engine::Component {
public:
    static constexpr int CRATE_BIG_COST = 50, CRATE_ELITE_COST = 100, CRATE_CHAMPION_COST = 75;  // gems

    void SetConfig(ShopBaseGUI* shop, Crate::Type type, bool connected);
    // Without a connection the card is grey and takes no tap.
    void Refresh(bool connected);
    void ShowCrateContent();

    static std::string NameOf(Crate::Type type);

protected:
    engine::Ref<ShopBaseGUI> m_shopGUI;
    Crate m_Crate;
};

}  // namespace kickvane
