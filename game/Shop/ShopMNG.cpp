/*
 * Holds the shop's catalogue in memory, prices it, and keeps the career's limited boots and
 * purchase counts. OnStart runs StartUp, which reads the tables, scales the prices and then takes
 * up a profile that arrived too early. Keep puts the records into m_records, which owns them,
 * while m_all and the tables by kind hold plain pointers to the same objects, so a price set
 * through one is seen through the others. Unlocks and purchases are loaded per profile after the
 * catalogue and saved to their own career files when they change.
 */
#include "game/Shop/ShopMNG.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/storage/Content.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "game/Career/CareerFile.h"
#include "game/Career/Contract.h"
#include "game/Career/PatrocinadoresMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/ProgressionMNG.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Shop/NameToSpritesAndLocatizationDB.h"
#include "game/World/DataManager.h"
#include "game/World/JsonSerializer.h"
#include "game/World/OvValues.h"

namespace kickvane {

namespace {

const CareerFile UnlockedFile("Shop_Items", {.toCloud = true});
const CareerFile PurchasesFile("Shop_Purchases", {.toCloud = true});

constexpr std::array Tables{"Boots", "Agent", "Coins", "Luxury", "Trainer", "Drinks", "Energy", "Appearance"};
// Each value is a position in Tables and in the texts that LoadProductsData gathers, so the enum
// and Tables must keep the same order: TrainerTable is 4, and Tables[4] is "Trainer".
enum Table { BootsTable, AgentTable, CoinsTable, LuxuryTable, TrainerTable, DrinksTable, EnergyTable, AppearanceTable };

std::string AddressOf(int table) {
    return engine::format("Assets/ArtRes/GameRes/data/Data_Shop_{}", Tables[static_cast<std::size_t>(table)]);
}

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

void ShopMNG::OnCreated() { NameToSpritesAndLocatizationDB::Invalidate(); }

// The callback is added before the loading starts, so a profile that comes in the meantime still
// reaches OnProfileLoaded, which parks it in m_profileWaiting.
void ShopMNG::OnStart() {
    if (ProfileManager* profiles = ProfileManager::Instance())
        profiles->OnProfileLoadedCallback.AddOnce(this, &ShopMNG::OnProfileLoaded);
    Run(StartUp());
}

// The order matters: the scale must be set before prices are multiplied by it, and the salary
// prices come after the plain scaling because they replace what it gave the drinks. Without loaded
// player stats the drinks keep their scaled prices for now.
engine::Task<> ShopMNG::StartUp() {
    co_await LoadProductsData();
    m_coinsScale = 50;
    UpdateItemsPrices();
    UpdateAgentPrices();
    if (PlayerMNG* player = PlayerMNG::Instance(); player && player->PlayerStatsLoaded())
        UpdateItemPricesOnSalaryChange();
    // A negative number means that no profile waits. The exchange empties the slot before the
    // call.
    if (m_profileWaiting >= 0) OnProfileLoaded(std::exchange(m_profileWaiting, -1));
}

// Purchase counts and increasing prices live on the catalogue's records, so a profile can't be
// applied before these exist. Until then its number is kept, and a later one overwrites it.
void ShopMNG::OnProfileLoaded(int profile) {
    if (!m_productsLoaded) {
        m_profileWaiting = profile;
        return;
    }
    LoadUnlockedProductsData(profile);
    LoadDailyPurchasedItems(profile);
}

// --- catalogue

engine::Task<> ShopMNG::WaitUntilProductsLoadedAsync() {
    co_await engine::Until([this] { return m_productsLoaded; });
}

engine::Task<> ShopMNG::LoadProductsData() {
    co_await engine::NextFrame();
    std::vector<std::string> texts;
    for (int table = 0; table < static_cast<int>(Tables.size()); ++table) {
        auto text = engine::Content::Read(AddressOf(table));
        if (!text) engine::LogError("The shop's table {} is missing; it sells none of these", AddressOf(table));
        // An absent table becomes an empty list instead of being skipped, since ReadTables finds a
        // text by its position and a gap would shift the tables after it.
        texts.push_back(text ? std::move(*text) : "[]");
    }
    ReadTables(texts);
    if (OnShopProductsLoadedCallback) OnShopProductsLoadedCallback();
    m_productsLoaded = true;
    OnProductsLoaded();
    m_pendingConnectionCallback = nullptr;
}

// Enters a record under its name in its own table and in m_all. Names must be unique over all
// tables: the first one read stays and a later one is dropped with a log entry, so an energy item
// wins over boots of the same name.
template <typename T>
void ShopMNG::Keep(std::unique_ptr<T> record, ComprableTable<T>& table) {
    if (record->Name().empty() || m_all.Has(record->Name())) {
        engine::LogError("The shop's tables hold {} without a name of its own; it is left out", record->Name());
        return;
    }
    table[record->Name()] = record.get();
    m_all[record->Name()] = record.get();
    // Moved last, because record is null afterwards and the lines above still need it. The object
    // itself doesn't move, so the stored pointers stay valid.
    m_records.push_back(std::move(record));
}

void ShopMNG::ReadTables(const std::vector<std::string>& texts) {
    // A text that can't be parsed or isn't a list costs just its own table; the reads after it go
    // on.
    const auto read = [&](Table table, auto readRow) {
        std::string error;
        const auto rows = engine::Json::Parse(texts[table], &error);
        if (!rows || !rows->IsList()) {
            engine::LogError("The shop's table {} is no list: {}", AddressOf(table), error);
            return;
        }
        for (const engine::Json& row : rows->Items()) readRow(row);
    };
    read(EnergyTable, [&](const engine::Json& row) {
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
        Keep(std::make_unique<ComprableItemPersonalTrainer>(
                 row["Name"].Text(), row["DurRest"].Int(), row["DurMax"].Int(), row["EnergyRecovery"].Int(),
                 row["TrainingEnergyDiscount"].Int(), row["ExtraTrainings"].Int(), row["NeedGems"].Flag(),
                 row["Price"].Float()),
             m_trainers);
    });
    // Drinks and packs share this table but go to separate maps, since they are priced by
    // different rules. A row with another ItemType is passed over without a log entry.
    read(DrinksTable, [&](const engine::Json& row) {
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
    for (const auto& [name, item] : m_luxury)
        if (item->Category() == type) found.push_back(item);
    return found;
}

// Searches all kinds by name and gives null for an unknown one, so callers must check.
Comprable* ShopMNG::FindComprable(const std::string& name) const {
    Comprable* const* found = m_all.Find(name);
    return found ? *found : nullptr;
}

// Answers true at once and keeps the callback, so that OnBackendConnectionChanged can report later
// changes to it. A new callback replaces the one before.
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
    // Taken out before it runs, so it is called once and may itself ask for the next change.
    if (const auto callback = std::exchange(m_pendingConnectionCallback, nullptr)) callback(true);
}

// --- prices. All of it is 32-bit arithmetic in this very order.

int ShopMNG::UnlockedSponsors() const {
    // Without the sponsors' manager the count is 0, which takes the sponsor share out of the
    // prices below.
    const PatrocinadoresMNG* sponsors = PatrocinadoresMNG::Instance();
    return sponsors ? sponsors->getTotalDesbloqueados() : 0;
}

// Multiplies the current prices, so it runs once.
void ShopMNG::UpdateItemsPrices() {
    // Items for gems keep the table's price, and agents get theirs from UpdateAgentPrices. At a
    // scale of 50 a price of 30 becomes 1500.
    for (const auto& [name, item] : m_all)
        if (!item->NeedGems() && item->ItemType() != Comprable::AGENT) item->SetPrice(item->Price() * m_coinsScale);
}

// Starts from OriginalPrice() and not from the current price, so it can run again when the
// sponsors change. An agent with bonuses of 20, 5 and 5, a sponsor bonus of 10, two unlocked
// sponsors and DurMax 10 gets 10 * (30 + 20) = 500, and an original price of 1.5 makes that 750.
// The cast drops a fraction.
void ShopMNG::UpdateAgentPrices() {
    const int sponsors = UnlockedSponsors();
    for (const auto& [name, agent] : m_agents) {
        if (agent->NeedGems()) continue;
        const int bonus =
            agent->BonusSalary() + agent->BonusGoals() + agent->BonusAssists() + sponsors * agent->BonusSponsors();
        agent->SetPrice(static_cast<int>(agent->OriginalPrice() * static_cast<float>(agent->DurMax() * bonus)));
    }
}

// Ties the drinks to the player's level and contract. It works from original prices, so repeated
// calls don't add up.
void ShopMNG::UpdateItemPricesOnSalaryChange() {
    const PlayerMNG* player = PlayerMNG::Instance();
    const ProgressionMNG* progression = ProgressionMNG::Instance();
    const Contract* contract = progression ? progression->GetContract() : nullptr;
    if (player && contract) {
        const int scale = m_coinsScale;
        // Level 5, a BaseSalary of 100 and a BaseGoalsBonus of 70 at scale 50 give 3.5 * 50 = 175,
        // then 175 + 150 = 325, then 325 + 10 = 335.
        float base = (static_cast<float>(player->Level()) - 1.5F) * 50;
        base += static_cast<float>(contract->BaseSalary + scale);
        base += static_cast<float>((contract->BaseGoalsBonus - scale) / 2);
        int lightningPrice = 0;
        for (const auto& [name, drink] : m_drinks) {
            // Lightning keeps its original price, free of scale and base, and is remembered
            // because the packs are priced from it.
            if (name == "Lightning") {
                drink->SetPrice(static_cast<int>(drink->OriginalPrice()));
                lightningPrice = drink->Price();
                continue;
            }
            // With a base of 335, an original price of 2 and one sponsor: 2 * 50 + 335 = 435, less
            // 100 is 335, plus 50 is 385.
            float price = drink->OriginalPrice() * static_cast<float>(scale) + base;
            price -= static_cast<float>(2 * scale);
            price += static_cast<float>(scale * UnlockedSponsors());
            drink->SetPrice(engine::RoundToEven(price));
        }
        // This has to wait for the end of the loop, when Lightning's price is known: at 4, a pack
        // costs 12.
        for (const auto& [name, pack] : m_drinkPacks) pack->SetPrice(3 * lightningPrice);
    }
    // Outside the condition, so agents are priced anew even without a player or a contract.
    UpdateAgentPrices();
}

// For a luxury item that is already owned, the repair cost is compared instead of the price; the
// currency still follows NeedGems(). An unknown name or an absent player gives false.
bool ShopMNG::CanAfford(const std::string& name) const {
    const Comprable* item = FindComprable(name);
    const PlayerMNG* player = PlayerMNG::Instance();
    if (!item || !player) return false;
    int price = item->Price();
    const LujoMNG* luxury = LujoMNG::Instance();
    if (const auto* good = dynamic_cast<const ComprableItemLuxury*>(item); good && luxury && luxury->IsOwned(good))
        price = good->ReparationCost();
    return (item->NeedGems() ? player->Gems() : player->Coins()) >= price;
}

// Rounds down to a multiple: 225 with 50 is floor(4.5) = 4, so 200. The multiple must not be 0.
int ShopMNG::GetLowestMultiple(float number, int multiple) {
    return multiple * static_cast<int>(std::floor(number / static_cast<float>(multiple)));
}

// Lists the prices of the first, second and later purchases, each worked out from the rounded one
// before. A factor of 1.5 and a start of 100 would give 100, 150, 200, 300, because 225 is lowered
// to 200. The first price is there even when MaxPurchases() is 0, so the list is never empty.
std::vector<int> ShopMNG::GetEnergyOnePrices(const ComprableEnergy& item) const {
    constexpr int Highest = 1'000'000'000;  // a long series stays there
    std::vector<int> prices{static_cast<int>(item.OriginalPrice())};
    while (static_cast<int>(prices.size()) < item.MaxPurchases()) {
        const float next = OvValues::ENERGYONE_PRICE_SCALE_FACTOR * static_cast<float>(prices.back());
        // Compared as a float before the cast, because turning a float beyond the range of int
        // into an int is undefined.
        prices.push_back(next < static_cast<float>(Highest) ? GetLowestMultiple(next, 50) : Highest);
    }
    return prices;
}

int ShopMNG::GetPriceOfEnergyOne(const ComprableEnergy& item) {
    m_energyOnePrices = GetEnergyOnePrices(item);
    const auto last = m_energyOnePrices.size() - 1;
    // The count is held within the list: with three prices, five purchases still give the third,
    // and a negative count gives the first.
    return m_energyOnePrices[std::min(static_cast<std::size_t>(std::max(0, item.CurrentPurchases())), last)];
}

// --- boots sold for a while or in a few pairs

bool UnlockedItem::IsOnSale() const {
    // An offer by time is over at the very moment of ExpireTime; one by stock lasts while a pair
    // is left.
    return CurrentCondition == ByTime ? engine::Clock::UtcNow() < ExpireTime : CurrentStock >= 1;
}

// Opens an offer for boots whose level, goals and awards are all reached, with club and national
// team added up. It does nothing until LoadUnlockedProductsData has run, or a list that was never
// read could overwrite the saved one.
void ShopMNG::UpdateUnlockedProductsData(bool forceSave) {
    DataManager* data = DataManager::Instance();
    const PlayerMNG* player = PlayerMNG::Instance();
    if (!data || !player || !m_unlockedLoaded) return;
    const int goals = data->ClubCareerStats().Goals + data->NationCareerStats().Goals;
    const int awards = data->ClubCareerStats().Starman + data->NationCareerStats().Starman;
    bool appended = false;
    for (const auto& [name, boots] : m_boots) {
        // Boots with neither a time nor a stock have no offer to keep track of.
        const bool unlimited = boots->Time() < 1 && boots->Stock() < 1;
        if (boots->UnlockLevel() > player->Level() || boots->Goals() > goals || boots->Starman() > awards ||
            unlimited || !IsNewUnlockedItem(name))
            continue;
        m_unlockedItems.push_back(
            {.CurrentCondition = boots->Time() >= 1 ? UnlockedItem::ByTime : UnlockedItem::ByStock,
             .CurrentStock = boots->Stock(),
             .ExpireTime = engine::Clock::UtcNow() + engine::TimeSpan::Hours(boots->Time()),
             .ItemId = name});
        appended = true;
    }
    // An empty list isn't written, even with forceSave.
    if ((appended || forceSave) && !m_unlockedItems.empty())
        UnlockedFile.Save(JsonSerializer::SerializeUnlockedProducts(m_unlockedItems),
                          "ShopMNG.UpdateUnlockedProductsData");
}

bool ShopMNG::IsNewUnlockedItem(const std::string& name) const {
    // Ended offers count too, so boots don't get a second offer while their entry stays in the
    // list.
    return std::ranges::none_of(m_unlockedItems, [&](const UnlockedItem& item) { return item.ItemId == name; });
}

// The list is emptied first, so entries of the profile before can't mix in. The flag is set
// whatever Load finds, since a career without saved unlocks must still be able to gain some.
void ShopMNG::LoadUnlockedProductsData(int profile) {
    m_unlockedItems.clear();
    UnlockedFile.Load(profile, [](const engine::Json& record) { JsonSerializer::DeserializeUnlockedItems(record); });
    m_unlockedLoaded = true;
}

// --- things with a limit

bool ShopMNG::ReachedMaxPurchases(const std::string& name) const {
    // A limit of 0 or less means none, and an unknown name isn't limited either.
    const Comprable* item = FindComprable(name);
    return item && item->MaxPurchases() > 0 && item->CurrentPurchases() >= item->MaxPurchases();
}

// Counts the purchase on the record first, because the increasing price and the saved table come
// after that count. Items without a limit aren't recorded.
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
    // m_purchases names the records to reset, so it must not be cleared before this loop is done.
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
    // The records outlive a change of profile, so their counts must go before new ones come. If
    // the load fails, the second call removes whatever was entered by then.
    ForgetPurchases();
    if (!PurchasesFile.Load(profile,
                            [](const engine::Json& record) { JsonSerializer::DeserializePurchasedItems(record); }))
        ForgetPurchases();
    // Brings the prices in line with the loaded counts; names that the catalogue no longer has are
    // passed over.
    for (const auto& [name, count] : m_purchases)
        if (Comprable* item = FindComprable(name)) item->UpdateIncreasingPrice();
}

ENGINE_COMPONENT(ShopMNG);

}  // namespace kickvane
