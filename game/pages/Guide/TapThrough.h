#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Touch.h"

namespace kickvane {

// Hands what fingers do on its object on to a button that lies below it.
class TapThrough : public engine::Component, public engine::TouchTarget {
public:
    engine::Ref<engine::SceneObject> Target;  // or none

    void OnPress(bool down) override;
    void OnTap() override;
};

}  // namespace kickvane
