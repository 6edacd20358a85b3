/*
 * Reads the shop's tables into the catalogue and answers lookups in it. Loading collects the text
 * of every table, turns the rows into records and files each record both in the table of its kind
 * and in one table of all names. Only then are the waiting parts of the game told. One list owns
 * the records; the tables hold plain pointers into it, so a pointer is good for as long as that
 * list keeps its record.
 */
#include "game/Shop/ShopMNG.h"

#include <array>

#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "game/Framework/TableLoading.h"

namespace kickvane {

namespace {

// The enum below must list the same tables in the same order, since its values index both this
// array and the loaded texts.
constexpr std::array Tables{"Boots", "Agent", "Coins", "Luxury", "Trainer", "Drinks", "Energy", "Appearance"};
enum Table { BootsTable, AgentTable, CoinsTable, LuxuryTable, TrainerTable, DrinksTable, EnergyTable, AppearanceTable };

std::string AddressOf(int table) {
    return engine::format("Assets/ArtRes/GameRes/data/Data_Shop_{}", Tables[static_cast<std::size_t>(table)]);
}

// The fields are named because so many neighbours share a type and could be swapped unnoticed.
// They must stand in the order in which Row declares them, or this won't compile.
ComprableItemWearable::Row BootsRow(const engine::Json& row) {
    return {.name = row["Name"].Text(),
            .durMax = row["DurMax"].Int(),
            .durRest = row["DurRest"].Int(),
            .category = row["Category"].Int(),
            .level = row["Level"].Int(),
            .unlockLevel = row["UnlockLevel"].Int(),
            .power = row["Power"].Int(),
            .vision = row["Vision"].Int(),
            .technique = row["Technique"].Int(),
            .freekicks = row["Freekicks"].Int(),
            .price = row["Price"].Float(),
            .needGems = row["NeedGems"].Flag(),
            .starman = row["Starman"].Int(),
            .goals = row["Goals"].Int(),
            .stock = row["Stock"].Int(),
            .time = row["Time"].Int(),
            .spriteName = row["SpriteName"].Text(),
            .materialId = row["MaterialID"].Int(),
            .localizationKey = row["Localization"].Text(),
            .onlyInPack = row["OnlyInPack"].Flag()};
}

ComprableItemLuxury::Row LuxuryRow(const engine::Json& row) {
    return {.name = row["Name"].Text(),
            .durRest = row["DurRest"].Int(),
            .durMax = row["DurMax"].Int(),
            .energy = row["Energy"].Int(),
            .luxury = row["Luxury"].Int(),
            .category = row["Category"].Int(),
            .fansBonus = row["FansBonus"].Int(),
            .teamBonus = row["TeamBonus"].Int(),
            .coachBonus = row["CoachBonus"].Int(),
            .price = row["Price"].Float(),
            .needGems = row["NeedGems"].Flag(),
            .duplicatedRewardHC = row["DuplicatedRewardHC"].Int(),
            .duplicatedRewardSC = row["DuplicatedRewardSC"].Int()};
}

ComprableApperance::Row AppearanceRow(const engine::Json& row) {
    return {.name = row["Name"].Text(),
            .localizationKey = row["Localization"].Text(),
            .spriteAndModelId = row["SpriteAndModelId"].Text(),
            .rarity = row["Rarity"].Text(),
            .lockReason = row["LockReason"].Text(),
            .duplicatedRewardHC = row["DuplicatedRewardHC"].Int(),
            .duplicatedRewardSC = row["DuplicatedRewardSC"].Int(),
            .price = row["Price"].Float(),
            .category = row["Category"].Int(),
            .unlockLevel = row["UnlockLevel"].Int(),
            .unlockLikes = row["UnlockLikes"].Int(),
            .needGems = row["NeedGems"].Flag()};
}

std::vector<std::string> TextsOf(const engine::Json& list) {
    std::vector<std::string> texts;
    for (const engine::Json& item : list.Items()) texts.push_back(item.Text());
    return texts;
}

}  // namespace

engine::Task<> ShopMNG::WaitUntilProductsLoadedAsync() {
    // Goes on at once when the products are already loaded, so it can be awaited at any time.
    co_await engine::Until([this] { return m_productsLoaded; });
}

engine::Task<> ShopMNG::LoadProductsData() {
    co_await engine::NextFrame();
    std::vector<std::string> texts;
    for (int table = 0; table < static_cast<int>(Tables.size()); ++table) {
        auto text = LoadTableText(AddressOf(table));
        if (!text) engine::LogError("The shop's table {} is missing; it sells none of these", AddressOf(table));
        // A missing table becomes an empty list instead of being skipped. Otherwise the texts
        // after it would move up by one, and the energy's index 6 would point at the appearance
        // table.
        texts.push_back(text ? std::move(*text) : "[]");
    }
    ReadTables(texts);
    // Runs while m_productsLoaded is still false, so code that awaits the products goes on after
    // this callback and not before.
    if (OnShopProductsLoadedCallback) OnShopProductsLoadedCallback();
    // Set before OnProductsLoaded, so whoever reacts to that already finds the shop ready.
    m_productsLoaded = true;
    OnProductsLoaded();
    // A connection callback that is still waiting is dropped without being called.
    m_pendingConnectionCallback = nullptr;
}

template <typename T>
void ShopMNG::Keep(std::unique_ptr<T> record, ComprableTable<T>& table) {
    // Names must be unique across all tables, not just within one, because FindComprable searches
    // by name alone. The first one read wins: a boot named like an energy is left out, as the
    // energies are read first.
    if (record->Name().empty() || m_all.Has(record->Name())) {
        engine::LogError("The shop's tables hold {} without a name of its own; it is left out", record->Name());
        return;
    }
    // The pointers are taken before the record moves into m_records; after the move record would
    // be null.
    table[record->Name()] = record.get();
    m_all[record->Name()] = record.get();
    m_records.push_back(std::move(record));
}

void ShopMNG::ReadTables(const std::vector<std::string>& texts) {
    const auto read = [&](Table table, auto readRow) {
        std::string error;
        const auto rows = engine::Json::Parse(texts[table], &error);
        // A table that can't be read or isn't a list leaves only its own kind empty; the others
        // are still read.
        if (!rows || !rows->IsList()) {
            engine::LogError("The shop's table {} is no list: {}", AddressOf(table), error);
            return;
        }
        for (const engine::Json& row : rows->Items()) readRow(row);
    };
    read(EnergyTable, [&](const engine::Json& row) {
        // An unknown type costs only this row, since the return leaves the row's function and not
        // the table's loop.
        const auto type = ComprableEnergy::ParseType(row["Type"].Text());
        if (!type) {
            engine::LogError("{} has the unknown energy type '{}'", row["Name"].Text(), row["Type"].Text());
            return;
        }
        Keep(std::make_unique<ComprableEnergy>(row["Name"].Text(), *type, row["MaxPurchases"].Int(),
                                               row["NeedGems"].Flag(), row["Energy"].Int(), row["SkillPoints"].Int(),
                                               row["SocialPoints"].Int(), row["Price"].Float()),
             m_energy);
    });
    read(BootsTable,
         [&](const engine::Json& row) { Keep(std::make_unique<ComprableItemWearable>(BootsRow(row)), m_boots); });
    read(LuxuryTable,
         [&](const engine::Json& row) { Keep(std::make_unique<ComprableItemLuxury>(LuxuryRow(row)), m_luxury); });
    read(AgentTable, [&](const engine::Json& row) {
        Keep(std::make_unique<ComprableItemPersonalAgent>(row["Name"].Text(), row["DurMax"].Int(), row["DurRest"].Int(),
                                                          row["BonusSalary"].Int(), row["BonusGoals"].Int(),
                                                          row["BonusAssists"].Int(), row["BonusSponsors"].Int(),
                                                          row["Price"].Float(), row["NeedGems"].Flag()),
             m_agents);
    });
    read(TrainerTable, [&](const engine::Json& row) {
        // Here DurRest comes before DurMax, while the agent's constructor above takes them the
        // other way round. Both are whole numbers, so the compiler wouldn't notice a swap.
        Keep(std::make_unique<ComprableItemPersonalTrainer>(
                 row["Name"].Text(), row["DurRest"].Int(), row["DurMax"].Int(), row["EnergyRecovery"].Int(),
                 row["TrainingEnergyDiscount"].Int(), row["ExtraTrainings"].Int(), row["NeedGems"].Flag(),
                 row["Price"].Float()),
             m_trainers);
    });
    read(DrinksTable, [&](const engine::Json& row) {
        // One table holds two kinds, which go to separate tables; a row of any other kind is
        // passed over without a message.
        const std::string& kind = row["ItemType"].Text();
        if (kind == Comprable::DRINK)
            Keep(std::make_unique<ComprableDrink>(row["Name"].Text(), row["Amount"].Int(), row["Energy"].Int(),
                                                  row["Skill"].Flag(), row["Relationship"].Flag(), row["IsBote"].Flag(),
                                                  row["NeedGems"].Flag(), row["Price"].Float()),
                 m_drinks);
        else if (kind == Comprable::PACK)
            Keep(std::make_unique<ComprablePacks>(row["Name"].Text(), row["Price"].Float(), row["NeedGems"].Flag(),
                                                  TextsOf(row["ContentIds"])),
                 m_drinkPacks);
    });
    read(CoinsTable, [&](const engine::Json& row) {
        Keep(std::make_unique<ComprableCoin>(row["Name"].Text(), row["Price"].Int(), row["Amount"].Int()), m_coins);
    });
    read(AppearanceTable, [&](const engine::Json& row) {
        Keep(std::make_unique<ComprableApperance>(AppearanceRow(row)), m_appearance);
    });
}

std::vector<ComprableItemLuxury*> ShopMNG::GetLuxuryByType(LuxuryType type) const {
    std::vector<ComprableItemLuxury*> found;
    // The result is built anew for each call and is empty when nothing matches; its pointers still
    // belong to the shop.
    for (const auto& [name, item] : m_luxury)
        if (item->Category() == type) found.push_back(item);
    return found;
}

Comprable* ShopMNG::FindComprable(const std::string& name) const { return m_all.Get(name); }

void ShopMNG::CheckForBackendConnection(std::function<void(bool)> callback) {
    // Kept as well as answered at once, so the same callback hears of later changes too. A new
    // call replaces it, and an empty callback ends the reports.
    m_backendCallback = std::move(callback);
    if (m_backendCallback) m_backendCallback(true);
}
void ShopMNG::OnBackendConnectionChanged(bool connected) {
    if (m_backendCallback) m_backendCallback(connected);
}
void ShopMNG::CheckForInternetConnection(std::function<void(bool)> callback) {
    // Only one can wait: a second call replaces the first, which is then never answered.
    m_pendingConnectionCallback = std::move(callback);
}
void ShopMNG::OnConnectionStatusChanged(int) {
    // Taken out before it is called, so it runs once, and a new one it registers from inside isn't
    // wiped.
    if (const auto callback = std::exchange(m_pendingConnectionCallback, nullptr)) callback(true);
}

}  // namespace kickvane
