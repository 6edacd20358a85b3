#pragma once

#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/storage/Json.h"

namespace kickvane {

enum class ChallengeRewardType {
    AGENT,
    ENERGY,
    BOOTS,
    LUXURY,
    TRAINER,
    TATTOO,
    BOOSTERXP,
    GEMS,
    TACTICBOOSTER,
    WORLDCUPTSHIRT
};

// One set of final prizes of an event: names of items by kind.
class FinalRewardData {
public:
    FinalRewardData() = default;
    explicit FinalRewardData(const engine::Json& object);

    engine::OrderedMap<ChallengeRewardType, std::vector<std::string>> Data;

    bool Equals(const FinalRewardData& other) const;
    int CountRewards() const;
    void AddReward(ChallengeRewardType type, const std::string& item);
    std::string GetCurrentRewardCode() const;

    static std::string GetNameBootsReward(const std::string& boots);
    static std::string NationalKit(int nation);  // empty for other nations
};

}  // namespace kickvane
