#include "game/Career/EntrenadorPersonalMNG.h"

namespace kickvane {

bool EntrenadorPersonalMNG::hasTrainer() { return {}; }
const ComprableTable<ComprableItemPersonalTrainer>& EntrenadorPersonalMNG::getEntrenador() const { static ComprableTable<ComprableItemPersonalTrainer> none; return none; }
int EntrenadorPersonalMNG::getCurrentTrainerRest() const { return {}; }
ComprableItemPersonalTrainer* EntrenadorPersonalMNG::GetCurrentEquipedTrainer() const { return {}; }
int EntrenadorPersonalMNG::getEnergyRecoveryPieces() const { return {}; }
void EntrenadorPersonalMNG::EquiparEntrenador(const std::string&) {}
void EntrenadorPersonalMNG::RegalarEntrenador(const std::string&, int) {}
void EntrenadorPersonalMNG::RegalarEntrenador(const std::string&) {}
void EntrenadorPersonalMNG::ComprarEntrenador(const std::string&) {}
int EntrenadorPersonalMNG::GetTrainerValue(const std::string&) { return {}; }
void EntrenadorPersonalMNG::RestarJornada() {}
void EntrenadorPersonalMNG::SaveData() {}
void EntrenadorPersonalMNG::LoadData(int) {}
void EntrenadorPersonalMNG::ResetData() {}
void EntrenadorPersonalMNG::OnStart() {}
void EntrenadorPersonalMNG::OnProfileLoaded(int) {}
engine::Task<> EntrenadorPersonalMNG::LoadWhenShopReady(int) { co_return; }
ComprableItemPersonalTrainer* EntrenadorPersonalMNG::Find(const std::string&) const { return {}; }

ENGINE_COMPONENT(EntrenadorPersonalMNG);

}  // namespace kickvane
