#pragma once

#include <string>

namespace kickvane {

// How a gift of a reward code is shown: its picture, what it is called, and how rare it is.
struct GiftLook {
    std::string sprite, name;
    std::string tag;             // on a ribbon below the picture; may be empty
    std::string paint = "blue";  // of the picture's plate, by the theme
    int rarity = -1;             // of boots and tactics: 0 common, 1 rare, 2 epic
    int stars = 0;               // of agents and trainers

    // "Coins", "500", or a range of money: "100-300". Unknown gifts are empty.
    static GiftLook Of(const std::string& kind, const std::string& value);
    static GiftLook Of(const std::string& entry);  // "kind,value"
    // What the entry would be to him now: money, or a look that he has already.
    static GiftLook Offered(const std::string& entry);
};

}  // namespace kickvane
