#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"

// A player who wants the next match: of all that can be tapped he takes what leads on, and remembers what held him up.
class Follower {
public:
    struct Step {
        std::string page;     // what he saw, with its title
        engine::Vector2 tap;  // pixels
        bool isHome = false;  // nothing else is between him and the next match
    };
    // None while there is nothing to tap, as in a match.
    static std::optional<Step> Next(bool takesAnything);
};
