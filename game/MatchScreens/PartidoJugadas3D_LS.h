#pragma once

#include "game/Framework/LevelScript.h"

namespace kickvane {

// Of the match scene. The director runs OnLoad once the scene is the active one.
class PartidoJugadas3D_LS : public LevelScript, public engine::Single<PartidoJugadas3D_LS> {
public:
    void OnLoad() override { IsLoaded = true; }
    void OnCreated() override {}
};

}  // namespace kickvane
