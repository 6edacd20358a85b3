#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

struct GiftLook;
class ChallengeData;
enum class ChallengeRewardType;

// Tells more about a prize, over the details of its event.
class ChallengePrizeCard : public engine::Component {
public:
    // As the catalogue names it: boots without a level, and "custom" for the shirt of the country that he plays for.
    void ShowPrize(const ChallengeData& event, ChallengeRewardType type, const std::string& name);
    // The event's only prize, with all that it can do.
    void ShowFacts(const ChallengeData& event);

private:
    void ShowLook(const GiftLook& look);
};

}  // namespace kickvane
