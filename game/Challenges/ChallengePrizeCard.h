#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class ChallengeData;

// Tells more about a prize, over the details of its event.
class ChallengePrizeCard : public engine::Component {
public:
    // One gift of a reward code: "Item", "Boots_Epic_02_L7".
    void ShowGift(const std::string& kind, const std::string& name);
    // The event's only prize, with all that it can do.
    void ShowFacts(const ChallengeData& event);
};

}  // namespace kickvane
