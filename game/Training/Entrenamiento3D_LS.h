#pragma once

#include "game/Framework/LevelScript.h"

namespace kickvane {

class ContainerPopUpTraining;
enum class MiniGameType;

// Of the training scene: what is drawn over a drill, and over boots that are tried.
class Entrenamiento3D_LS : public LevelScript, public engine::Single<Entrenamiento3D_LS> {
public:
    ContainerPopUpTraining* FinishedTrainingPopup() const;
    // The balls that are left; none hides them.
    void ShowAttempts(int left);
    void ShowObjectivesPanel(bool show);
    void SetTrainingObjective(MiniGameType kind);
    void SetBootsTestingMode();

    void OnLoad() override { IsLoaded = true; }
    void OnCreated() override;
    void OnFrame() override;
};

}  // namespace kickvane
