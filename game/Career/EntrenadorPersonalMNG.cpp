/*
 * Hires, gives, sells and saves the personal trainer. The matches left are kept on the shop's
 * items, so loading waits for the shop's products. Gifts and purchases first add matches and then
 * go through EquiparEntrenador, which adjusts the number of trainings, saves and tells the
 * listeners. RestarJornada uses the matches up one by one.
 */
#include "game/Career/EntrenadorPersonalMNG.h"

#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/Career/CareerFile.h"
#include "game/Career/PlayerMNG.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Presentation/SoundMNG.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/World/JsonSerializer.h"

namespace kickvane {

namespace {
// Constructing it also registers the name, so CareerFile::IsName accepts "Entrenador.txt".
const CareerFile TrainersFile("Entrenador", {.toCloud = true});
}

void EntrenadorPersonalMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &EntrenadorPersonalMNG::OnProfileLoaded);
}

void EntrenadorPersonalMNG::OnProfileLoaded(int profile) { Run(LoadWhenShopReady(profile)); }

engine::Task<> EntrenadorPersonalMNG::LoadWhenShopReady(int profile) {
    // LoadData resets and fills the shop's items, so they have to be there first.
    co_await ShopMNG::Required().WaitUntilProductsLoadedAsync();
    LoadData(profile);
}

int EntrenadorPersonalMNG::getEnergyRecoveryPieces() const {
    const auto* trainer = m_helper.Hired();
    return trainer ? trainer->EnergyRecovery() : 0;
}

void EntrenadorPersonalMNG::EquiparEntrenador(const std::string& name) {
    const auto* trainer = m_helper.Find(name);
    if (!trainer) return;
    // One without matches can't be hired: asking for him leaves nobody hired, and the method ends
    // without saving or an event.
    if (trainer->DurRest() <= 0) {
        m_helper.Hire({});
        return;
    }
    SoundMNG::Required().SoundOn();
    HabilidadesMNG& skills = HabilidadesMNG::Required();
    const auto* before = m_helper.Hired();
    // Swaps the extra trainings of the old trainer for those of the new one: a maximum of 10 with
    // 2 extra replaced by 3 becomes 10 - 2 + 3 = 11. For the same trainer the two cancel out. It
    // must come before Hire, after which the old trainer can no longer be looked up.
    skills.setEntrenamientosMax(skills.getEntrenamientosMax() - (before ? before->ExtraTrainings() : 0) +
                                trainer->ExtraTrainings());
    m_helper.Hire(name);
    SaveData();
    OnTrainerUpdatedCallback();
}

void EntrenadorPersonalMNG::RegalarEntrenador(const std::string& name, int matches) {
    auto* trainer = m_helper.Find(name);
    if (!trainer) {
        engine::LogError("There is no trainer '{}' to give", name);
        return;
    }
    // Matches are added before hiring, as EquiparEntrenador turns away a trainer with none.
    trainer->SetDurRest(trainer->DurRest() + matches);
    if (m_helper.IsBetterThanHired(name)) EquiparEntrenador(name);
    // Needed also when he isn't better than the hired one, since his added matches would otherwise
    // not be written.
    SaveData();
}

void EntrenadorPersonalMNG::RegalarEntrenador(const std::string& name) {
    const auto* trainer = m_helper.Find(name);
    // An unknown name goes on with 0 matches and ends in the error log of the other overload.
    RegalarEntrenador(name, trainer ? trainer->DurMax() : 0);
}

void EntrenadorPersonalMNG::ComprarEntrenador(const std::string& name) {
    auto* trainer = m_helper.Find(name);
    if (!trainer || !ShopMNG::Required().CanAfford(name)) return;
    SoundMNG::Required().SoundComprar();
    // Matches add up: 3 left and a full term of 10 make 13. Unlike a gift, a purchase then
    // replaces even a better trainer.
    trainer->SetDurRest(trainer->DurRest() + trainer->DurMax());
    PlayerMNG::Required().Pay(*trainer);
    EquiparEntrenador(name);
    OnTrainerPurchasedCallback();
    SaveData();
}

void EntrenadorPersonalMNG::RestarJornada() {
    // Without a hired trainer nothing has changed, so nothing is written.
    if (m_helper.TakeMatch()) SaveData();
}

// --- file

void EntrenadorPersonalMNG::LoadData(int profile) {
    m_helper.Forget();
    if (!TrainersFile.Load(profile,
                           [](const engine::Json& record) { JsonSerializer::DeserializeEntrenador(record); })) {
        // No record could be read: go back to full defaults and write them, so that the profile
        // has a file from now on.
        m_helper.Forget();
        SaveData();
    }
    OnTrainerUpdatedCallback();
}

void EntrenadorPersonalMNG::SaveData() {
    TrainersFile.Save(JsonSerializer::SerializeEntrenadores(*this), "EntrenadorPersonalMNG.SaveData");
}

void EntrenadorPersonalMNG::ResetData() { TrainersFile.Remove(); }

ENGINE_COMPONENT(EntrenadorPersonalMNG);

}  // namespace kickvane
