// Whom he works for and who works for him: contract, sponsors, agent and trainer.
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/Contract.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/WearTable.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

using engine::Json;

Json JsonSerializer::SerializePatrocinadores(const PatrocinadoresMNG& patrocinadores) {
    return Json::Object()
        .Set("nextPatron", patrocinadores.GetNextPatrocinio())
        .Set("vMax", patrocinadores.GetValorMaxPatrocinio())
        .Set("vMin", patrocinadores.GetValorMinPatrocinio())
        .Set("LastJornadaSponsorCheck", patrocinadores.LastPartidoSponsorCheck())
        .Set("LastJornadaCambioEquipoCheck", patrocinadores.LastPartidoCambioEquipoCheck());
}

PatrocinadoresSavedData JsonSerializer::DeserializeSponsors(const Json& node) {
    return {.nextPatron = node["nextPatron"].Float(),
            .maxValor = engine::ToWhole(node["vMax"].Double()),
            .minValor = engine::ToWhole(node["vMin"].Double()),
            .lastPartido = node["LastJornadaSponsorCheck"].Int(),
            .lastPartidoCambioEquipo = node["LastJornadaCambioEquipoCheck"].Int()};
}

Json JsonSerializer::SerializeContract(const Contract& contract) {
    return Json::Object()
        .Set("BaseSalary", contract.BaseSalary)
        .Set("CurrentSalary", contract.CurrentSalary)
        .Set("CurrentGoalBonus", contract.CurrentGoalsBonus)
        .Set("CurrentAssistsBonus", contract.CurrentAssistsBonus)
        .Set("MaxSalaryMultiplier", contract.MaxSalaryMultiplier)
        .Set("AppliedBalanceMultiplier", "true");
}

std::unique_ptr<Contract> JsonSerializer::DeserializeContract(const Json& node) {
    return std::make_unique<Contract>(node["BaseSalary"].Int(), node["CurrentSalary"].Int(),
                                      node["CurrentGoalBonus"].Int(), node["CurrentAssistsBonus"].Int(),
                                      node["MaxSalaryMultiplier"].Float(), node["AppliedBalanceMultiplier"].Flag());
}

Json JsonSerializer::SerializeAgentes(const AgentePersonalMNG& agentes) {
    return WriteTable(agentes.getAgente(), "Agent", agentes.getCurrentAgente());
}
void JsonSerializer::DeserializeAgente(const Json& node) {
    auto& agents = AgentePersonalMNG::Required();
    agents.setAgentesDictionaryAndCurrentAgente(ReadTable(node, agents.getAgente(), "Agent"));
}

Json JsonSerializer::SerializeEntrenadores(const EntrenadorPersonalMNG& entrenadores) {
    return WriteTable(entrenadores.getEntrenador(), "Trainer", entrenadores.getCurrentTrainer());
}
void JsonSerializer::DeserializeEntrenador(const Json& node) {
    auto& trainers = EntrenadorPersonalMNG::Required();
    trainers.setEntrenadoresDictionaryAndCurrentEntrenador(ReadTable(node, trainers.getEntrenador(), "Trainer"));
}

}  // namespace kickvane
