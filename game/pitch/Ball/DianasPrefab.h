#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// A target of the drills that celebrates a hit.
class DianasPrefab : public engine::Component {
public:
    void PlayAnimation();
};

}  // namespace kickvane
