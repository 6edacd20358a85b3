/*
 * Keeps the player's agents: which one is hired, how many matches each has left, and what bonuses
 * the hired one brings. After a profile is loaded, the agents are read from their file once the
 * shop's products are ready. Buying and giving both add matches first and then go through
 * EquiparAgente, which hires. Changes are written back with SaveData, and listeners hear of a new
 * hire through OnAgentUpdatedCallback.
 */
#include "game/Career/AgentePersonalMNG.h"

#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/Career/CareerFile.h"
#include "game/Career/PatrocinadoresMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Presentation/SoundMNG.h"
#include "game/World/JsonSerializer.h"

namespace kickvane {

namespace {
const CareerFile AgentsFile("Agente", {.toCloud = true});
}

void AgentePersonalMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &AgentePersonalMNG::OnProfileLoaded);
}

void AgentePersonalMNG::OnProfileLoaded(int profile) { Run(LoadWhenShopReady(profile)); }

// The profile's number is carried through the wait, so the file read afterwards is that of the
// profile which started it.
engine::Task<> AgentePersonalMNG::LoadWhenShopReady(int profile) {
    co_await ShopMNG::Required().WaitUntilProductsLoadedAsync();
    LoadData(profile);
}

int AgentePersonalMNG::GetCurrentBonusSalary() const {
    const auto* agent = m_helper.Hired();
    return agent ? agent->BonusSalary() : 0;
}
int AgentePersonalMNG::GetCurrentBonusGoals() const {
    const auto* agent = m_helper.Hired();
    return agent ? agent->BonusGoals() : 0;
}
int AgentePersonalMNG::GetCurrentBonusAssists() const {
    const auto* agent = m_helper.Hired();
    return agent ? agent->BonusAssists() : 0;
}
int AgentePersonalMNG::GetCurrentBonusSponsors() const {
    const auto* agent = m_helper.Hired();
    const PatrocinadoresMNG* sponsors = PatrocinadoresMNG::Instance();
    // The bonus counts once for each sponsor in the total: 50 with 3 sponsors gives 150. Without
    // an agent or sponsors it is 0.
    return agent && sponsors ? agent->BonusSponsors() * sponsors->getTotalDesbloqueados() : 0;
}

void AgentePersonalMNG::EquiparAgente(const std::string& name) {
    const auto* agent = m_helper.Find(name);
    if (!agent) return;
    if (agent->DurRest() <= 0) {
        m_helper.Hire({});
        return;
    }
    SoundMNG::Required().SoundOn();
    m_helper.Hire(name);
    SaveData();
    OnAgentUpdatedCallback();
}

void AgentePersonalMNG::RegalarAgente(const std::string& name, int matches) {
    auto* agent = m_helper.Find(name);
    if (!agent) {
        engine::LogError("There is no agent '{}' to give", name);
        return;
    }
    // Matches add up: 3 left and 10 given make 13. This has to come before hiring, since
    // EquiparAgente does not hire an agent with none left.
    agent->SetDurRest(agent->DurRest() + matches);
    // A gift replaces the hired agent only when it is better, whereas ComprarAgente hires what was
    // bought without comparing.
    if (m_helper.IsBetterThanHired(name)) EquiparAgente(name);
    SaveData();
}

// Gives the agent's full term. An unknown name is passed on with 0, so the other overload logs the
// error.
void AgentePersonalMNG::RegalarAgente(const std::string& name) {
    const auto* agent = m_helper.Find(name);
    RegalarAgente(name, agent ? agent->DurMax() : 0);
}

void AgentePersonalMNG::ComprarAgente(const std::string& name) {
    auto* agent = m_helper.Find(name);
    // An unknown agent or too little money ends the purchase before anything has changed.
    if (!agent || !ShopMNG::Required().CanAfford(name)) return;
    SoundMNG::Required().SoundComprar();
    agent->SetDurRest(agent->DurRest() + agent->DurMax());
    PlayerMNG::Required().Pay(*agent);
    EquiparAgente(name);
    OnAgentPurchasedCallback();
    SaveData();
}

void AgentePersonalMNG::RestarJornada() {
    // Saves only when TakeMatch reports true.
    if (m_helper.TakeMatch()) SaveData();
}

// --- file

void AgentePersonalMNG::LoadData(int profile) {
    m_helper.Forget();
    // If loading fails, whatever was read so far is forgotten and a fresh file is written.
    // Listeners are told in both cases.
    if (!AgentsFile.Load(profile, [](const engine::Json& record) { JsonSerializer::DeserializeAgente(record); })) {
        m_helper.Forget();
        SaveData();
    }
    OnAgentUpdatedCallback();
}

void AgentePersonalMNG::SaveData() {
    AgentsFile.Save(JsonSerializer::SerializeAgentes(*this), "AgentePersonalMNG.SaveData");
}

// Removes the file alone; the agents in memory stay as they are until the next LoadData.
void AgentePersonalMNG::ResetData() { AgentsFile.Remove(); }

ENGINE_COMPONENT(AgentePersonalMNG);

}  // namespace kickvane
