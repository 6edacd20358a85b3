#include "game/career/Rewards/CrateLocalRewardFlow.h"

#include <algorithm>
#include <functional>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"

namespace kickvane {

namespace {

std::vector<std::string> s_duplicatedItems;

// Hands the value to a manager's operation.
template <typename Manager>
auto To(void (Manager::*give)(const std::string&)) {
    return [give](const std::string& value) { (Manager::Required().*give)(value); };
}

// One that he has is repaired.
void GiveLuxury(const std::string& name) {
    LujoMNG& goods = LujoMNG::Required();
    if (goods.IsOwned(goods.Find(name))) s_duplicatedItems.push_back(name);
    goods.RegalarItem(name);
}

void GiveBooster(const std::string& name) {
    const auto type = Boosters::FromName(name);
    if (!type)
        engine::LogError("There is no tactic '{}' to give", name);
    else
        BoostersMNG::Required().AddBooster(*type, 1);
}

// A gift takes nothing, whatever its table says.
int Amount(const std::string& value) { return std::max(0, engine::ToInt(value)); }

// What he gets for a thing that would bring him next to nothing; 0 for others.
int CoinsInstead(const std::string& name) {
    const Comprable* thing = ShopMNG::Required().FindComprable(name);
    const auto* good = dynamic_cast<const ComprableItemLuxury*>(thing);
    const bool isUseless = good ? good->ReparationCost() < good->DuplicatedRewardSC()
                                : XPBooster::IsKind(name) && PlayerMNG::Required().HasMaxLevel();
    return thing && isUseless ? thing->DuplicatedRewardSC() : 0;
}

using Give = std::function<void(const std::string&)>;
const std::unordered_map<std::string, Give>& Gifts() {
    static const Give energy = [](const std::string& value) { PlayerMNG::Required().AddEnergyPieces(Amount(value)); };
    static const std::unordered_map<std::string, Give> gifts{
        {"Coins", [](const std::string& value) { PlayerMNG::Required().AddCoins(Amount(value)); }},
        {"Gems", [](const std::string& value) { PlayerMNG::Required().AddGems(Amount(value)); }},
        {"Energypieces", energy},
        {"EnergyPieces", energy},
        {"Energy24", [](const std::string& value) { DrinksManager::Required().RewardInfiniteEnergy(Amount(value)); }},
        {"Item", To(&ItemsMNG::RegaloItemPack)},
        {"Appearance", CrateLocalRewardFlow::GiveAppearanceToPlayer},
        {"Boosterxp", To(&PlayerMNG::AddNewXPBooster)},
        {"Luxury", GiveLuxury},
        {"Trainer", To<EntrenadorPersonalMNG>(&EntrenadorPersonalMNG::RegalarEntrenador)},
        {"Agent", To<AgentePersonalMNG>(&AgentePersonalMNG::RegalarAgente)},
        {"Tacticbooster", GiveBooster},
        {"Drink", To(&BebidasMNG::RegaloLata)},
    };
    return gifts;
}

}  // namespace

std::vector<std::string> CrateLocalRewardFlow::SplitCode(const std::string& code) {
    auto entries = engine::Split(code, ';');
    std::erase(entries, std::string());
    return entries;
}

void CrateLocalRewardFlow::ApplyCrateRewardsAndShowGacha(const std::string& code, Crate::Type type) {
    const auto gifts = GiveAll(SplitCode(code), ApplyOneGift);
    if (!gifts.empty()) LaunchCrateGachaPanel(gifts, type);
}

std::string CrateLocalRewardFlow::Exchanged(const std::string& entry) {
    const auto parts = engine::Split(entry + ",", ',');
    if (parts[0] == "Energypieces" || parts[0] == "EnergyPieces") {
        const int room = PlayerMNG::MaxEnergyPieces - PlayerMNG::Required().EnergyPieces();
        const int tooMuch = Amount(parts[1]) - room;
        if (tooMuch <= 0) return entry;
        const std::string coins = engine::format("Coins,{}", tooMuch * ShopMNG::Required().CoinsScale());
        return room > 0 ? engine::format("{},{};{}", parts[0], room, coins) : coins;
    }
    const int coins = CoinsInstead(parts[1]);
    return coins > 0 ? engine::format("Coins,{}", coins) : entry;
}

std::vector<std::string> CrateLocalRewardFlow::GiveAll(const std::vector<std::string>& entries, GiveOne give) {
    s_duplicatedItems.clear();
    std::vector<std::string> gifts;
    const engine::Files::Together together;
    for (const std::string& entry : entries)
        for (const std::string& gift : SplitCode(Exchanged(entry))) {
            if (const auto parts = engine::Split(gift, ','); parts.size() >= 2) give(parts[0], parts[1]);
            gifts.push_back(gift);
        }
    return gifts;
}

CrateLocalRewardFlow::GiftsEvent& CrateLocalRewardFlow::GiftsGiven() {
    static GiftsEvent event;
    return event;
}

void CrateLocalRewardFlow::LaunchCrateGachaPanel(const std::vector<std::string>& entries, Crate::Type type) {
    GiftsGiven()(entries, type);
}

void CrateLocalRewardFlow::ApplyOneGift(const std::string& kind, const std::string& value) {
    const auto gift = Gifts().find(kind);
    if (gift == Gifts().end()) return engine::LogError("There is no kind of gift '{}' to give '{}'", kind, value);
    gift->second(value);
}

std::string CrateLocalRewardFlow::AppearanceKey(const std::string& id) {
    return id.contains("Tattoo") && !id.starts_with("Cuerpo256_") ? "Cuerpo256_" + id : id;
}

bool CrateLocalRewardFlow::AddAppearance(const std::string& id) {
    const Comprable* look = ShopMNG::Required().FindComprable(AppearanceKey(id));
    if (!look) engine::LogError("There is no look '{}' to give", id);
    UserProfileData& profile = PlayerMNG::Required().GetUserProfileData();
    if (!look || profile.HasBought(look->SpriteName())) return false;
    profile.BoughtItems.push_back(look->SpriteName());
    profile.UpdateBoughtItems();
    return true;
}

bool CrateLocalRewardFlow::HasAppearance(const std::string& id) {
    const Comprable* look = ShopMNG::Required().FindComprable(AppearanceKey(id));
    return look && PlayerMNG::Required().GetUserProfileData().HasBought(look->SpriteName());
}

void CrateLocalRewardFlow::GiveAppearanceToPlayer(const std::string& id) {
    if (!AddAppearance(id)) GiveDuplicatedItemReward(id);
}

void CrateLocalRewardFlow::GiveDuplicatedItemReward(const std::string& id) {
    s_duplicatedItems.push_back(id);
    PlayerMNG& player = PlayerMNG::Required();
    const Comprable* look = ShopMNG::Required().FindComprable(AppearanceKey(id));
    if (!look) return;
    player.AddGems(look->DuplicatedRewardHC());
    player.AddCoins(look->DuplicatedRewardSC());
}

const std::vector<std::string>& CrateLocalRewardFlow::DuplicatedItems() { return s_duplicatedItems; }

}  // namespace kickvane
