#pragma once

#include "engine/scene/Component.h"
#include "game/career/Tactics/Boosters.h"

namespace kickvane {

// Puts a tactic's card beside the line of commentary that is about it.
class TacticCommentConfigurer : public engine::Component {
public:
    void SetConfig(Boosters::Type tactic);
};

}  // namespace kickvane
