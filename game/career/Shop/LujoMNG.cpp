#include "game/career/Shop/LujoMNG.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/storage/Files.h"
#include "game/career/Player/ProfileDataUpdater.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/Purse.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

static const CareerFile GoodsFile("Lujo");

void LujoMNG::OnStart() { ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &LujoMNG::LoadData); }

// --- questions

const ComprableTable<ComprableItemLuxury>& LujoMNG::getLuxuryItems() const { return ShopMNG::Required().GetLuxury(); }

ComprableItemLuxury* LujoMNG::Find(const std::string& name) const { return getLuxuryItems().Get(name); }

std::vector<ComprableItemLuxury*> LujoMNG::GetOwnedLuxuryByType(LuxuryType type) const {
    std::vector<ComprableItemLuxury*> found;
    std::ranges::copy_if(m_owned, std::back_inserter(found), [&](auto* item) { return item->Category() == type; });
    return found;
}

bool LujoMNG::IsOwned(const ComprableItemLuxury* item) const { return Contains(m_owned, item); }

template <typename Value>
int LujoMNG::SumOfLasting(Value value) const {
    int sum = 0;
    for (const auto& [name, item] : getLuxuryItems())
        if (item->DurRest() >= 1) sum += (item->*value)();
    return sum;
}

int LujoMNG::getSumaLujoComprados() const { return std::clamp(SumOfLasting(&ComprableItemLuxury::Luxury), 0, 100); }
int LujoMNG::GetCoachBonus() const { return SumOfLasting(&ComprableItemLuxury::CoachBonus); }
int LujoMNG::GetTeamBonus() const { return SumOfLasting(&ComprableItemLuxury::TeamBonus); }
int LujoMNG::GetFansBonus() const { return SumOfLasting(&ComprableItemLuxury::FansBonus); }
float LujoMNG::GetAverageBonus() const {
    return static_cast<float>(GetCoachBonus() + GetTeamBonus() + GetFansBonus()) / 3;
}
int LujoMNG::getEnergyTotalLujo() const { return SumOfLasting(&ComprableItemLuxury::Energy); }

int LujoMNG::CalculatePropertiesCount() const {
    return static_cast<int>(std::ranges::count_if(getLuxuryItems(), [](const auto& entry) {
        return entry.second->Category() == LuxuryType::PROPERTY && entry.second->DurRest() >= 1;
    }));
}

std::optional<std::string> LujoMNG::CheckRepararLujo() const {
    for (const auto& [name, item] : getLuxuryItems())
        if (item->DurRest() == 1) return name;
    return std::nullopt;
}

bool LujoMNG::AllLuxuryOwned() const {
    return std::ranges::all_of(getLuxuryItems(), [this](const auto& entry) { return IsOwned(entry.second); });
}

std::string LujoMNG::FindAffordable() const {
    const ComprableItemLuxury* cheapest = nullptr;
    for (const auto& [name, item] : getLuxuryItems())
        if (!IsOwned(item) && (!cheapest || item->Price() < cheapest->Price())) cheapest = item;
    const auto coins = static_cast<float>(Purse::Required().Coins());
    return cheapest && static_cast<float>(cheapest->Price()) * 1.5F < coins ? cheapest->Name() : "";
}

std::string LujoMNG::GetRandomVehiculo() const {
    auto vehicles = GetOwnedLuxuryByType(LuxuryType::VEHICLE);
    std::erase_if(vehicles, [](const auto* vehicle) { return vehicle->DurRest() < 1; });
    return vehicles.empty() ? std::string() : engine::Random::Pick(vehicles)->Name();
}

std::optional<std::string> LujoMNG::GetNextLuxuryGift() const {
    for (const auto& [name, item] : getLuxuryItems())
        if (item->Category() == LuxuryType::GADGET && item->DurRest() == 0) return name;
    return std::nullopt;
}

// --- changes

void LujoMNG::AddOwnedLuxury(ComprableItemLuxury* item, bool notify) {
    if (!IsOwned(item)) m_owned.push_back(item);
    if (notify) OnLuxuryItemBoughtCallback();
}

void LujoMNG::RemoveOwnedLuxury(ComprableItemLuxury* item) {
    std::erase(m_owned, item);
    OnLuxuryItemRemovedCallback();
}

