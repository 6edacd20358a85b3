#include "game/pages/Testing/LifeTestingMNG.h"

#include <algorithm>
#include <array>
#include <optional>

#include "engine/core/Random.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/OvValues.h"

namespace kickvane {

ENGINE_LASTING(LifeTestingMNG);

namespace {

void RaiseSkill(SkillTypes skill) {
    HabilidadesMNG::Required().IncrementarHabilidad(skill, CurrentSeason()->SemanasTotales(), "simulation");
}

void BuyEnergyBelow(int pieces, std::string& log) {
    if (PlayerMNG::Required().EnergyPieces() >= pieces || !ShopMNG::Required().CanAfford("EnergyOne")) return;
    DrinksManager::Required().PurchaseItem("EnergyOne");
    log += "Compramos un escudo de energia\n";
}

void BuyDearestBoots(std::optional<int> category, std::string& log) {
    ItemsMNG& items = ItemsMNG::Required();
    if (items.GetCurrentEquipedBoots()) return;
    const PlayerMNG& player = PlayerMNG::Required();
    const ComprableItemWearable* best = nullptr;
    for (const auto& [name, boots] : ShopMNG::Required().GetItems()) {
        const bool offered = boots->DurRest() > 0 || boots->IsSoldAt(player.Level());
        if (!offered || boots->NeedGems() || boots->Price() > player.Coins()) continue;
        if (category && boots->Category() != *category) continue;
        if (!best || boots->Price() > best->Price()) best = boots;
    }
    if (!best) return;
    items.ComprarItems(best->Name());
    log += "Compramos botas\n";
}

void TrainWeakestSkill() {
    PlayerMNG& player = PlayerMNG::Required();
    if (player.EnergyPieces() < OvValues::TRAINING_ENERGY_COST) return;
    const auto valueOf = [](SkillTypes skill) { return HabilidadesMNG::Required().GetSkillWithoutItem(skill); };
    constexpr std::array ByRank{SkillTypes::Potencia, SkillTypes::TirosLibres, SkillTypes::Tecnica, SkillTypes::Vision};
    const SkillTypes weakest = std::ranges::min(ByRank, {}, valueOf);
    const float before = valueOf(weakest);
    RaiseSkill(weakest);
    if (valueOf(weakest) > before) player.AddEnergyPieces(-OvValues::TRAINING_ENERGY_COST);
}

void ImproveRelationship() {
    PlayerMNG& player = PlayerMNG::Required();
    RelacionesMNG& relations = RelacionesMNG::Required();
    const float team = relations.getEquipoClub(), fans = relations.getFansClub();
    if (player.EnergyPieces() < OvValues::CARDS_PLAY_ENERGY_COST ||
        std::min({team, fans, relations.getEntrenadorClub()}) >= 100)
        return;
    player.AddEnergyPieces(-OvValues::CARDS_PLAY_ENERGY_COST);
    relations.IncrementarRelacion(fans < team ? RelacionesMNG::FANS : RelacionesMNG::TEAM, 10);
}

// Of all that he lacks or that is worn; the shop repairs what he has.
void BuyCheapestLuxury() {
    const ComprableItemLuxury* cheapest = nullptr;
    for (const auto& [name, good] : ShopMNG::Required().GetLuxury())
        if (good->DurRest() < good->DurMax() && !good->NeedGems() && (!cheapest || good->Price() < cheapest->Price()))
            cheapest = good;
    if (cheapest) LujoMNG::Required().ComprarItem(cheapest->Name());
}

}  // namespace

LifeTestingProfiles::TestingProfile LifeTestingProfiles::Perfil1() {
    using enum LifeTestingMNG::SimulationTypes;
    return {{BUY_BEST_AFORDABLE_BOOTS, TRAIN, IMPROVE_RELATIONSHIP, BUY_ENERGY_IF_THRESHOLD, LUXURY, ENERGY_RECOVERY},
            {.MinEnergyToBuy = 4, .EnergyRecoveryAmount = 1}};
}

LifeTestingMNG::LifeSimulationInput LifeTestingMNG::SetProfile(ProfileType profile) {
    CurrentProfile = profile;
    const LifeTestingProfiles::TestingProfile chosen = LifeTestingProfiles::Perfil1();
    SimulationList = chosen.SimulationList;
    return chosen.LifeSimInput;
}

std::string LifeTestingMNG::SimulateLife(const LifeSimulationInput& input) {
    std::string log;
    // After the first two matches he does what the guide tells him.
    if (const int matches = CurrentSeason()->PartidosAcumulados(); matches == 1) {
        RaiseSkill(SkillTypes::Potencia);
        PlayerMNG::Required().AddEnergyPieces(8);
    } else if (matches == 2) {
        ItemsMNG::Required().ComprarItems("TutoBoots1");
    } else {
        PassMinutes(input, log);
        DoStep(SimulationTypes::BUY_ENERGY_IF_THRESHOLD, input, log);
        for (const SimulationTypes step : SimulationList) DoStep(step, input, log);
    }
    return log;
}

void LifeTestingMNG::PassMinutes(const LifeSimulationInput& input, std::string& log) {
    constexpr int FreeBoxMinutes = 240, GoalBoxMinutes = 1440;
    const int minutes = engine::Random::Int(2, 5);
    LifetimePlayedMinutes += minutes;
    CurrentRewardBoxMinutes += minutes;
    CurrentGoalBoxMinutes += minutes;
    if (input.OpenShortRewardBoxes && CurrentRewardBoxMinutes >= FreeBoxMinutes) {
        CurrentRewardBoxMinutes %= FreeBoxMinutes;
        RewardsMNG::Required().QuickReward = true;  // its own clock knows nothing of these minutes
        RewardsMNG::Required().GetQuick();
        log += "Abierto regalo gratis.\n";
    }
    if (input.OpenGoalRewardBoxes && !GoalBoxEnabled && CurrentGoalBoxMinutes >= GoalBoxMinutes) {
        CurrentGoalBoxMinutes = 0;
        GoalBoxEnabled = true;
    }
}

void LifeTestingMNG::DoStep(SimulationTypes step, const LifeSimulationInput& input, std::string& log) {
    using enum SimulationTypes;
    switch (step) {
        case BUY_ENERGY_IF_THRESHOLD:
            return BuyEnergyBelow(input.MinEnergyToBuy, log);
        case BUY_BEST_AFORDABLE_BOOTS:
            return BuyDearestBoots(std::nullopt, log);
        case BUY_SELECTED_BOOTS_TYPE:
            return BuyDearestBoots(input.BootsToBuy, log);
        case TRAIN:
            return TrainWeakestSkill();
        case IMPROVE_RELATIONSHIP:
            return ImproveRelationship();
        case LUXURY:
            return BuyCheapestLuxury();
        case ENERGY_RECOVERY:
            return PlayerMNG::Required().AddEnergyPieces(input.EnergyRecoveryAmount);
    }
}

}  // namespace kickvane
