#pragma once

#include "game/Framework/LevelScript.h"

namespace kickvane {

// Of the training scene.
class Entrenamiento3D_LS : public LevelScript, public engine::Single<Entrenamiento3D_LS> {
public:
    void OnLoad() override { IsLoaded = true; }
};

}  // namespace kickvane
