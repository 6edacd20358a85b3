#pragma once

#include <string>
#include <vector>

namespace kickvane {

class ChallengeData;

// What can be told about a prize that helps for a while: agent, trainer or boots.
struct PrizeFacts {
    struct Fact {
        std::string icon, key, value;
        float share = 0;  // of a full bar; below 0 without a bar
    };
    std::vector<Fact> facts;
    int matches = 0;  // that it lasts

    static PrizeFacts Of(const ChallengeData& event);  // empty for other prizes
};

}  // namespace kickvane
