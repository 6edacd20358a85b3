/*
 * Gives neutral answers about drinks: an empty table, counts of zero and no drink found. Buying,
 * gifts, equipping, loading and saving change nothing.
 */
#include "game/MiniGames/BebidasMNG.h"

namespace kickvane {

// Static, so that the returned reference stays valid after the call.
const ComprableTable<ComprableDrink>& BebidasMNG::getBebidas() const { static ComprableTable<ComprableDrink> none; return none; }
int BebidasMNG::getTotalBebidas() const { return {}; }
void BebidasMNG::ComprarBebida(const std::string&) {}
void BebidasMNG::ComprarPack(const std::string&) {}
void BebidasMNG::RegaloLata(const std::string&) {}
void BebidasMNG::EquipBebida(const std::string&) {}
int BebidasMNG::getBebidaRest(int) const { return {}; }
void BebidasMNG::BebidasIniciales() {}
void BebidasMNG::resetEmptySlots() {}
int BebidasMNG::GetDrinkRefundCoins() const { return {}; }
void BebidasMNG::RefundDrinks() {}
void BebidasMNG::LoadData(int) {}
void BebidasMNG::SaveData() {}
void BebidasMNG::ResetData() {}
void BebidasMNG::OnStart() {}
void BebidasMNG::OnProfileLoaded(int) {}
// The co_return makes this a coroutine, which ends without waiting.
engine::Task<> BebidasMNG::LoadWhenShopReady(int) { co_return; }
// Null for any name, so callers have to check the result.
ComprableDrink* BebidasMNG::Find(const std::string&) const { return {}; }

ENGINE_COMPONENT(BebidasMNG);

}  // namespace kickvane
