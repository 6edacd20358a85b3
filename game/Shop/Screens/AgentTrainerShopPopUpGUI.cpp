#include "game/Shop/Screens/AgentTrainerShopPopUpGUI.h"

#include "engine/core/Text.h"
#include "game/Shop/Screens/ShopHelperCards.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

ENGINE_COMPONENT(AgentTrainerShopPopUpGUI);

namespace {

template <typename Card, typename Items>
void SetUpAll(const engine::SceneObject& shop, const char* card, const Items& items, ShopBaseGUI* seller) {
    int number = 0;
    for (const auto& [name, item] : items)
        if (const engine::SceneObject* object = shop.Child(engine::format("Container_Item_0{}/{}", ++number, card)))
            object->Get<Card>()->SetConfig(name, seller);
}

}  // namespace

// The purchase is booked by then.
void AgentTrainerShopPopUpGUI::UpdateResourceTab() { After(0.1F, &AgentTrainerShopPopUpGUI::Check); }

void AgentTrainerShopPopUpGUI::Check() {
    const ShopMNG& shop = *ShopMNG::Instance();
    if (LastResource == "agente")
        SetUpAll<ShopAgentConfigurer>(Object(), "Container_Shop_Agent", shop.GetAgent(), this);
    if (LastResource == "trainer")
        SetUpAll<ShopTrainerConfigurer>(Object(), "Container_Shop_Trainer", shop.GetTrainer(), this);
}

}  // namespace kickvane
