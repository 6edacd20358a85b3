#pragma once

#include <string>

#include "game/system/Platform/AdSDKComponent.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

// The platform's advertisements. It has neither kind until a platform's binding adds them.
class LMPlatformSDKSystem : public EntityMono {
public:
    engine::Ref<RewardADSDKComponent> RewardAd;
    engine::Ref<InterstitialAdSDKComponent> InterstitialAd;

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    std::string m_rewardAdUnitId, m_interstitialAdUnitId;
};

// Keeps advertisements between pages apart from each other, from rewarded videos and from the start, in real seconds.
// No screen asks it yet.
class InterstitialAdPolicy {
public:
    static constexpr double DefaultLaunchDelaySeconds = 30, DefaultMinIntervalSeconds = 60;
    static void ResetLaunchTime();
    static void RecordInterstitialShown();
    static void RecordRewardedShown();
    static bool CanShow(double launchDelaySeconds = DefaultLaunchDelaySeconds,
                        double minIntervalSeconds = DefaultMinIntervalSeconds) {
        return GetBlockReason(launchDelaySeconds, minIntervalSeconds).empty();
    }
    // Empty when nothing speaks against it.
    static std::string GetBlockReason(double launchDelaySeconds = DefaultLaunchDelaySeconds,
                                      double minIntervalSeconds = DefaultMinIntervalSeconds);
};

}  // namespace kickvane
