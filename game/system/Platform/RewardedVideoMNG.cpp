#include "game/system/Platform/RewardedVideoMNG.h"

#include "game/system/Services/Services.h"

namespace kickvane {

void RewardedVideoMNG::RequestVideo(Placement, const VoidCallback& reward, const VoidCallback& cancel,
                                    const VoidCallback& notAvailable, const VoidCallback& preShow) {
    PlatformAdComponent::ShowRewardedVideo(reward, cancel, notAvailable, preShow);
}

bool PlatformAdComponent::IsReady() { return Services::LmPlatformSDKSystem.Get() != nullptr; }

void PlatformAdComponent::ShowRewardedVideo(const Action& onReward, const Action&, const Action&,
                                            const Action& onPreShow) {
    if (onPreShow) onPreShow();
    if (onReward) onReward();
}

}  // namespace kickvane
