#include "game/career/Shop/DrinksManager.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/World/JsonSerializer.h"
#include "game/pages/Career/SocialRelationsPopupController.h"
#include "game/pages/Training/TrainingSkillsPopupController.h"
#include "game/system/Saving/PlayerPrefKeys.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using engine::Clock;
using engine::TimeSpan;

namespace {
const CareerFile BuffFile("EnergyDrinks");
constexpr int MinutesOfADay = 1440;

// What a drink gave and he has not shared out. It is stored, so that a game that ends meanwhile takes none of it.
struct OwedPoints {
    int skill = 0, social = 0;
    std::string drink;

    static OwedPoints Load() {
        const auto parts = engine::Split(engine::Settings::GetText(PlayerPrefKeys::DRINK_POINTS_OWED()) + ",,", ',');
        const auto points = [&](std::size_t part) { return std::clamp(engine::ToInt(parts[part]), 0, 20); };
        return {points(0), points(1), parts[2]};
    }
    void Save() const {
        engine::Settings::SetText(PlayerPrefKeys::DRINK_POINTS_OWED(),
                                  engine::format("{},{},{}", skill, social, drink));
    }
    void Add() const {
        const OwedPoints before = Load();
        OwedPoints{before.skill + skill, before.social + social, drink}.Save();
    }
};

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
    SoundMNG::Required().SoundComprar();
    PlayerMNG::Required().Pay(*item);
    ConsumeItem(*item);
    if (item->MaxPurchases() > 0) shop.UpdatePurchasedItems(name);
}

void DrinksManager::ConsumeItem(const Comprable& item) {
    PlayerMNG& player = PlayerMNG::Required();
    const auto* energy = dynamic_cast<const ComprableEnergy*>(&item);
    if (!energy) {
        player.AddNewXPBooster(item.Name());
        return;
    }
    switch (energy->Type()) {
        case ComprableEnergyTypes::EnergyOne:
            CountRefills(1);
            player.AddEnergyPieces(energy->Energy());
            break;
        case ComprableEnergyTypes::EnergyFull:
            CountRefills(std::clamp((player.getMaxEnergyPieces() - player.EnergyPieces()) / 4, 1, 4));
            player.AddEnergyPieces(player.getMaxEnergyPieces());
            break;
        case ComprableEnergyTypes::Energy24:
            RewardInfiniteEnergy(MinutesOfADay);
            break;
        case ComprableEnergyTypes::DrinkSkill:
        case ComprableEnergyTypes::DrinkSocial:
        case ComprableEnergyTypes::DrinkLightning:
            player.AddEnergyPieces(energy->Energy());
            OwedPoints{energy->SkillPoints(), energy->SocialPoints(), item.Name()}.Add();
            break;
    }
    ShareOwedPoints();
}

void DrinksManager::ShareOwedPoints() {
    const OwedPoints owed = OwedPoints::Load();
    engine::SceneObject* menu = engine::Scenes::Find("Menu_ROOT/UI Root");
    if (owed.skill + owed.social < 1 || !menu || menu->GetInChildren<SharePointsPopup>()) return;
    const auto kind = owed.skill > 0 ? &OwedPoints::skill : &OwedPoints::social;
    auto* popup = engine::Instantiate(owed.skill > 0 ? "Assets/ArtRes/Prefabs/Menus/SkillPoints"
                                                     : "Assets/ArtRes/Prefabs/Menus/RelationPoints",
                                      menu)
                      ->Get<SharePointsPopup>();
    if (auto* skills = popup->Get<TrainingSkillsPopupController>()) {
        skills->SetTrainingSkillAmount(owed.skill);
        skills->SetCurrentDrink(owed.drink);
    } else {
        popup->Require<SocialRelationsPopupController>().SetSocialSkillAmount(owed.social);
    }
    popup->OnPointsLeft.Add([kind](int points) {
        OwedPoints left = OwedPoints::Load();
        left.*kind = points;
        left.Save();
    });
    popup->OnSocialPopupFinishedCallback.Add(this, &DrinksManager::ShareOwedPoints);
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
    PlayerMNG::Required().AddEnergyPieces(PlayerMNG::Required().getMaxEnergyPieces());
    m_buffActive = true;
    LastTimeChecked = Clock::UtcNow();
    m_buffEnd = LastTimeChecked + TimeSpan::Minutes(minutes);
    BeginCountdown();
    SaveData();
    OnEnergyBuffChangedCallback();
}

void DrinksManager::ExtendInfiniteEnergy(int minutes) {
    m_buffEnd = m_buffEnd + TimeSpan::Minutes(minutes);
    SaveData();
}

void DrinksManager::EndInfiniteEnergy() {
    m_buffActive = false;
    m_buffEnd = {};
    SaveData();
    OnEnergyBuffChangedCallback();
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
    const bool wasActive = std::exchange(m_buffActive, false);
    m_buffEnd = LastTimeChecked = {};
    m_clockBehind = {};
    m_remainingSeconds = 0;
    BuffFile.Load(profile, &JsonSerializer::DeserializeEnergyBuff);
    m_buffActive = std::max(Clock::UtcNow(), LastTimeChecked) < m_buffEnd;
    if (m_buffActive) BeginCountdown();
    if (m_buffActive != wasActive) OnEnergyBuffChangedCallback();
}

void DrinksManager::SaveData() { BuffFile.Save(JsonSerializer::SerializeEnergyBuff(*this), "DrinksManager.SaveData"); }

ENGINE_LASTING(DrinksManager);

}  // namespace kickvane
