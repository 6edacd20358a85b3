#include "game/career/Shop/BebidasMNG.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableDrink.h"
#include "game/career/Shop/ComprablePacks.h"
#include "game/career/Shop/Purse.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

namespace {
const CareerFile DrinksFile("Bebidas");
}

void BebidasMNG::OnStart() { ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &BebidasMNG::LoadData); }

const ComprableTable<ComprableDrink>& BebidasMNG::getBebidas() const { return ShopMNG::Required().GetDrinks(); }

ComprableDrink* BebidasMNG::Find(const std::string& name) const { return getBebidas().Get(name); }

int BebidasMNG::getTotalBebidas() const {
    int sum = 0;
    for (const auto& [name, drink] : getBebidas()) sum += drink->Amount();
    return sum;
}

void BebidasMNG::Take(const std::string& name) {
    ComprableDrink* drink = Find(name);
    if (!drink) {
        engine::LogError("There is no drink '{}'", name);
        return;
    }
    drink->SetAmount(drink->Amount() + 1);
    EquipBebida(name);
}

void BebidasMNG::ComprarBebida(const std::string& name) {
    const ShopMNG& shop = ShopMNG::Required();
    if (!shop.CanAfford(name)) return;
    if (shop.GetDrinksPacks().Has(name)) {
        ComprarPack(name);
        return;
    }
    const ComprableDrink* drink = Find(name);
    if (!drink) return;
    Take(name);
    Purse::Required().Pay(*drink);
    ++m_totalBought;
    SaveData();
    OnDrinkBoughtCallback(name);
}

void BebidasMNG::ComprarPack(const std::string& name) {
    const ShopMNG& shop = ShopMNG::Required();
    const ComprablePacks* pack = shop.GetDrinksPacks().Get(name);
    if (!pack || !shop.CanAfford(name)) return;
    Purse::Required().Pay(*pack);
    for (const std::string& drink : pack->Contents()) {
        Take(drink);
        ++m_totalBought;
    }
    if (!pack->Contents().empty()) OnDrinkBoughtCallback(pack->Contents().front());
    SaveData();
}

void BebidasMNG::RegaloLata(const std::string& name) {
    Take(name);
    SaveData();
}

void BebidasMNG::EquipBebida(const std::string& name) {
    if (!Find(name) || Contains(m_slots, name)) return;
    const auto free = std::ranges::find(m_slots, std::string());
    if (free != m_slots.end()) *free = name;
}

void BebidasMNG::BebidasIniciales() {
    if (getTotalBebidas() > 0) return;
    for (const char* name : {"EngMax", "EngHab", "EngHabRel"}) Take(name);
    SaveData();
}

void BebidasMNG::resetEmptySlots() {
    for (std::string& slot : m_slots) {
        const ComprableDrink* drink = Find(slot);
        if (drink && drink->Amount() == 0) slot.clear();
    }
    for (const auto& [name, drink] : getBebidas())
        if (drink->Amount() >= 1) EquipBebida(name);
}

int BebidasMNG::GetDrinkRefundCoins() const {
    int coins = 0;
    for (const auto& [name, drink] : getBebidas())
        if (!drink->NeedGems()) coins += drink->Amount() * drink->Price();
    return coins;
}

void BebidasMNG::RefundDrinks() {
    Purse::Required().AddCoins(GetDrinkRefundCoins());
    ResetData();
}

void BebidasMNG::LoadData(int profile) {
    const auto forget = [this] {
        for (const auto& [name, drink] : getBebidas()) drink->SetAmount(0);
        m_slots = {};
        m_totalBought = m_totalDrunk = 0;
    };
    if (DrinksFile.Load(profile, forget, &JsonSerializer::DeserializeDrinks)) OnDrinksLoadedCallback();
    m_loaded = true;
}

void BebidasMNG::SaveData() { DrinksFile.SaveOwned(JsonSerializer::SerializeDrinks(*this)); }

void BebidasMNG::ResetData() {
    for (const auto& [name, drink] : getBebidas()) drink->SetAmount(0);
    DrinksFile.Remove();
}

ENGINE_LASTING(BebidasMNG);

}  // namespace kickvane
