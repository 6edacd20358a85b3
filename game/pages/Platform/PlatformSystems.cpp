#include "game/pages/Platform/PlatformSystems.h"

#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"
#include "game/pages/Platform/SharedPicture.h"

namespace kickvane {
namespace {
ENGINE_LASTING(TTSideBarSystem);
ENGINE_LASTING(TTShareSystem);
ENGINE_LASTING(TTFeedSystem);

struct Gate {
    bool isInit = false;
    std::vector<std::function<void()>> waiting;
} g_gate;
const bool g_resetsGate = engine::Runtime::AddResetWork([] { g_gate = {}; });

engine::Json FeedRecord(int scene, const std::string& contentID, const std::string& extra, int status) {
    return engine::Json::Object()
        .Set("scene", scene)
        .Set("contentID", contentID)
        .Set("extra", extra)
        .Set("status", status);
}
}  // namespace

void TTSDKHelper::InitTTSDK(std::function<void()> callback) {
    if (!callback) return;
    g_gate.isInit ? callback() : g_gate.waiting.push_back(std::move(callback));
}

void TTSDKHelper::OnInitialized() {
    g_gate.isInit = true;
    for (const auto& callback : std::exchange(g_gate.waiting, {})) callback();
}

void CheckSceneBuilder::Check() {
    if (TTSDKHelper::IsSimulated) OnSuccess(true);
}

ShareAppMessageBuilder& ShareAppMessageBuilder::BuildSuccessCallback(
    std::function<void(const engine::Json&)> callback) {
    m_success = std::move(callback);
    return *this;
}
ShareAppMessageBuilder& ShareAppMessageBuilder::BuildFailedCallback(std::function<void(const std::string&)> callback) {
    m_failed = std::move(callback);
    return *this;
}
ShareAppMessageBuilder& ShareAppMessageBuilder::BuildCancelledCallback(std::function<void()> callback) {
    m_cancelled = std::move(callback);
    return *this;
}

void ShareAppMessageBuilder::Share(engine::Json& data) {
    if (TTSDKHelper::IsSimulated) return OnShareSuccess(engine::Json::Object().Set("result", "编辑器"));
    data.Set("channel", "invite");
    SharedPicture::Send(*this);
}

void ShareAppMessageBuilder::OnShareSuccess(const engine::Json& result) {
    if (const auto callback = std::exchange(*this, {}).m_success) callback(result);
}
void ShareAppMessageBuilder::OnShareFailed(const std::string& error) {
    if (const auto callback = std::exchange(*this, {}).m_failed) callback(error);
}
void ShareAppMessageBuilder::OnShareCancelled() {
    if (const auto callback = std::exchange(*this, {}).m_cancelled) callback();
}

void CheckFeedSubscribeStatusBuilder::CheckFeedSubscribeStatus(const engine::Json&) {
    if (TTSDKHelper::IsSimulated) OnSuccess(false, "success");
}

void RequestFeedSubscribeBuilder::RequestFeedSubscribe(const engine::Json&) {
    if (TTSDKHelper::IsSimulated) OnSuccess(true, "success");
}

long long StoreFeedDataSubscribeBuilder::TimeStampOf(engine::DateTime utc, int cardDelayMs) {
    return static_cast<long long>(utc.UnixSeconds() * 1000) + cardDelayMs;
}

void StoreFeedDataSubscribeBuilder::StoreFeedData(int scene, engine::DateTime utc, const std::string& contentID,
                                                  const std::string& extra, int cardDelayMs) {
    if (TTSDKHelper::IsSimulated) return OnSuccess(true);
    Send(FeedRecord(scene, contentID, extra, FeedDataStatusActive)
             .Set("leftValue", TimeStampLeftValue)
             .Set("operator", TimeStampOperator)
             .Set("rightValue", std::to_string(TimeStampOf(utc, cardDelayMs))),
         "StoreFeedData");
}

void StoreFeedDataSubscribeBuilder::ClearFeedStoreData(int scene, const std::string& contentID,
                                                       const std::string& extra) {
    if (TTSDKHelper::IsSimulated && !contentID.empty()) return;
    Send(FeedRecord(scene, contentID, extra, FeedDataStatusInactive), "ClearFeedStoreData");
}

void StoreFeedDataSubscribeBuilder::Send(const engine::Json& record, const char* action) {
    if (record["contentID"].Text().empty()) {
        engine::LogError("[TTFeed] {} contentID 为空", action);
        return OnError(-1, "contentID 为空");
    }
    engine::LogWarning("[TTFeed] StoreFeedData 仅小游戏平台可用");
    OnSuccess(false);
}

}  // namespace kickvane
