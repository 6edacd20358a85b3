#pragma once

#include "engine/scene/Scenes.h"
#include "game/system/Platform/RewardedVideoMNG.h"

namespace kickvane {

// Holds the day's limit of videos, which is never reached. Only maxDailyReward is read.
class AdsMNG : public engine::Component, public engine::Single<AdsMNG> {
public:
    inline static int maxDailyReward = -1;  // gems for a watched video; -1: none

    static bool IsMaxReached(RewardedVideoMNG::Placement) { return false; }
    static void IncreaseVideosToday(RewardedVideoMNG::Placement) {}
    static void OnMaxVideosReached(RewardedVideoMNG::Placement) {}
};

}  // namespace kickvane
