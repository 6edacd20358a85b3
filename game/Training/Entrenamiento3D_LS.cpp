#include "game/Training/Entrenamiento3D_LS.h"

#include "engine/ui/Button.h"
#include "game/Training/BootsTestingMNG.h"

namespace kickvane {

ENGINE_COMPONENT(Entrenamiento3D_LS);

void Entrenamiento3D_LS::SetBootsTestingMode() {
    engine::SceneObject* panel = Child("UI Root/Container_TryIt");
    panel->SetActive(true);
    panel->Find<engine::Button>("Button_Prev")
        ->Tapped.AddOnce(BootsTestingMNG::Instance(), &BootsTestingMNG::FinishBootsTesting);
}

}  // namespace kickvane
