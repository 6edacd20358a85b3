#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"
#include "engine/storage/Json.h"
#include "game/pages/Platform/PlatformRequest.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

// The gate to the software of a mini-game platform. The desktop has none, so requests other than a share are never
// answered unless they are simulated, by which screens can be tried.
struct TTSDKHelper {
    static constexpr bool IsIOS = false;
    inline static bool IsSimulated = false;
    // Runs the callback once the platform is ready; at once when it is.
    static void InitTTSDK(std::function<void()> callback);
    // For a platform's binding. Nothing calls it on the desktop.
    static void OnInitialized();
    static void ReportLaunchScene() {}
};

// --- the side bar, from which players start a game again

class CheckSceneBuilder : public SideBarRequest<CheckSceneBuilder, bool> {
public:
    void Check();
};
class NavigateToSceneBuilder : public SideBarRequest<NavigateToSceneBuilder> {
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

// A friend who got the message.
struct ShareUserInfo {
    std::string name, icon;
};

// One of its three callbacks runs, once. On the desktop the message is a SharedPicture.
class ShareAppMessageBuilder {
public:
    // Under "result" an object whose "data" lists the friends.
    ShareAppMessageBuilder& BuildSuccessCallback(std::function<void(const engine::Json&)> callback);
    ShareAppMessageBuilder& BuildFailedCallback(std::function<void(const std::string&)> callback);
    ShareAppMessageBuilder& BuildCancelledCallback(std::function<void()> callback);
    void Share(engine::Json& data);

    void OnShareSuccess(const engine::Json& result);
    void OnShareFailed(const std::string& error);
    void OnShareCancelled();

private:
    std::function<void(const engine::Json&)> m_success;
    std::function<void(const std::string&)> m_failed;
    std::function<void()> m_cancelled;
};
class TTShareSystem : public EntityMono {
public:
    kickvane::ShareAppMessageBuilder ShareAppMessageBuilder;
};

// --- cards that remind players who follow them

enum class FeedType { Default, Normal, GainCustomers, VisitAgain };

class CheckFeedSubscribeStatusBuilder : public FeedRequest<CheckFeedSubscribeStatusBuilder, bool, std::string> {
public:
    void CheckFeedSubscribeStatus(const engine::Json& data);
};
class RequestFeedSubscribeBuilder : public FeedRequest<RequestFeedSubscribeBuilder, bool, std::string> {
public:
    void RequestFeedSubscribe(const engine::Json& data);
};
class StoreFeedDataSubscribeBuilder : public FeedRequest<StoreFeedDataSubscribeBuilder, bool> {
public:
    static constexpr const char *TimeStampLeftValue = "timeStampMs", *TimeStampOperator = ">=";
    static constexpr int DefaultCardDelayMs = 30000, FeedDataStatusActive = 1, FeedDataStatusInactive = 0;
    // From when on the platform shows the card, in Unix milliseconds.
    static long long TimeStampOf(engine::DateTime utc, int cardDelayMs = DefaultCardDelayMs);
    void StoreFeedData(int scene, engine::DateTime utc, const std::string& contentID, const std::string& extra,
                       int cardDelayMs = DefaultCardDelayMs);
    void ClearFeedStoreData(int scene, const std::string& contentID, const std::string& extra);

private:
    void Send(const engine::Json& record, const char* action);
};
class TTFeedSystem : public EntityMono {
public:
    bool IsInit = false;
    kickvane::FeedType FeedType = kickvane::FeedType::Default;
    // A new one for each request.
    static kickvane::CheckFeedSubscribeStatusBuilder CheckFeedSubscribeStatusBuilder() { return {}; }
    static kickvane::RequestFeedSubscribeBuilder RequestFeedSubscribeBuilder() { return {}; }
    static kickvane::StoreFeedDataSubscribeBuilder StoreFeedDataSubscribeBuilder() { return {}; }
};

}  // namespace kickvane