bool LujoMNG::ComprarItem(const std::string& name) {
    ComprableItemLuxury* item = Find(name);
    if (!item || item->IsFull()) return false;
    if (!ShopMNG::Required().CanAfford(name)) {
        OnLuxuryUpdatedCallback();
        return false;
    }
    const bool repair = IsOwned(item);
    Purse::Required().Pay(*item, repair ? item->ReparationCost() : item->Price());
    if (!repair) NoteFirstPurchase(*item);
    item->SetDurRest(item->DurMax());
    AddOwnedLuxury(item, false);
    SaveData();
    UpdateRepairAllCost();
    OnLuxuryItemBoughtCallback();
    OnLuxuryUpdatedCallback();
    TellRelations(*item);
    return true;
}

void LujoMNG::NoteFirstPurchase(const ComprableItemLuxury& item) {
    if (item.Name() == "Phone") ItemTecnology = item.Name();
    if (item.Category() == LuxuryType::PROPERTY) ItemHouse = item.Name();
    if (item.Category() == LuxuryType::VEHICLE) ItemVehicle = item.Name();
}

void LujoMNG::TellRelations(const ComprableItemLuxury& item) {
    RelacionesMNG& relations = RelacionesMNG::Required();
    if (item.FansBonus() > 0) {
        relations.OnFansRelationUpdatedCallback();
        relations.OnSelectionFansRelationUpdatedCallback();
    }
    if (item.TeamBonus() > 0) {
        relations.OnTeamRelationUpdatedCallback();
        relations.OnSelectionTeamRelationUpdatedCallback();
    }
    if (item.CoachBonus() > 0) {
        relations.OnCoachRelationUpdatedCallback();
        relations.OnSelectionCoachRelationUpdatedCallback();
    }
}

void LujoMNG::RegalarItem(const std::string& name) {
    ComprableItemLuxury* item = Find(name);
    if (!item) {
        engine::LogError("There is no luxury good '{}' to give", name);
        return;
    }
    item->SetDurRest(item->DurMax());
    AddOwnedLuxury(item, true);
    SaveData();
    UpdateRepairAllCost();
}

void LujoMNG::UpdateRepairAllCost() {
    m_repairAllCost = 0;
    for (const ComprableItemLuxury* item : m_owned)
        if (!item->IsFull()) m_repairAllCost += item->ReparationCost();
}

bool LujoMNG::RepairAll() {
    Purse& purse = Purse::Required();
    if (m_repairAllCost == 0 || !purse.HasCoins(m_repairAllCost)) return false;
    const engine::Files::Together together;
    purse.AddCoins(-m_repairAllCost);
    for (ComprableItemLuxury* item : m_owned) item->SetDurRest(item->DurMax());
    OnLuxuryItemBoughtCallback();
    UpdateRepairAllCost();
    SaveData();
    return true;
}

void LujoMNG::RestarJornada() {
    bool broken = false;
    for (const auto& [name, item] : getLuxuryItems()) {
        if (item->DurRest() < 1) continue;
        item->SetDurRest(item->DurRest() - 1);
        broken |= item->DurRest() == 0;
    }
    if (broken) ProfileDataUpdater::Required().UpdateLifestylePercent();
    OnLuxuryUpdatedCallback();
    UpdateRepairAllCost();
    SaveData();
}

void LujoMNG::DecreaseDuration(const std::string& name, int percent) {
    ComprableItemLuxury* item = Find(name);
    if (!item) return;
    const int floor = engine::RoundToEven(static_cast<float>(item->DurMax()) * 0.1F);
    const int loss = engine::RoundToEven(static_cast<float>(item->DurRest() * percent) / 100);
    const int remaining = item->DurRest() - loss;
    item->SetDurRest(remaining > floor ? remaining : 0);
    SaveData();
    UpdateRepairAllCost();
}

void LujoMNG::EliminarVehiculo(const std::string& name) {
    ComprableItemLuxury* item = Find(name);
    if (!item) return;
    item->SetDurRest(0);
    SaveData();
    UpdateRepairAllCost();
}

// --- file

void LujoMNG::ForgetGoods() {
    for (const auto& [name, item] : getLuxuryItems()) item->ResetDurRest();
    m_owned.clear();
    ItemTecnology = ItemHouse = ItemVehicle = "";
}

void LujoMNG::LoadData(int profile) {
    if (!GoodsFile.Load(profile, [this] { ForgetGoods(); }, &JsonSerializer::DeserializeLujo)) SaveData();
    UpdateRepairAllCost();
    OnLuxuryUpdatedCallback();
}

void LujoMNG::SaveData() { GoodsFile.SaveOwned(JsonSerializer::SerializeLujos(*this)); }

void LujoMNG::ResetData() { GoodsFile.Remove(); }

ENGINE_LASTING(LujoMNG);

}  // namespace kickvane
