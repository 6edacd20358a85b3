#pragma once

#include <functional>

namespace kickvane {

// The older way to ask for a video: it pays at once and shows none. Screens use RewardedVideoBridge.
struct RewardedVideoMNG {
    enum class Placement { TRAINING, ENERGY, SOCIAL, POPUP, POSTMATCH, REPLAY, GEMS };
    using VoidCallback = std::function<void()>;
    static void RequestVideo(Placement placement, const VoidCallback& reward, const VoidCallback& cancel = {},
                             const VoidCallback& notAvailable = {}, const VoidCallback& preShow = {});
};

struct PlatformAdComponent {
    using Action = std::function<void()>;
    static bool IsReady();
    static void ShowRewardedVideo(const Action& onReward, const Action& onCancel, const Action& onNotAvailable,
                                  const Action& onPreShow);
    static void ShowInterstitial() {}
    static void RequestInterstitial() {}
};

}  // namespace kickvane
