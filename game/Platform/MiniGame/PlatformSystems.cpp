/*
 * In a simulated run the requests are answered inside the call that sends them, so callbacks have
 * to be set beforehand. The feed's store and clear calls share one path, which answers in a real
 * run too. Apart from that, a policy decides from the time passed whether an interstitial may be
 * shown.
 */
#include "game/Platform/MiniGame/PlatformSystems.h"

#include "engine/core/Log.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(LMPlatformSDKSystem);
ENGINE_COMPONENT(TTSideBarSystem);
ENGINE_COMPONENT(TTShareSystem);
ENGINE_COMPONENT(TTFeedSystem);
}  // namespace

void TTSDKHelper::InitTTSDK(std::function<void()> callback) {
    if (IsSimulated && callback) callback();
}

void CheckSceneBuilder::Check() {
    if (TTSDKHelper::IsSimulated) OnSuccess(true);
}

void ShareAppMessageBuilder::Share(engine::Json data) {
    data.Set("channel", "invite");
    if (TTSDKHelper::IsSimulated) OnSuccess(engine::Json::Object().Set("result", "编辑器"));
}

void CheckFeedSubscribeStatusBuilder::CheckFeedSubscribeStatus(const engine::Json&) {
    if (TTSDKHelper::IsSimulated) OnSuccess(false, "success");
}

void RequestFeedSubscribeBuilder::RequestFeedSubscribe(const engine::Json&) {
    if (TTSDKHelper::IsSimulated) OnSuccess(true, "success");
}

// Milliseconds since 1970 plus the delay: 100 seconds and a delay of 250 give 100250. The sum
// needs 64 bits; the delay as an int reaches to about 24 days.
long long StoreFeedDataSubscribeBuilder::TimeStampOf(engine::DateTime utc, int cardDelayMs) {
    return static_cast<long long>(utc.UnixSeconds() * 1000) + cardDelayMs;
}

void StoreFeedDataSubscribeBuilder::StoreFeedData(int, engine::DateTime utc, const std::string& contentID,
                                                  int cardDelayMs) {
    engine::LogInfo("[TTFeed] timeStampMs >= {}", TimeStampOf(utc, cardDelayMs));
    Send(contentID, "StoreFeedData");
}

void StoreFeedDataSubscribeBuilder::ClearFeedStoreData(int, const std::string& contentID) {
    Send(contentID, "ClearFeedStoreData");
}

// An empty id is the one case that counts as an error. Otherwise the success callback runs even
// outside the simulation, then with false, so the caller has to look at the value.
void StoreFeedDataSubscribeBuilder::Send(const std::string& contentID, const char* action) {
    if (contentID.empty()) {
        engine::LogError("[TTFeed] {} contentID 为空", action);
        OnError(-1, "contentID 为空");
    } else {
        OnSuccess(TTSDKHelper::IsSimulated);  // there are no cards on the desktop
    }
}

// An empty result means that the ad may be shown; otherwise the first reason that applies is
// given. The time must be in seconds on the same clock as the remembered ones. A gap equal to the
// limit is enough: with a limit of 60 and an ad at 100, 159 is blocked and 160 is not.
std::string InterstitialAdPolicy::GetBlockReason(double now) const {
    if (now - m_launch < DefaultLaunchDelaySeconds) return "启动后冷却时间内不可展示插屏";
    if (now - m_lastInterstitial < DefaultMinIntervalSeconds) return "距上次插屏展示间隔不足";
    // A rewarded video holds back an interstitial for as long as another interstitial does.
    if (now - m_lastRewarded < DefaultMinIntervalSeconds) return "距上次激励视频展示间隔不足";
    return {};
}

}  // namespace kickvane
