#include "game/pages/Training/Entrenamiento3D_LS.h"

#include "engine/ui/Button.h"
#include "game/career/Training/MiniGameType.h"
#include "game/pages/Training/BootsTestingMNG.h"
#include "game/pages/Training/ContainerPopUpTraining.h"
#include "game/pages/Training/TrainingAttempsGUI.h"

namespace kickvane {

ENGINE_COMPONENT(Entrenamiento3D_LS);

namespace {
constexpr const char *Attempts = "UI Root/Container_Training/Container_Attempts",
                     *Objectives = "UI Root/Container_Training/Container_Training_Icons";
constexpr const char* ObjectiveOf[] = {"Container_Bullseye_Goal", "Container_Ring_Bullseye_Goal", "Container_Goal",
                                       "Container_Sticks"};
}  // namespace

ContainerPopUpTraining* Entrenamiento3D_LS::FinishedTrainingPopup() const {
    return Find<ContainerPopUpTraining>("UI Root/PopupTraining");
}

TrainingAttempsGUI* Entrenamiento3D_LS::TrainingAttemptsCounter() const { return Find<TrainingAttempsGUI>(Attempts); }

void Entrenamiento3D_LS::ShowAttemptsPanel() { Child(Attempts)->SetActive(true); }

void Entrenamiento3D_LS::ShowObjectivesPanel(bool show) { Child(Objectives)->SetActive(show); }

void Entrenamiento3D_LS::SetTrainingObjective(MiniGameType kind) {
    for (std::size_t i = 0; i < std::size(ObjectiveOf); ++i)
        Child(Objectives)->Child(ObjectiveOf[i])->SetActive(static_cast<std::size_t>(kind) == i);
    ShowObjectivesPanel(true);
}

void Entrenamiento3D_LS::SetBootsTestingMode() {
    engine::SceneObject* panel = Child("UI Root/Container_TryIt");
    panel->SetActive(true);
    panel->Find<engine::Button>("Button_Prev")
        ->Tapped.AddOnce(&BootsTestingMNG::Required(), &BootsTestingMNG::FinishBootsTesting);
}

}  // namespace kickvane
