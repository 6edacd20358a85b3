#pragma once

#include "game/Framework/Entity.h"

namespace kickvane {

enum class FeedType { Default, Normal, GainCustomers, VisitAgain };

// The mini-game platform's systems on the app root. No platform is bound on the desktop, so its answers never come.
class LMPlatformSDKSystem : public EntityMono {};
class TTSideBarSystem : public EntityMono {
public:
    bool IsReady = false, IsLaunchFromSideBar = false;
};
class TTShareSystem : public EntityMono {};
class TTFeedSystem : public EntityMono {
public:
    bool IsInit = false;
    kickvane::FeedType FeedType = kickvane::FeedType::Default;
};

struct TTSDKHelper {
    static constexpr bool IsIOS = false;
    static void ReportLaunchScene() {}
};

}  // namespace kickvane
