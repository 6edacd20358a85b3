#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// On a texture's widget: shows the player's photo, as he looks now.
class PlayerFace : public engine::Component {
public:
    void OnFrame() override;
};

}  // namespace kickvane
