#include "game/pages/Shop/ShopBaseGUI.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ComprableCoin.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/NameToSpritesAndLocatizationDB.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Shop/ShopBootsConfigurer.h"
#include "game/pages/Shop/ShopDrinkCards.h"
#include "game/pages/Shop/ShopHelperCards.h"
#include "game/widgets/Parts/PriceText.h"

namespace kickvane {

using engine::SceneObject;

SceneObject* ShopBaseGUI::MakeCard(std::string_view name, SceneObject& table) {
    return engine::Instantiate(engine::format("Assets/ArtRes/GameRes/shopcontainers/{}", name), &table);
}

void ShopBaseGUI::Reposition(SceneObject* layout) {
    if (layout && layout->Get<engine::Layout>()) layout->Require<engine::Layout>().Reposition();
}

// --- boots

std::string ShopBaseGUI::CardOf(const ComprableItemWearable& boots) {
    const char* kind = boots.IsEpic() ? "Epic" : boots.IsSpecial() ? "Special" : "Common";
    return engine::format("Container_Shop_Boots_{}", kind);
}

void ShopBaseGUI::AddBootsCard(ShopCards& cards, const ComprableItemWearable& boots, const UnlockedItem* offer) {
    if (SceneObject* card = cards.Next(CardOf(boots), boots.Name()))
        card->Require<ShopBootsConfigurer>().SetConfig(boots, offer, this);
}

void ShopBaseGUI::AddBootsToResourcesTab(ShopCards& cards) {
    ShopMNG& shop = ShopMNG::Required();
    // Pairs that are sold for a while, or in a few pairs.
    for (const UnlockedItem& offer : shop.GetUnlockedItems()) {
        const ComprableItemWearable* boots = shop.GetItems().Get(offer.ItemId);
        if (boots && !boots->OnlyInPack() && boots->DurRest() == 0 && offer.IsOnSale() &&
            boots->UnlockLevel() >= PlayerMNG::Required().Level())
            AddBootsCard(cards, *boots, &offer);
    }
    for (const ComprableItemWearable* boots : GetSortedShopItems())
        if (!boots->IsLimited() || boots->DurRest() > 0) AddBootsCard(cards, *boots, nullptr);  // else only as an offer
}

std::vector<ComprableItemWearable*> ShopBaseGUI::GetSortedShopItems() const {
    const int level = PlayerMNG::Required().Level();
    std::vector<ComprableItemWearable*> sorted, nextLevel;
    for (const auto& [name, boots] : ShopMNG::Required().GetItems()) {
        if (boots->DurRest() > 0 || boots->IsSoldAt(level))
            sorted.push_back(boots);
        else if (boots->IsSoldAt(level + 1))
            nextLevel.push_back(boots);
    }
    sorted.insert(sorted.end(), nextLevel.begin(), nextLevel.end());
    return sorted;
}

// --- energy, trainers, agents, coins

void ShopBaseGUI::SpawnEnergyContainers(SceneObject& table) {
    ShopCards cards(table);
    if (SceneObject* card = cards.Next("Container_Energy_Video_Shop"))
        card->Require<ShopEnergyVideoConfigurer>().SetContainerConfig();
    for (const char* energy : {"EnergyFull", "Energy24"})
        AddCard<ShopEnergyConfigurer>(cards, "Container_Energy_Shop", energy);
    cards.Finish();
}

void ShopBaseGUI::AddTrainersToResourcesTab(ShopCards& cards) {
    for (const auto& [name, trainer] : ShopMNG::Required().GetTrainer())
        AddCard<ShopTrainerConfigurer>(cards, "Container_Shop_Trainer", name);
}

void ShopBaseGUI::AddAgentsToResourcesTab(ShopCards& cards) {
    ShopMNG::Required().UpdateAgentPrices();
    for (const auto& [name, agent] : ShopMNG::Required().GetAgent())
        AddCard<ShopAgentConfigurer>(cards, "Container_Shop_Agent", name);
}

void ShopBaseGUI::SetCoinsGUIProperties(SceneObject& card, const std::string& bundle) {
    using Names = NameToSpritesAndLocatizationDB;
    card.SetName(bundle);
    auto* controller = card.GetOrAdd<ShopResourceData>();
    controller->Init(bundle, ItemTab::COINS, this);
    card.Find<engine::Button>("Button_Buy")->Tapped.Add(controller, &ShopResourceData::OnBuyClick);
    card.Find<engine::Label>("Label_01")->SetText(Names::getItemDescription(bundle));
    card.Find<engine::Label>("Label_Title")->SetText(Names::getItemLocalization(bundle));
    ShowPrice(*card.Find<engine::Label>("Button_Buy/Label_Coins"), ShopMNG::Required().GetCoins().At(bundle)->Price());
    card.Find<engine::Sprite>("Item")->SetSprite(Names::getSpriteName(bundle));
}

}  // namespace kickvane
