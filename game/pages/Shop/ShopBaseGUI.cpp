#include "game/pages/Shop/ShopBaseGUI.h"

#include "engine/core/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/NameToSpritesAndLocatizationDB.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Shop/ShopBootsConfigurer.h"
#include "game/pages/Shop/ShopDrinkCards.h"
#include "game/pages/Shop/ShopHelperCards.h"
#include "game/widgets/Parts/PriceText.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using engine::SceneObject;

bool ShopBaseGUI::MayFill() const { return !engine::Input::IsPressed() && !OvPopUpMNG::Required().WaitsForAnswer(); }

SceneObject* ShopBaseGUI::MakeCard(std::string_view name, SceneObject& table) {
    return engine::Instantiate(engine::format("Assets/ArtRes/GameRes/shopcontainers/{}", name), &table);
}

void ShopBaseGUI::Reposition(SceneObject* layout) {
    if (layout && layout->Get<engine::Layout>()) layout->Require<engine::Layout>().Reposition();
}

// --- boots

SceneObject* ShopBaseGUI::MakeBootsCard(const ComprableItemWearable& boots, SceneObject& table) {
    const char* kind = boots.IsEpic() ? "Epic" : boots.IsSpecial() ? "Special" : "Common";
    return MakeCard(engine::format("Container_Shop_Boots_{}", kind), table);
}

void ShopBaseGUI::AddBootsToResourcesTab(SceneObject& table) {
    AddOffers(table);
    for (const ComprableItemWearable* boots : GetSortedShopItems()) {
        if (boots->IsLimited() && boots->DurRest() < 1) continue;  // only as an offer
        SceneObject* card = MakeBootsCard(*boots, table);
        if (!card) continue;
        card->Require<ShopBootsConfigurer>().SetConfig(*boots, nullptr, this);
        ShowTweenIfNeeded(boots->Name(), *card);
        if (boots->Name() == CenteredBootsID) m_centeredContainer = card;
    }
}

// Pairs that are sold for a while, or in a few pairs.
void ShopBaseGUI::AddOffers(SceneObject& table) {
    const ShopMNG& shop = ShopMNG::Required();
    for (const UnlockedItem& offer : ShopMNG::Required().GetUnlockedItems()) {
        const ComprableItemWearable* boots = shop.GetItems().Get(offer.ItemId);
        if (!boots || boots->OnlyInPack() || boots->DurRest() != 0 || !offer.IsOnSale() ||
            boots->UnlockLevel() < PlayerMNG::Required().Level())
            continue;
        SceneObject* card = MakeBootsCard(*boots, table);
        if (!card) continue;
        card->Require<ShopBootsConfigurer>().SetConfig(*boots, &offer, this);
        ShowTweenIfNeeded(offer.ItemId, *card);
    }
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

std::string ShopBaseGUI::PairOnShelf() const {
    for (const ComprableItemWearable* boots : GetSortedShopItems())
        if (boots->DurRest() > 0) return boots->Name();
    return "";
}

// --- energy, trainers, agents, coins

void ShopBaseGUI::SpawnEnergyContainers(SceneObject& table) {
    table.DestroyChildren();
    if (SceneObject* card = MakeCard("Container_Energy_Video_Shop", table))
        card->Require<ShopEnergyVideoConfigurer>().SetContainerConfig();
    for (const char* energy : {"EnergyFull", "Energy24"})
        AddCard<ShopEnergyConfigurer>(table, "Container_Energy_Shop", energy);
    Reposition(&table);
}

void ShopBaseGUI::AddTrainersToResourcesTab(SceneObject& table) {
    for (const auto& [name, trainer] : ShopMNG::Required().GetTrainer())
        AddCard<ShopTrainerConfigurer>(table, "Container_Shop_Trainer", name);
}

void ShopBaseGUI::AddAgentsToResourcesTab(SceneObject& table) {
    ShopMNG::Required().UpdateAgentPrices();
    for (const auto& [name, agent] : ShopMNG::Required().GetAgent())
        AddCard<ShopAgentConfigurer>(table, "Container_Shop_Agent", name);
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

// --- after a purchase

void ShopBaseGUI::ShowTweenIfNeeded(const std::string& name, SceneObject& card) {
    if (m_lastBoughtItemId != name) return;
    m_lastBoughtItemId.clear();
    card.Require<ShopResourceData>().ShowTween();
}

}  // namespace kickvane
