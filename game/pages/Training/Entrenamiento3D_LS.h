#pragma once

#include "game/system/Services/LevelScript.h"

namespace kickvane {

class ContainerPopUpTraining;
class TrainingAttempsGUI;
enum class MiniGameType;

// Of the training scene: what is drawn over a drill, and over boots that are tried.
class Entrenamiento3D_LS : public LevelScript, public engine::Single<Entrenamiento3D_LS> {
public:
    ContainerPopUpTraining* FinishedTrainingPopup() const;
    TrainingAttempsGUI* TrainingAttemptsCounter() const;
    void ShowAttemptsPanel();
    void ShowObjectivesPanel(bool show);
    void SetTrainingObjective(MiniGameType kind);
    void SetBootsTestingMode();

    void OnLoad() override { IsLoaded = true; }
};

}  // namespace kickvane
