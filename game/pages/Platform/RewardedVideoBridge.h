#pragma once

#include <functional>

#include "game/system/Platform/RewardedVideoMNG.h"

namespace kickvane {

class RewardedVideoBridge {
public:
    using Action = std::function<void()>;
    static constexpr double LeastSeconds = 0.75;  // one that ends sooner never showed
    // Shows a video, then runs the reward, or the cancel action when it was not watched to its end.
    static void Request(RewardedVideoMNG::Placement placement, Action onReward, Action onCancel = {},
                        Action onNotAvailable = {}, Action onPreShow = {});
};

}  // namespace kickvane
