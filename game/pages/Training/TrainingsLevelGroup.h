#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Five levels, covered until the player has reached the level that opens them.
class TrainingsLevelGroup : public engine::Component {
public:
    void Init(int opensAt);
};

}  // namespace kickvane
