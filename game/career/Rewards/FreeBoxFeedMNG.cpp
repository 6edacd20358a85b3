#include "game/career/Rewards/FreeBoxFeedMNG.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

ENGINE_LASTING(FreeBoxFeedMNG);

std::vector<std::string> TTFeedContentConfig::EnergySubscribeContentIds() {
    return engine::Split(BuildSettings::EnergyCards(), ',');
}
std::vector<std::string> TTFeedContentConfig::FreeBoxSubscribeContentIds() {
    return engine::Split(BuildSettings::FreeBoxCards(), ',');
}

int FreeBoxFeedMNG::GetSecondsUntilFreeBoxReady() {
    const RewardsMNG* boxes = RewardsMNG::Instance();
    if (!boxes || boxes->QuickReward) return 0;
    return std::max(0, static_cast<int>((boxes->DateQuick() - engine::Clock::UtcNow()).TotalSeconds()));
}

}  // namespace kickvane
