#include "game/career/Shop/Purse.h"

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Tunables/OvValues.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {

using engine::Settings;

// Money can't run over, whatever is sold or won.
static int Sum(int balance, int amount) {
    return static_cast<int>(std::clamp<long long>(static_cast<long long>(balance) + amount, 0, 2'000'000'000));
}

bool Purse::HasMaxLevel() const { return m_stats.level >= OvValues::MAX_PLAYER_LEVEL; }

// --- coins and gems

bool Purse::HasCoins(int price, bool) const { return m_stats.coins >= price; }

void Purse::AddCoins(int amount, bool notify) {
    m_stats.coins = Sum(m_stats.coins, amount);
    if (notify) CoinsDataUpdated();
    SaveData();
    CountEarnings(amount);
    OnCoinsMoved(amount);
}

void Purse::AddGems(int amount) {
    m_stats.gems = Sum(m_stats.gems, amount);
    GemsUpdated();
    SaveData();
    OnGemsMoved(amount);
}

void Purse::Pay(const Comprable& item) { Pay(item, item.Price()); }

void Purse::Pay(const Comprable& item, int price) {
    if (item.NeedGems())
        AddGems(-price);
    else
        AddCoins(-price);
}

// Groups players by what they earned, for whoever reads their settings, whatever the keys are called. Each mark is set
// once, and a passed one gives way to the next lower.
void Purse::CountEarnings(int amount) {
    if (const auto key = PlayerPrefKeys::FIRST_PURCHASE(); !Settings::Has(key)) Settings::SetText(key, "");
    if (amount < 1) return;
    const std::string totalKey = PlayerPrefKeys::COINS_SPENT();
    if (!Settings::Has(totalKey)) {
        Settings::SetInt(totalKey, 0);
        return;
    }
    const int total = Sum(Settings::GetInt(totalKey), amount);
    Settings::SetInt(totalKey, total);
    const std::array<std::pair<int, std::string>, 3> marks{{{2000, PlayerPrefKeys::HIGH_SPENDER()},
                                                            {1000, PlayerPrefKeys::BIG_SPENDER()},
                                                            {500, PlayerPrefKeys::MEDIUM_SPENDER()}}};
    for (const auto& [least, key] : marks)
        if (total >= least && !Settings::Has(key)) {
            Settings::SetInt(key, total);
            return;
        }
}

// --- energy

void Purse::AddEnergyPieces(int amount, bool notify) {
    if (DrinksManager::Required().EnergyBuffActive()) return;
    m_energyPieces = std::clamp(m_energyPieces + amount, 0, MaxEnergyPieces);
    if (m_statsLoaded) SaveEnergyData();
    if (notify) EnergyDataUpdated();
}

void Purse::SetEnergyPiecesWithoutSave(int amount) {
    m_energyPieces = std::clamp(amount, 0, MaxEnergyPieces);
    EnergyDataUpdated();
}

// --- experience boosters

XPBooster* Purse::SearchXPBoosterBought(const std::string& name) const {
    const auto found = std::ranges::find(m_boosters, name, &XPBooster::NameBooster);
    return found == m_boosters.end() ? nullptr : found->get();
}

void Purse::AddNewXPBooster(const std::string& name) {
    if (!XPBooster::IsKind(name)) return engine::LogError("There is no experience booster '{}'", name);
    if (XPBooster* owned = SearchXPBoosterBought(name)) {
        owned->CurrentMatchDuration += owned->TotalMatchDuration;
    } else {
        m_boosters.push_back(std::make_shared<XPBooster>(name));
        EquipXPBoosterByIndex(static_cast<int>(m_boosters.size()) - 1);
    }
    SaveAllXPBooster();
}

void Purse::EquipXPBoosterByIndex(int index) {
    if (index < 0 || index >= static_cast<int>(m_boosters.size())) return;
    if (m_equippedBooster) m_equippedBooster->IsEquipped = false;
    m_equippedBooster = m_boosters[static_cast<std::size_t>(index)];
    m_equippedBooster->IsEquipped = true;
}

void Purse::EquipXPBoosterByObject(const XPBooster* booster) {
    EquipXPBoosterByIndex(IndexOf(m_boosters, booster, &std::shared_ptr<XPBooster>::get));
}

void Purse::UpdateXPBoosterDuration() {
    if (!m_equippedBooster) return;
    MultiplyBoosterEquiped = m_equippedBooster->IncrementXP;
    m_equippedBooster->UpdateXPBoosterDuration();
    if (m_equippedBooster->CurrentMatchDuration < 1) {
        std::erase(m_boosters, m_equippedBooster);
        m_equippedBooster.reset();
        EquipXPBoosterByIndex(0);
    }
    SaveAllXPBooster();
}

void Purse::SaveAllXPBooster() { XPBooster::SaveData(m_boosters); }

void Purse::LoadAllXPBooster(int profile) {
    m_boosters = XPBooster::LoadData(profile);
    m_equippedBooster.reset();
    EquipXPBoosterByIndex(std::max(0, IndexOf(m_boosters, true, &XPBooster::IsEquipped)));
}

}  // namespace kickvane
