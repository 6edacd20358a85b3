/*
 * Answers questions about luxury items with neutral values: false, zero, an empty text or list, or
 * a null pointer. The methods that would change something have empty bodies, so buying, repairing
 * or loading leaves no trace in later answers. No state is shared between the methods, and they
 * can be called in any order.
 */
#include "game/MiniGames/LujoMNG.h"

namespace kickvane {

// The table is static because a reference to it is returned: it is built at the first call and
// stays valid afterwards.
const ComprableTable<ComprableItemLuxury>& LujoMNG::getLuxuryItems() const { static ComprableTable<ComprableItemLuxury> none; return none; }
std::vector<ComprableItemLuxury*> LujoMNG::GetOwnedLuxuryByType(LuxuryType) const { return {}; }
bool LujoMNG::IsOwned(const ComprableItemLuxury*) const { return {}; }
bool LujoMNG::ComprarItem(const std::string&) { return {}; }
void LujoMNG::RegalarItem(const std::string&) {}
void LujoMNG::AddOwnedLuxury(ComprableItemLuxury*, bool) {}
void LujoMNG::RemoveOwnedLuxury(ComprableItemLuxury*) {}
bool LujoMNG::RepairAll() { return {}; }
void LujoMNG::UpdateRepairAllCost() {}
void LujoMNG::RestarJornada() {}
void LujoMNG::DecreaseDuration(const std::string&, int) {}
void LujoMNG::EliminarVehiculo(const std::string&) {}
int LujoMNG::getSumaLujoComprados() const { return {}; }
int LujoMNG::GetCoachBonus() const { return {}; }
int LujoMNG::GetTeamBonus() const { return {}; }
int LujoMNG::GetFansBonus() const { return {}; }
float LujoMNG::GetAverageBonus() const { return {}; }
int LujoMNG::getEnergyTotalLujo() const { return {}; }
int LujoMNG::CalculatePropertiesCount() const { return {}; }
std::optional<std::string> LujoMNG::CheckRepararLujo() const { return {}; }
bool LujoMNG::AllLuxuryOwned() const { return {}; }
bool LujoMNG::CanAffordLuxury() const { return {}; }
std::string LujoMNG::GetRandomVehiculo() const { return {}; }
// Gives an optional without a value, which a caller can tell apart from an empty text.
std::optional<std::string> LujoMNG::GetNextLuxuryGift() const { return {}; }
void LujoMNG::LoadData(int) {}
void LujoMNG::SaveData() {}
void LujoMNG::ResetData() {}
void LujoMNG::OnStart() {}
void LujoMNG::OnProfileLoaded(int) {}
// The co_return makes this a coroutine; with an empty body no task would be returned.
engine::Task<> LujoMNG::LoadWhenShopReady(int) { co_return; }
ComprableItemLuxury* LujoMNG::Find(const std::string&) const { return {}; }
void LujoMNG::TellRelations(const ComprableItemLuxury&) {}

ENGINE_COMPONENT(LujoMNG);

}  // namespace kickvane
