#include "game/pages/Training/BootsTestingMNG.h"

#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/Training/Entrenamiento3D_LS.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/pitch/Plays/JugadasMNG.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_LASTING(BootsTestingMNG);

void BootsTestingMNG::DescribeFields(engine::FieldList& fields) { fields("play", m_play); }

void BootsTestingMNG::StartBootsTesting(const std::string& bootsId) {
    m_playerBootsID = ItemsMNG::Required().getBotasUsingSlot();
    TestingBootsID = bootsId;
    Entrenamiento3D_LS::Required().SetBootsTestingMode();
    EquipTestingBoots(bootsId);
    StartJugada();
    SubscribeEvents();
    SoundMNG::Required().StopMusica();
    SoundMNG::Required().SoundAmbienteEntrenamiento();
}

void BootsTestingMNG::FinishBootsTesting() {
    // Two quick taps leave once.
    if (!OvGameEventsMNG::Instance().OnResultCallback.Has(this, &BootsTestingMNG::OnResult)) return;
    RestoreBoots();
    OvGameEventsMNG::Instance().ClearQueue();
    JugadasMNG::Required().DestruirJugadores();
    UnsubcribeEvents();
    SceneDirector::Required().FinishTraining();
}

void BootsTestingMNG::OnResult(int) {
    JugadasMNG::Required().DestruirJugadores();
    StartJugada();
}

void BootsTestingMNG::StartJugada() { Run(BuildPlay()); }

engine::Task<> BootsTestingMNG::BuildPlay() {
    try {
        co_await JugadasMNG::Required().GenerarJugada(engine::Template::Load(m_play), true);
        MaterialsMNG::Required().SetTrainingTshirt();
    } catch (const std::exception& error) {
        engine::LogError("boots can't be tried, the play can't be built: {}", error.what());
    }
}

void BootsTestingMNG::EquipTestingBoots(const std::string& bootsId) { ItemsMNG::Required().SetBoots(bootsId); }
void BootsTestingMNG::RestoreBoots() { ItemsMNG::Required().SetBoots(m_playerBootsID); }

void BootsTestingMNG::SubscribeEvents() {
    OvGameEventsMNG::Instance().OnResultCallback.AddOnce(this, &BootsTestingMNG::OnResult);
}
void BootsTestingMNG::UnsubcribeEvents() {
    OvGameEventsMNG::Instance().OnResultCallback.Remove(this, &BootsTestingMNG::OnResult);
}

}  // namespace kickvane
