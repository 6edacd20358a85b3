#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Lets a sprite show the trainer whom he has hired; without one it stays as it is.
class TrainerFace : public engine::Component {
public:
    void OnEnabled() override;
};

}  // namespace kickvane
