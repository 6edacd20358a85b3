/*
 * Shows agents or trainers in numbered slots of one popup. Opening it makes the cards that are
 * still lacking, notes in LastResource which kind is on show and refills that kind's cards. After
 * a purchase the same refill runs a moment later. Closing clears LastResource, which also marks
 * that neither kind is open.
 */
#include "game/Shop/Screens/AgentTrainerShopPopUpGUI.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "game/Shop/Screens/ShopHelperCards.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

ENGINE_COMPONENT(AgentTrainerShopPopUpGUI);

namespace {

// Slots are numbered from 1 in the order of the table, so the first agent is looked up at
// "Container_Item_01/Container_Shop_Agent". Open counts the same way; the two must agree or cards
// would get another item's data.
template <typename Card, typename Items>
void SetUpAll(const engine::SceneObject& shop, const char* card, const Items& items, ShopBaseGUI* seller) {
    int number = 0;
    for (const auto& [name, item] : items)
        if (const engine::SceneObject* object =
                shop.ChildOptional(engine::format("Container_Item_0{}/{}", ++number, card)))
            object->Require<Card>().SetConfig(name, seller);
}

}  // namespace

// The purchase is booked by then.
void AgentTrainerShopPopUpGUI::UpdateResourceTab() { After(0.1F, &AgentTrainerShopPopUpGUI::Check); }

void AgentTrainerShopPopUpGUI::Check() {
    const ShopMNG& shop = ShopMNG::Required();
    if (LastResource == "agente")
        SetUpAll<ShopAgentConfigurer>(Object(), "Container_Shop_Agent", shop.GetAgent(), this);
    if (LastResource == "trainer")
        SetUpAll<ShopTrainerConfigurer>(Object(), "Container_Shop_Trainer", shop.GetTrainer(), this);
}

// Cards that were made once stay.
template <typename Card, typename Items>
void AgentTrainerShopPopUpGUI::Open(const char* card, const char* resource, const Items& items) {
    int number = 0;
    for (const auto& [name, item] : items) {
        engine::SceneObject* slot = ChildOptional("Container_Item_0" + std::to_string(++number));
        // The number has already moved on, so a skipped slot doesn't shift the items after it.
        if (!slot || slot->ChildOptional(card)) continue;
        if (engine::SceneObject* made = MakeCard(card, *slot)) made->Require<Card>().SetConfig(name, this);
    }
    // Must be set before Check, which picks the cards to refill by it.
    LastResource = resource;
    Object().SetActive(true);
    Check();
}

void AgentTrainerShopPopUpGUI::OpenAgents() {
    ShopMNG::Required().UpdateAgentPrices();
    Open<ShopAgentConfigurer>("Container_Shop_Agent", "agente", ShopMNG::Required().GetAgent());
}

void AgentTrainerShopPopUpGUI::OpenTrainers() {
    Open<ShopTrainerConfigurer>("Container_Shop_Trainer", "trainer", ShopMNG::Required().GetTrainer());
}

void AgentTrainerShopPopUpGUI::Close() {
    Object().SetActive(false);
    // A Check that is still due after closing then matches neither kind and does nothing.
    LastResource.clear();
}

}  // namespace kickvane
