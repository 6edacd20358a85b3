#include "game/Career/AgentePersonalMNG.h"

namespace kickvane {

bool AgentePersonalMNG::hasAgente() { return {}; }
const ComprableTable<ComprableItemPersonalAgent>& AgentePersonalMNG::getAgente() const { static ComprableTable<ComprableItemPersonalAgent> none; return none; }
int AgentePersonalMNG::getCurrentAgenteRest() const { return {}; }
ComprableItemPersonalAgent* AgentePersonalMNG::GetCurrentEquipedAgent() const { return {}; }
int AgentePersonalMNG::GetCurrentBonusSalary() const { return {}; }
int AgentePersonalMNG::GetCurrentBonusGoals() const { return {}; }
int AgentePersonalMNG::GetCurrentBonusAssists() const { return {}; }
int AgentePersonalMNG::GetCurrentBonusSponsors() const { return {}; }
void AgentePersonalMNG::EquiparAgente(const std::string&) {}
void AgentePersonalMNG::RegalarAgente(const std::string&, int) {}
void AgentePersonalMNG::RegalarAgente(const std::string&) {}
void AgentePersonalMNG::ComprarAgente(const std::string&) {}
int AgentePersonalMNG::GetAgentValue(const std::string&) { return {}; }
void AgentePersonalMNG::RestarJornada() {}
void AgentePersonalMNG::SaveData() {}
void AgentePersonalMNG::LoadData(int) {}
void AgentePersonalMNG::ResetData() {}
void AgentePersonalMNG::OnStart() {}
void AgentePersonalMNG::OnProfileLoaded(int) {}
engine::Task<> AgentePersonalMNG::LoadWhenShopReady(int) { co_return; }
ComprableItemPersonalAgent* AgentePersonalMNG::Find(const std::string&) const { return {}; }

ENGINE_COMPONENT(AgentePersonalMNG);

}  // namespace kickvane
