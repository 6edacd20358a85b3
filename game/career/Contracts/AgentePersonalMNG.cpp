#include "game/career/Contracts/AgentePersonalMNG.h"

#include "engine/storage/Json.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

namespace {
const CareerFile AgentsFile("Agente");
}

AgentePersonalMNG::AgentePersonalMNG()
    : PersonalHelper(AgentsFile, &ShopMNG::GetAgent, {"AgentAmateur", "AgentPro", "AgentExp"}) {}

int AgentePersonalMNG::GetCurrentBonusSalary() const { return Hired() ? Hired()->BonusSalary() : 0; }
int AgentePersonalMNG::GetCurrentBonusGoals() const { return Hired() ? Hired()->BonusGoals() : 0; }
int AgentePersonalMNG::GetCurrentBonusAssists() const { return Hired() ? Hired()->BonusAssists() : 0; }
int AgentePersonalMNG::GetCurrentBonusSponsors() const {
    return Hired() ? Hired()->BonusSponsors() * PatrocinadoresMNG::Required().getTotalDesbloqueados() : 0;
}

engine::Json AgentePersonalMNG::Write() { return JsonSerializer::SerializeAgentes(*this); }
void AgentePersonalMNG::Read(const engine::Json& record) { JsonSerializer::DeserializeAgente(record); }

ENGINE_LASTING(AgentePersonalMNG);

}  // namespace kickvane
