/*
 * Accepts purchases, consumption and requests for infinite energy without changing anything;
 * loading and saving do nothing either.
 */
#include "game/MiniGames/DrinksManager.h"

namespace kickvane {

void DrinksManager::PurchaseItem(const std::string&) {}
void DrinksManager::ConsumeItem(const Comprable&) {}
void DrinksManager::RewardInfiniteEnergy(int) {}
void DrinksManager::ActivateInfiniteEnergy(int) {}
void DrinksManager::ExtendInfiniteEnergy(int) {}
void DrinksManager::EndInfiniteEnergy() {}
void DrinksManager::ResetVideoEnergyCount() {}
void DrinksManager::LoadData(int) {}
void DrinksManager::SaveData() {}
void DrinksManager::OnStart() {}
void DrinksManager::BeginCountdown() {}
// Finishes at once, so whoever awaits it isn't held up by a countdown.
engine::Task<> DrinksManager::Countdown() { co_return; }

ENGINE_COMPONENT(DrinksManager);

}  // namespace kickvane
