#include "game/pages/Platform/RewardedVideoBridge.h"

#include "engine/core/Log.h"
#include "game/pages/Platform/ChannelSDKManager.h"

namespace kickvane {

void RewardedVideoBridge::Request(RewardedVideoMNG::Placement, Action onReward, Action onCancel, Action, Action) {
    const auto finished = [onReward = std::move(onReward), onCancel = std::move(onCancel)](bool watched) {
        engine::LogInfo("[RewardedVideoBridge] → {}", watched ? "onReward" : "onCancel");
        if (const Action& next = watched ? onReward : onCancel) next();
    };
    ChannelSDKManager::Required().ShowRewardedVideoAd(finished);
}

}  // namespace kickvane
