#pragma once

#include <string>
#include <vector>

#include "engine/scene/Scenes.h"

namespace kickvane {

// The cards that the publisher has registered with the platform.
struct TTFeedContentConfig {
    static constexpr int FeedFreeBoxScene = 1, FeedEnergyScene = 2;
    static std::vector<std::string> EnergySubscribeContentIds();
    static std::vector<std::string> FreeBoxSubscribeContentIds();
};

// Knows for the platform's feed when the free box is ready. Without a platform there is no card to keep up to date.
class FreeBoxFeedMNG : public engine::Component, public engine::Single<FreeBoxFeedMNG> {
public:
    static int GetSecondsUntilFreeBoxReady();
    void OnQuickRewardStateChanged(bool) {}
    void SyncFreeBoxFeedStoreData() {}
    void SyncFreeBoxFeedStoreDataAfterSubscribe() {}
};

}  // namespace kickvane
