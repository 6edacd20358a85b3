#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"

namespace kickvane {

class EquipoBase;

// Makes the stadium that it lies on the ground of one team: as large and as full as the team is strong, with seats and
// walls in its colour, at its own kick-off time.
class HomeGround : public engine::Component {
public:
    // Finals are played under the lights, before full stands.
    void Show(const EquipoBase& home, bool isFinal);
    // Without a change of sky and sun.
    void Furnish(const EquipoBase& home, bool isFinal = false, const engine::Color& light = engine::White);

    // Grass and crowd are also those of the training ground and the newspaper.
    void OnDestroyed() override;
};

}  // namespace kickvane
