#include "game/career/Contracts/EntrenadorPersonalMNG.h"

#include "engine/storage/Json.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

namespace {
const CareerFile TrainersFile("Entrenador");
}

EntrenadorPersonalMNG::EntrenadorPersonalMNG()
    : PersonalHelper(TrainersFile, &ShopMNG::GetTrainer, {"TrainAmateur", "TrainPro", "TrainExp"}) {}

int EntrenadorPersonalMNG::getEnergyRecoveryPieces() const { return Hired() ? Hired()->EnergyRecovery() : 0; }

void EntrenadorPersonalMNG::OnHiring(const ComprableItemPersonalTrainer& next) {
    HabilidadesMNG& skills = HabilidadesMNG::Required();
    const int before = Hired() ? Hired()->ExtraTrainings() : 0;
    skills.setEntrenamientosMax(skills.getEntrenamientosMax() - before + next.ExtraTrainings());
}

engine::Json EntrenadorPersonalMNG::Write() { return JsonSerializer::SerializeEntrenadores(*this); }
void EntrenadorPersonalMNG::Read(const engine::Json& record) { JsonSerializer::DeserializeEntrenador(record); }

ENGINE_LASTING(EntrenadorPersonalMNG);

}  // namespace kickvane
