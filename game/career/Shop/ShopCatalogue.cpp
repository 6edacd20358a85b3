#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/ComprableApperance.h"
#include "game/career/Shop/ComprableCoin.h"
#include "game/career/Shop/ComprableDrink.h"
#include "game/career/Shop/ComprableEnergy.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ComprablePacks.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

namespace {

// None when the table is missing or broken: the shop sells nothing of it then.
std::vector<engine::Json> RowsOf(const char* table) {
    const std::string address = engine::format("Assets/ArtRes/GameRes/data/Data_Shop_{}", table);
    std::string error;
    const auto rows = engine::Json::Parse(LoadTableText(address).value_or(""), &error);
    if (rows && rows->IsList()) return rows->Items();
    engine::LogError("The shop's table {} is no list: {}", address, error);
    return {};
}

}  // namespace

engine::Task<> ShopMNG::WaitUntilProductsLoadedAsync() {
    co_await engine::Until([this] { return m_productsLoaded; });
}

engine::Task<> ShopMNG::LoadProductsData() {
    co_await engine::NextFrame();
    ReadTables();
    if (OnShopProductsLoadedCallback) OnShopProductsLoadedCallback();
    m_productsLoaded = true;
    OnProductsLoaded();
    m_pendingConnectionCallback = nullptr;
}

template <typename T>
void ShopMNG::Keep(const engine::Json& row, ComprableTable<T>& table) {
    auto record = std::make_unique<T>(row);
    if (record->Name().empty() || m_all.Has(record->Name())) {
        engine::LogError("The shop's tables hold {} without a name of its own; it is left out", record->Name());
        return;
    }
    table[record->Name()] = record.get();
    m_all[record->Name()] = record.get();
    m_records.push_back(std::move(record));
}

void ShopMNG::ReadTables() {
    for (const engine::Json& row : RowsOf("Energy")) {
        if (ComprableEnergy::ParseType(row["Type"].Text()))
            Keep(row, m_energy);
        else
            engine::LogError("{} has the unknown energy type '{}'", row["Name"].Text(), row["Type"].Text());
    }
    for (const engine::Json& row : RowsOf("Boots")) Keep(row, m_boots);
    for (const engine::Json& row : RowsOf("Luxury")) Keep(row, m_luxury);
    for (const engine::Json& row : RowsOf("Agent")) Keep(row, m_agents);
    for (const engine::Json& row : RowsOf("Trainer")) Keep(row, m_trainers);
    for (const engine::Json& row : RowsOf("Drinks")) {
        if (row["ItemType"].Text() == Comprable::DRINK) Keep(row, m_drinks);
        if (row["ItemType"].Text() == Comprable::PACK) Keep(row, m_drinkPacks);
    }
    for (const engine::Json& row : RowsOf("Coins")) Keep(row, m_coins);
    for (const engine::Json& row : RowsOf("Appearance")) Keep(row, m_appearance);
}

std::vector<ComprableItemLuxury*> ShopMNG::GetLuxuryByType(LuxuryType type) const {
    std::vector<ComprableItemLuxury*> found;
    for (const auto& [name, item] : m_luxury)
        if (item->Category() == type) found.push_back(item);
    return found;
}

Comprable* ShopMNG::FindComprable(const std::string& name) const { return m_all.Get(name); }

void ShopMNG::CheckForBackendConnection(std::function<void(bool)> callback) {
    m_backendCallback = std::move(callback);
    if (m_backendCallback) m_backendCallback(true);
}
void ShopMNG::OnBackendConnectionChanged(bool connected) {
    if (m_backendCallback) m_backendCallback(connected);
}
void ShopMNG::CheckForInternetConnection(std::function<void(bool)> callback) {
    m_pendingConnectionCallback = std::move(callback);
}
void ShopMNG::OnConnectionStatusChanged(int) {
    if (const auto callback = std::exchange(m_pendingConnectionCallback, nullptr)) callback(true);
}

}  // namespace kickvane
