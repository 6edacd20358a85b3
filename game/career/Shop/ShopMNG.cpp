#include "game/career/Shop/ShopMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableCoin.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/NameToSpritesAndLocatizationDB.h"
#include "game/career/Shop/Purse.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

namespace {

const CareerFile UnlockedFile("Shop_Items");
const CareerFile PurchasesFile("Shop_Purchases");

}  // namespace

void ShopMNG::OnCreated() { NameToSpritesAndLocatizationDB::Invalidate(); }

void ShopMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &ShopMNG::OnProfileLoaded);
    Run(StartUp());
}

engine::Task<> ShopMNG::StartUp() {
    co_await LoadProductsData();
    m_coinsScale = 50;
    UpdateItemsPrices();
    UpdateAgentPrices();
}

void ShopMNG::OnProfileLoaded(int profile) {
    LoadUnlockedProductsData(profile);
    LoadDailyPurchasedItems(profile);
}

// --- boots sold for a while or in a few pairs

bool UnlockedItem::IsOnSale() const {
    return CurrentCondition == ByTime ? engine::Clock::UtcNow() < ExpireTime : CurrentStock >= 1;
}

std::array<BootsCondition, 3> ShopMNG::ConditionsOf(const ComprableItemWearable& boots) {
    const DataManager& career = DataManager::Required();
    return {{{"Level", boots.UnlockLevel(), Purse::Required().Level()},
             {"Goals", boots.Goals(), career.CareerTotal(&Statistics::Goals)},
             {"Starman", boots.Starman(), career.CareerTotal(&Statistics::Starman)}}};
}

void ShopMNG::UpdateUnlockedProductsData(bool forceSave) {
    if (!m_unlockedLoaded) return;
    bool appended = false;
    for (const auto& [name, boots] : m_boots) {
        if (!boots->IsLimited() || !IsNewUnlockedItem(name) ||
            !std::ranges::all_of(ConditionsOf(*boots), &BootsCondition::IsMet))
            continue;
        m_unlockedItems.push_back(
            {.CurrentCondition = boots->Time() >= 1 ? UnlockedItem::ByTime : UnlockedItem::ByStock,
             .CurrentStock = boots->Stock(),
             .ExpireTime = engine::Clock::UtcNow() + engine::TimeSpan::Hours(boots->Time()),
             .ItemId = name});
        appended = true;
    }
    if ((appended || forceSave) && !m_unlockedItems.empty())
        UnlockedFile.Save(JsonSerializer::SerializeUnlockedProducts(m_unlockedItems),
                          "ShopMNG.UpdateUnlockedProductsData");
}

bool ShopMNG::IsNewUnlockedItem(const std::string& name) const {
    return std::ranges::none_of(m_unlockedItems, [&](const UnlockedItem& item) { return item.ItemId == name; });
}

void ShopMNG::TakeFromLimitedStock(const std::string& name) {
    const auto sold = std::ranges::find(m_unlockedItems, name, &UnlockedItem::ItemId);
    if (sold == m_unlockedItems.end()) return;
    sold->CurrentStock = std::max(0, sold->CurrentStock - 1);
    UpdateUnlockedProductsData(true);
}

void ShopMNG::LoadUnlockedProductsData(int profile) {
    m_unlockedItems.clear();
    UnlockedFile.Load(profile, &JsonSerializer::DeserializeUnlockedItems);
    m_unlockedLoaded = true;
}

int ShopMNG::SellCoins(const std::string& name) {
    const ComprableCoin* coins = GetCoins().Get(name);
    if (!coins || !CanAfford(name)) return 0;
    Purse& purse = Purse::Required();
    purse.Pay(*coins);
    purse.AddCoins(coins->Amount() * m_coinsScale);
    return coins->Amount();
}

// --- things with a limit

bool ShopMNG::ReachedMaxPurchases(const std::string& name) const {
    const Comprable* item = FindComprable(name);
    return item && item->MaxPurchases() > 0 && item->CurrentPurchases() >= item->MaxPurchases();
}

void ShopMNG::UpdatePurchasedItems(const std::string& name) {
    Comprable* item = FindComprable(name);
    if (!item || item->MaxPurchases() <= 0) return;
    item->IncrementCurrentPurchases();
    m_purchases[name] = m_purchases.Has(name) ? item->CurrentPurchases() : 1;
    item->UpdateIncreasingPrice();
    SaveDailyPurchasedItems();
}

void ShopMNG::SaveDailyPurchasedItems() {
    PurchasesFile.Save(JsonSerializer::SerializeDailyPurchasedProducts(m_purchases), "ShopMNG.SaveDailyPurchasedItems");
}

// Nothing of the career before this one stays in the records.
void ShopMNG::ForgetPurchases() {
    for (const auto& [name, count] : m_purchases) {
        Comprable* item = FindComprable(name);
        if (!item) continue;
        item->ResetCurrentPurchases();
        item->UpdateIncreasingPrice();
    }
    m_purchases.Clear();
    m_lastTimeChecked = {};
}

void ShopMNG::LoadDailyPurchasedItems(int profile) {
    if (!PurchasesFile.Load(profile, [this] { ForgetPurchases(); }, &JsonSerializer::DeserializePurchasedItems))
        SaveDailyPurchasedItems();
    for (const auto& [name, count] : m_purchases)
        if (Comprable* item = FindComprable(name)) item->UpdateIncreasingPrice();
}

ENGINE_LASTING(ShopMNG);

}  // namespace kickvane
