#pragma once

#include "engine/scene/Component.h"
#include "game/career/Rewards/Crate.h"

namespace kickvane {

class ShopBaseGUI;

// Tells what a crate may hold and how likely that is, and sells it.
class PopupInfoCrate : public engine::Component {
public:
    void SetCrateInfo(const Crate& crate, ShopBaseGUI* shop);

    void OnBuyButtonClick();
    void OnProbabilityButtonClick();
    void OnClose() { Object().Destroy(); }

    void OnCreated() override;

private:
    void ListContent();
    void GoToShop();
    void GiveCrateGiftToPlayer();

    Crate m_Crate;
    engine::Ref<ShopBaseGUI> m_shopGUI;
};

}  // namespace kickvane
