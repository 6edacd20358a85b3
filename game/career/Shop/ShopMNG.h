#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"
#include "engine/core/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"

namespace kickvane {

class Comprable;
class ComprableApperance;
class ComprableCoin;
class ComprableDrink;
class ComprableEnergy;
class ComprableItemLuxury;
class ComprableItemPersonalAgent;
class ComprableItemPersonalTrainer;
class ComprableItemWearable;
class ComprablePacks;
enum class LuxuryType;

// Records by name, in the order of their table. They are never none, and live as long as the shop.
template <typename T>
using ComprableTable = engine::OrderedMap<std::string, T*>;

// One thing that he must have done before boots are sold to him.
struct BootsCondition {
    const char* name;
    int needed, reached;
    bool IsMet() const { return reached >= needed; }
    bool IsLevel() const { return name == std::string_view("Level"); }
};

// Boots that are sold for a while or in a few pairs only, from the moment the player could buy them.
struct UnlockedItem {
    enum Condition { ByStock = 1, ByTime = 2 };
    int CurrentCondition = 0;
    int CurrentStock = 0;
    engine::DateTime ExpireTime;  // UTC
    std::string ItemId;
    bool IsOnSale() const;
};

// The catalogue with all prices, and what the player may still buy of it.
class ShopMNG : public engine::Component, public engine::Single<ShopMNG> {
public:
    // --- catalogue
    bool ProductsLoaded() const { return m_productsLoaded; }
    engine::Event<> OnProductsLoaded;
    std::function<void()> OnShopProductsLoadedCallback;  // before the prices are scaled
    engine::Task<> WaitUntilProductsLoadedAsync();
    engine::Task<> LoadProductsData();

    const ComprableTable<ComprableDrink>& GetDrinks() const { return m_drinks; }
    const ComprableTable<ComprablePacks>& GetDrinksPacks() const { return m_drinkPacks; }
    const ComprableTable<ComprableEnergy>& GetEnergyItems() const { return m_energy; }
    const ComprableTable<ComprableItemWearable>& GetItems() const { return m_boots; }
    const ComprableTable<ComprablePacks>& GetItemPacks() const { return m_itemPacks; }  // no table lists any
    const ComprableTable<ComprableItemLuxury>& GetLuxury() const { return m_luxury; }
    const ComprableTable<ComprableCoin>& GetCoins() const { return m_coins; }
    const ComprableTable<ComprableItemPersonalTrainer>& GetTrainer() const { return m_trainers; }
    const ComprableTable<ComprableItemPersonalAgent>& GetAgent() const { return m_agents; }
    const ComprableTable<ComprableApperance>& GetAppearance() const { return m_appearance; }
    const ComprableTable<Comprable>& GetAllComprables() const { return m_all; }
    std::vector<ComprableItemLuxury*> GetLuxuryByType(LuxuryType type) const;
    Comprable* FindComprable(const std::string& name) const;  // none when there is no such item

    void CheckForBackendConnection(std::function<void(bool)> callback);
    void OnBackendConnectionChanged(bool connected);
    void CheckForInternetConnection(std::function<void(bool)> callback);
    void OnConnectionStatusChanged(int status);

    // --- prices
    int CoinsScale() const { return m_coinsScale; }  // coins in one unit of the tables; 0 until they are loaded
    void UpdateItemsPrices();
    void UpdateAgentPrices();
    void UpdateItemPricesOnSalaryChange();
    static int CostOf(const Comprable& item);  // a luxury good that he owns is repaired, all else is bought
    bool CanAfford(const std::string& name) const;
    int GetPriceOfEnergyOne(const ComprableEnergy& item) const;
    std::vector<int> GetEnergyOnePrices(const ComprableEnergy& item) const;
    static int GetLowestMultiple(float number, int multiple);
    int SellCoins(const std::string& name);  // for gems. Gives how many he got, in units of the tables

    // --- boots: each condition must be met before he can buy them
    static std::array<BootsCondition, 3> ConditionsOf(const ComprableItemWearable& boots);

    // --- those sold for a while or in a few pairs: listed once he can buy them, and for good
    bool UnlockedProductsDataLoaded() const { return m_unlockedLoaded; }
    void UpdateUnlockedProductsData(bool forceSave);
    bool IsNewUnlockedItem(const std::string& name) const;
    bool IsUnlockableItem(const std::string& name) const { return !IsNewUnlockedItem(name); }
    void LoadUnlockedProductsData(int profile);
    void SetUnlockedProductList(std::vector<UnlockedItem> items) { m_unlockedItems = std::move(items); }
    std::vector<UnlockedItem>& GetUnlockedItems() { return m_unlockedItems; }
    void TakeFromLimitedStock(const std::string& name);  // a pair was sold

    // --- things with a limit: none is sold that has one, and no new day would reset the counts
    bool ReachedMaxPurchases(const std::string& name) const;
    void UpdatePurchasedItems(const std::string& name);
    void SaveDailyPurchasedItems();
    void LoadDailyPurchasedItems(int profile);
    const engine::OrderedMap<std::string, int>& GetCurrentDailyPurchases() const { return m_purchases; }
    void SetPurchasedProducts(engine::OrderedMap<std::string, int> counts) { m_purchases = std::move(counts); }
    engine::DateTime LastTimeChecked() const { return m_lastTimeChecked; }
    void SetLastTimeChecked(engine::DateTime time) { m_lastTimeChecked = time; }

    void OnCreated() override;
    void OnStart() override;

private:
    engine::Task<> StartUp();
    void OnProfileLoaded(int profile);
    void ForgetPurchases();
    template <typename T>
    void Keep(const engine::Json& row, ComprableTable<T>& table);
    void ReadTables();
    int UnlockedSponsors() const;

    std::vector<std::unique_ptr<Comprable>> m_records;
    ComprableTable<ComprableDrink> m_drinks;
    ComprableTable<ComprablePacks> m_drinkPacks, m_itemPacks;
    ComprableTable<ComprableEnergy> m_energy;
    ComprableTable<ComprableItemWearable> m_boots;
    ComprableTable<ComprableItemLuxury> m_luxury;
    ComprableTable<ComprableCoin> m_coins;
    ComprableTable<ComprableItemPersonalTrainer> m_trainers;
    ComprableTable<ComprableItemPersonalAgent> m_agents;
    ComprableTable<ComprableApperance> m_appearance;
    ComprableTable<Comprable> m_all;

    std::vector<UnlockedItem> m_unlockedItems;
    engine::OrderedMap<std::string, int> m_purchases;
    engine::DateTime m_lastTimeChecked;
    std::function<void(bool)> m_backendCallback, m_pendingConnectionCallback;
    int m_coinsScale = 0;
    bool m_productsLoaded = false, m_unlockedLoaded = false;
};

}  // namespace kickvane
