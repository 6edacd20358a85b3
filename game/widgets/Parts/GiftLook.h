#pragma once

#include <string>

#include "game/career/Rewards/Gift.h"

namespace kickvane {

// How a gift is shown: its picture, what it is called, and how rare it is.
struct GiftLook {
    std::string sprite, name;
    std::string tag;             // on a ribbon below the picture; may be empty
    std::string paint = "blue";  // of the picture's plate, by the theme
    int rarity = -1;             // of boots and tactics: 0 common, 1 rare, 2 epic
    int stars = 0;               // of agents and trainers

    static GiftLook Of(const Gift& gift);  // empty for one that there isn't
    // What the gift would be to him now: money, or a look that he has already.
    static GiftLook Offered(const Gift& gift);
};

}  // namespace kickvane
