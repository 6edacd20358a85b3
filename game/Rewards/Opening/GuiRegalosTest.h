#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// For looking at a box's animation, in the gallery: its button plays it.
class GuiRegalosTest : public engine::Component {
public:
    void OnCreated() override;
};

}  // namespace kickvane
