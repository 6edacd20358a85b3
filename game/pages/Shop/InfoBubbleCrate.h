#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "game/career/Rewards/Crate.h"

namespace kickvane {

// Shows the highlight of a crate on the gift card "Container", until the next touch. Nothing opens it yet.
class InfoBubbleCrate : public engine::Component {
public:
    Crate CurrentCrate;

    void OnEnabled() override { Routine(ShowUntilTouch()); }

private:
    engine::Task<> ShowUntilTouch();
};

}  // namespace kickvane
