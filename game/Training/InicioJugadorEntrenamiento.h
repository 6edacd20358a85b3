#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// The footballer who walks onto the training ground before the first drill of a kind. He stops at his mark.
class InicioJugadorEntrenamiento : public engine::Component {
public:
    void OnFrame() override;
};

}  // namespace kickvane
