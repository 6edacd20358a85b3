#include "game/system/Platform/OnlineParms.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Waits.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

OnlineParms::OnlineParms(const std::string& channel)
    : m_channel(channel),
      m_uri(BuildSettings::ParameterHost() + "/lmgame/Kickvane/OnlineParams_" + engine::UrlEscape(channel) + ".json") {}

void OnlineParms::Start() { m_flows.Run(KeepFresh(), "the remote parameters"); }

engine::Task<> OnlineParms::KeepFresh() {
    m_data = co_await GetOnlineParamsData(m_uri);
    engine::LogInfo("[ChannelSDKManager][InitSDK] OnlineParms 已初始化, uri platform={}", m_channel);
    while (true) {
        co_await engine::RealSeconds(RefreshInterval);
        m_data = co_await GetOnlineParamsData(m_uri);
    }
}

engine::Task<OnlineParamsData> OnlineParms::GetOnlineParamsData(std::string uri) {
    const engine::HttpReply reply = co_await engine::HttpGet(uri, 64 << 10, 10);
    OnlineParamsData data;
    if (!reply.IsSuccess()) {
        engine::LogWarning("[OnlineParams] 请求失败: {}", reply.error);
        co_return data;
    }
    std::string error;
    if (const auto json = engine::Json::Parse(reply.body, &error))
        data.IsPvpOpened = (*json)["IsPvpOpened"].Flag();
    else
        engine::LogWarning("[OnlineParams] 拉取异常: {}", error);
    co_return data;
}

}  // namespace kickvane
