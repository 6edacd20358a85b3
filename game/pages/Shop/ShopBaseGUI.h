#pragma once

#include <string>
#include <vector>

#include "game/career/Shop/IOnBuyListener.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/pages/Shop/ShopCards.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

class ComprableItemWearable;
struct UnlockedItem;

// A screen that sells: it makes the cards for gear and coins, and hears what was bought.
class ShopBaseGUI : public CareerView, public IOnBuyListener {
public:
    // From a card that was set up without a connection.
    virtual void OnNoInternetConnection() {}
    virtual void OnNoBackendConnection() {}

    // --- lists
    // A new card of a template of the shop; none, after an error line, when it can't be loaded.
    static engine::SceneObject* MakeCard(std::string_view name, engine::SceneObject& table);
    static std::string CardOf(const ComprableItemWearable& boots);  // the name of their template
    void SpawnEnergyContainers(engine::SceneObject& table);
    void AddBootsToResourcesTab(ShopCards& cards);
    void AddTrainersToResourcesTab(ShopCards& cards);
    void AddAgentsToResourcesTab(ShopCards& cards);
    // What he has, then what his level is sold, then what the next level will be.
    std::vector<ComprableItemWearable*> GetSortedShopItems() const;
    void SetCoinsGUIProperties(engine::SceneObject& card, const std::string& bundle);

    void OnEquipOwnedItem(const std::string& name) override { IAPHelper::EquipOwnedItem(name); }

protected:
    // Of this kind, for the thing.
    template <typename Card>
    void AddCard(ShopCards& cards, std::string_view name, const std::string& thing) {
        if (engine::SceneObject* card = cards.Next(name, thing)) card->Require<Card>().SetConfig(thing, this);
    }
    static void Reposition(engine::SceneObject* layout);

private:
    void AddBootsCard(ShopCards& cards, const ComprableItemWearable& boots, const UnlockedItem* offer);
};

}  // namespace kickvane
