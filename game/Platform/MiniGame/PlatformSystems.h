#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"
#include "engine/storage/Json.h"
#include "game/Framework/Entity.h"
#include "game/Platform/MiniGame/PlatformRequest.h"

namespace kickvane {

// The gate to the software of a mini-game platform. The desktop has none, so requests are never answered unless they
// are simulated, by which screens can be tried.
struct TTSDKHelper {
    static constexpr bool IsIOS = false;
    inline static bool IsSimulated = false;
    // Runs the callback once the platform is ready.
    static void InitTTSDK(std::function<void()> callback);
    static void ReportLaunchScene() {}
};

// --- the side bar, from which players start a game again

class CheckSceneBuilder : public PlatformRequest<CheckSceneBuilder, bool> {
public:
    void Check();
};
class NavigateToSceneBuilder : public PlatformRequest<NavigateToSceneBuilder> {
public:
    void NavigateToScene(const engine::Json& /*data*/) {}
};
class TTSideBarSystem : public EntityMono {
public:
    kickvane::CheckSceneBuilder CheckSceneBuilder;
    kickvane::NavigateToSceneBuilder NavigateToSceneBuilder;
    bool IsReady = false, IsLaunchFromSideBar = false;
    engine::Event<bool> OnTriggerLaunchFromSideBar;
};

// --- messages to friends

class ShareAppMessageBuilder : public PlatformRequest<ShareAppMessageBuilder, engine::Json> {
public:
    void Share(engine::Json data);
};
class TTShareSystem : public EntityMono {
public:
    kickvane::ShareAppMessageBuilder ShareAppMessageBuilder;
};

// --- cards that remind players who follow them

enum class FeedType { Default, Normal, GainCustomers, VisitAgain };

class CheckFeedSubscribeStatusBuilder : public PlatformRequest<CheckFeedSubscribeStatusBuilder, bool, std::string> {
public:
    void CheckFeedSubscribeStatus(const engine::Json& data);
};
class RequestFeedSubscribeBuilder : public PlatformRequest<RequestFeedSubscribeBuilder, bool, std::string> {
public:
    void RequestFeedSubscribe(const engine::Json& data);
};
class StoreFeedDataSubscribeBuilder : public PlatformRequest<StoreFeedDataSubscribeBuilder, bool> {
public:
    static constexpr int DefaultCardDelayMs = 30000;
    // From when on the platform shows the card, in Unix milliseconds.
    static long long TimeStampOf(engine::DateTime utc, int cardDelayMs = DefaultCardDelayMs);
    void StoreFeedData(int scene, engine::DateTime utc, const std::string& contentID,
                       int cardDelayMs = DefaultCardDelayMs);
    void ClearFeedStoreData(int scene, const std::string& contentID);

private:
    void Send(const std::string& contentID, const char* action);
};
class TTFeedSystem : public EntityMono {
public:
    bool IsInit = false;
    kickvane::FeedType FeedType = kickvane::FeedType::Default;
};

// --- advertisements between pages

class LMPlatformSDKSystem : public EntityMono {};

// Keeps them apart from each other, from rewarded videos and from the start. Real seconds.
class InterstitialAdPolicy {
public:
    static constexpr double DefaultLaunchDelaySeconds = 30, DefaultMinIntervalSeconds = 60;
    explicit InterstitialAdPolicy(double now) : m_launch(now) {}
    void RecordInterstitialShown(double now) { m_lastInterstitial = now; }
    void RecordRewardedShown(double now) { m_lastRewarded = now; }
    bool CanShow(double now) const { return GetBlockReason(now).empty(); }
    std::string GetBlockReason(double now) const;  // empty when nothing speaks against it

private:
    double m_launch, m_lastInterstitial = -9999, m_lastRewarded = -9999;
};

}  // namespace kickvane
