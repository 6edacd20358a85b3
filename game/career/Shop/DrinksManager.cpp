#include "game/career/Shop/DrinksManager.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableEnergy.h"
#include "game/career/Shop/OwedPoints.h"
#include "game/career/Shop/Purse.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {

using engine::Clock;
using engine::TimeSpan;

namespace {
const CareerFile BuffFile("EnergyDrinks");
constexpr int MinutesOfADay = 1440;

void CountRefills(int refills) {
    const std::string key = PlayerPrefKeys::TOTAL_REFILL_BOUGHT();
    engine::Settings::SetInt(key, engine::Settings::GetInt(key) + refills);
}
}  // namespace

void DrinksManager::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &DrinksManager::LoadData);
}

// --- what the energy tab sells

void DrinksManager::PurchaseItem(const std::string& name) {
    ShopMNG& shop = ShopMNG::Required();
    const Comprable* item = shop.FindComprable(name);
    const bool isSoldHere = item && (shop.GetEnergyItems().Has(name) || XPBooster::IsKind(name));
    if (!isSoldHere || !shop.CanAfford(name)) return;
    Purse::Required().Pay(*item);
    ConsumeItem(*item);
    if (item->MaxPurchases() > 0) shop.UpdatePurchasedItems(name);
}

void DrinksManager::ConsumeItem(const Comprable& item) {
    Purse& purse = Purse::Required();
    const auto* energy = dynamic_cast<const ComprableEnergy*>(&item);
    if (!energy) {
        purse.AddNewXPBooster(item.Name());
        return;
    }
    switch (energy->Type()) {
        case ComprableEnergyTypes::EnergyOne:
            CountRefills(1);
            purse.AddEnergyPieces(energy->Energy());
            break;
        case ComprableEnergyTypes::EnergyFull:
            CountRefills(std::clamp((purse.getMaxEnergyPieces() - purse.EnergyPieces()) / 4, 1, 4));
            purse.AddEnergyPieces(purse.getMaxEnergyPieces());
            break;
        case ComprableEnergyTypes::Energy24:
            RewardInfiniteEnergy(MinutesOfADay);
            break;
        case ComprableEnergyTypes::DrinkSkill:
        case ComprableEnergyTypes::DrinkSocial:
        case ComprableEnergyTypes::DrinkLightning:
            purse.AddEnergyPieces(energy->Energy());
            OwedPoints{energy->SkillPoints(), energy->SocialPoints(), item.Name()}.Add();
            break;
    }
    OnPointsOwed();
}

void DrinksManager::ResetVideoEnergyCount() { engine::Settings::SetInt(PlayerPrefKeys::VIDEO_ENERGY_COUNT(), 0); }

// --- unlimited energy

void DrinksManager::RewardInfiniteEnergy(int minutes) {
    if (m_buffActive)
        ExtendInfiniteEnergy(minutes);
    else
        ActivateInfiniteEnergy(minutes);
}

void DrinksManager::ActivateInfiniteEnergy(int minutes) {
    Purse::Required().AddEnergyPieces(Purse::Required().getMaxEnergyPieces());
    m_buffActive = true;
    LastTimeChecked = Clock::UtcNow();
    m_buffEnd = LastTimeChecked + TimeSpan::Minutes(minutes);
    BeginCountdown();
    SaveData();
}

void DrinksManager::ExtendInfiniteEnergy(int minutes) {
    m_buffEnd = m_buffEnd + TimeSpan::Minutes(minutes);
    SaveData();
}

void DrinksManager::EndInfiniteEnergy() {
    m_buffActive = false;
    m_buffEnd = {};
    SaveData();
}

// Time never runs backwards: what he bought is not lost to a clock that is wrong for a while, nor does it last for as
// long as one was ahead.
void DrinksManager::CheckTime() {
    const engine::DateTime now = Clock::UtcNow();
    m_clockBehind = now < LastTimeChecked ? std::max(m_clockBehind, LastTimeChecked - now) : TimeSpan();
    LastTimeChecked = now + m_clockBehind;
    if (m_clockBehind > TimeSpan() && LastTimeChecked.Second() == 0) SaveData();
}

void DrinksManager::BeginCountdown() {
    m_countdown.Stop();
    m_countdown = Run(Countdown());
}

engine::Task<> DrinksManager::Countdown() {
    while (m_buffActive) {
        CheckTime();
        m_remainingSeconds = engine::ToWhole((m_buffEnd - LastTimeChecked).TotalSeconds());
        if (m_remainingSeconds < 1) EndInfiniteEnergy();
        co_await engine::Seconds(1);
    }
}

// --- file

void DrinksManager::LoadData(int profile) {
    m_buffEnd = LastTimeChecked = {};
    m_clockBehind = {};
    m_remainingSeconds = 0;
    if (!BuffFile.Load(profile, &JsonSerializer::DeserializeEnergyBuff)) SaveData();
    m_buffActive = std::max(Clock::UtcNow(), LastTimeChecked) < m_buffEnd;
    if (m_buffActive) BeginCountdown();
}

void DrinksManager::SaveData() { BuffFile.Save(JsonSerializer::SerializeEnergyBuff(*this), "DrinksManager.SaveData"); }

ENGINE_LASTING(DrinksManager);

}  // namespace kickvane
