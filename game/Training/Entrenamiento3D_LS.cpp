/*
 * Controls what is drawn over the training scene: the balls left, the icon of the objective, the
 * way out and the panel for trying boots. Every call looks its objects up by path, so no pointers
 * are kept between calls. Choosing an objective also opens the objectives panel, and the button
 * and the device's back key both end in the same question from EntrenamientoMNG.
 */
#include "game/Training/Entrenamiento3D_LS.h"

#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "game/Menus/LockScreen.h"
#include "game/Plays/MiniGameType.h"
#include "game/Training/BootsTestingMNG.h"
#include "game/Training/EntrenamientoMNG.h"
#include "game/Training/Screens/ContainerPopUpTraining.h"
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {

ENGINE_COMPONENT(Entrenamiento3D_LS);

namespace {
constexpr const char *Attempts = "UI Root/Container_Training/Container_Attempts",
                     *Objectives = "UI Root/Container_Training/Container_Training_Icons",
                     *WayOut = "UI Root/Container_Training/Button_Back";
// Must keep the order of MiniGameType's numbers, because SetTrainingObjective compares the index
// with the cast kind. A kind beyond the last entry leaves every icon hidden.
constexpr const char* ObjectiveOf[] = {"Container_Bullseye_Goal", "Container_Ring_Bullseye_Goal", "Container_Goal",
                                       "Container_Sticks"};
}  // namespace

ContainerPopUpTraining* Entrenamiento3D_LS::FinishedTrainingPopup() const {
    return Find<ContainerPopUpTraining>("UI Root/PopupTraining");
}

void Entrenamiento3D_LS::ShowAttempts(int left) {
    const engine::SceneObject* balls = Child(Attempts);
    Child(Attempts)->SetActive(left > 0);
    // With left = 2, balls 1 and 2 are shown and 3 is hidden.
    for (int ball = 1; ball <= 3; ++ball) balls->Child("Icon_BallOn_0" + std::to_string(ball))->SetActive(left >= ball);
}

void Entrenamiento3D_LS::OnCreated() {
    LevelScript::OnCreated();
    Find<engine::Button>(WayOut)->Tapped.Add(this, [] { EntrenamientoMNG::Required().AskToLeave(); });
}

void Entrenamiento3D_LS::OnFrame() {
    // The back key follows the state of the button, so hiding the way out in ShowObjectivesPanel
    // turns off both.
    if (engine::Input::BackPressed() && Child(WayOut)->IsActive() && !LockScreen::Locked())
        EntrenamientoMNG::Required().AskToLeave();
}

// The way out is there as long as the drill runs, but not while the guide teaches it.
void Entrenamiento3D_LS::ShowObjectivesPanel(bool show) {
    const auto* tutorial = TutorialManager::Instance();
    Child(Objectives)->SetActive(show);
    // Without a TutorialManager the scene counts as unguided.
    Child(WayOut)->SetActive(show && !(tutorial && tutorial->PlayingTutorial()));
}

void Entrenamiento3D_LS::SetTrainingObjective(MiniGameType kind) {
    for (std::size_t i = 0; i < std::size(ObjectiveOf); ++i)
        Child(Objectives)->Child(ObjectiveOf[i])->SetActive(static_cast<std::size_t>(kind) == i);
    ShowObjectivesPanel(true);
}

void Entrenamiento3D_LS::SetBootsTestingMode() {
    engine::SceneObject* panel = Child("UI Root/Container_TryIt");
    panel->SetActive(true);
    panel->Find<engine::Button>("Button_Prev")
        ->Tapped.AddOnce(BootsTestingMNG::Instance(), &BootsTestingMNG::FinishBootsTesting);
}

}  // namespace kickvane
