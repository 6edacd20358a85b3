#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// A point for the eyes that never sinks below a footballer's head. No template carries it: FigureMotion turns the
// heads.
class LookAtIKJugadores : public engine::Component {
public:
    void OnFrame() override;
};

}  // namespace kickvane
