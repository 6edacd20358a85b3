#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Keeps its object turned to the main camera.
class Billboard : public Component {
public:
    void OnLateFrame() override;
};

}  // namespace engine
