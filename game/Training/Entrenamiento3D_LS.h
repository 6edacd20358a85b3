#pragma once

#include "game/Framework/LevelScript.h"

namespace kickvane {

// Of the training scene: what is drawn over a drill, and over boots that are tried.
class Entrenamiento3D_LS : public LevelScript, public engine::Single<Entrenamiento3D_LS> {
public:
    void SetBootsTestingMode();

    void OnLoad() override { IsLoaded = true; }
};

}  // namespace kickvane
