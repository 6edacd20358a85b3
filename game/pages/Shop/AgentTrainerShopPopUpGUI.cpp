#include "game/pages/Shop/AgentTrainerShopPopUpGUI.h"

#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Shop/ShopHelperCards.h"

namespace kickvane {

ENGINE_COMPONENT(AgentTrainerShopPopUpGUI);

// Each item's card in its slot. One that was made once stays.
template <typename Card, typename Items>
void AgentTrainerShopPopUpGUI::SetUpAll(const char* name, const Items& items) {
    int number = 0;
    for (const auto& [id, item] : items) {
        engine::SceneObject* slot = ChildOptional("Container_Item_0" + std::to_string(++number));
        if (!slot) continue;
        engine::SceneObject* card = slot->ChildOptional(name);
        if (!card) card = MakeCard(name, *slot);
        if (card) card->Require<Card>().SetConfig(id, this);
    }
}

void AgentTrainerShopPopUpGUI::Fill() {
    const ShopMNG& shop = ShopMNG::Required();
    m_sellsAgents ? SetUpAll<ShopAgentConfigurer>("Container_Shop_Agent", shop.GetAgent())
                  : SetUpAll<ShopTrainerConfigurer>("Container_Shop_Trainer", shop.GetTrainer());
}

void AgentTrainerShopPopUpGUI::Open(bool sellsAgents) {
    m_sellsAgents = sellsAgents;
    Object().SetActive(true);
    FillNow();
}

void AgentTrainerShopPopUpGUI::OpenAgents() {
    ShopMNG::Required().UpdateAgentPrices();
    Open(true);
}

}  // namespace kickvane
