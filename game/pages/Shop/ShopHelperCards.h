#pragma once

#include "game/pages/Shop/ShopItemConfigurer.h"

namespace kickvane {

class ShopAgentConfigurer : public ShopItemConfigurer {
public:
    void SetConfig(const std::string& itemId, ShopBaseGUI* shop) { SetResourceGUIProperties(itemId, shop); }

protected:
    void SetSpecificResourceConfiguration(const std::string& itemId) override;
    const ComprableItem* EquippedItem() const override;
};

class ShopTrainerConfigurer : public ShopItemConfigurer {
public:
    void SetConfig(const std::string& itemId, ShopBaseGUI* shop) { SetResourceGUIProperties(itemId, shop); }

protected:
    void SetSpecificResourceConfiguration(const std::string& itemId) override;
    const ComprableItem* EquippedItem() const override;
};

}  // namespace kickvane
