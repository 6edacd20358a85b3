#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Lets the user try a failed play again.
class ReplayMNG : public engine::Component, public engine::Single<ReplayMNG> {
public:
    void ResetReplay() {}
};

}  // namespace kickvane
