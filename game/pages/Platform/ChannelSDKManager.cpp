#include "game/pages/Platform/ChannelSDKManager.h"

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/core/Log.h"
#include "game/pages/Messages/RatePopupMNG.h"
#include "game/pages/Platform/AndroidSDK.h"
#include "game/system/Platform/OnlineParms.h"
#include "game/system/Services/Services.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(ChannelSDKManager);
}

std::string_view ToDisplayString(ChannelName name) {
    constexpr engine::EnumTable<ChannelName, const char*> Names{{"taptap", "hykb", "xiaomi", "guanbao", "yyb"}};
    return engine::EnumName(name).empty() ? "Unknown" : Names[name];
}

ChannelSDKManager::~ChannelSDKManager() = default;

void ChannelSDKManager::DescribeFields(engine::FieldList& fields) { fields("isDebugMode", isDebugMode); }

void ChannelSDKManager::OnCreated() {
    m_sdk = std::make_unique<AndroidSDK>();
    if (Instance() && Instance() != this) return Object().Destroy();
    engine::Scenes::KeepAlways(Object().Topmost());
    engine::LogInfo("初始化渠道SDK《Android平台》");
    m_sdk->InitializeChannelSDK();
}

ChannelSDK& ChannelSDKManager::Sdk(const char* area) {
    if (isDebugMode) engine::LogDebug("[ChannelSDKManager][{}]", area);
    return *m_sdk;
}

void ChannelSDKManager::OnFrame() { m_sdk->Update(engine::Clock::FrameSeconds()); }
void ChannelSDKManager::OnFocus(bool focused) { focused ? m_sdk->OnEnterBackEnd() : m_sdk->OnExitBackEnd(); }

void ChannelSDKManager::Receive(std::string_view message, const std::string& text) {
    if (isDebugMode) engine::LogDebug("[ChannelSDKManager] {} {}", message, text);
    using Handler = void (ChannelSDKManager::*)(const std::string&);
    static constexpr std::pair<std::string_view, Handler> handlers[] = {
        {"OnInitSuccess", &ChannelSDKManager::OnInitSuccess},
        {"OnLoginSuccess", &ChannelSDKManager::OnLoginSuccess},
        {"OnLoginFail", &ChannelSDKManager::OnLoginFail},
        {"OnVerifyPlayerCallBack", &ChannelSDKManager::OnVerifyPlayerCallBack},
        {"OnVideoPlayFinish", &ChannelSDKManager::OnVideoPlayFinish},
        {"VideoFinishCallBack", &ChannelSDKManager::VideoFinishCallBack},
        {"VideoCloseCallBack", &ChannelSDKManager::VideoCloseCallBack},
        {"OnCanRateCallBack", &ChannelSDKManager::OnCanRateCallBack},
        {"OnShowCommentCallBack", &ChannelSDKManager::OnShowCommentCallBack},
    };
    for (const auto& [name, handler] : handlers)
        if (name == message) return (this->*handler)(text);
    engine::LogWarning("[ChannelSDKManager] unknown message {}", message);
}

void ChannelSDKManager::OnVideoPlayFinish(const std::string& text) {
    engine::LogInfo(
        "[ChannelSDKManager][Video] OnVideoPlayFinish received, forwarding to VideoFinishCallBack, result={}", text);
    VideoFinishCallBack(text);
}

void ChannelSDKManager::OnInitSuccess(const std::string& channel) {
    if (channel != "false") StartParameters(channel);
    m_sdk->OnInitSDKSucceed(channel);
    if (!IsOfficialChannel()) return;
    if (RatePopupMNG* ratings = RatePopupMNG::Instance()) ratings->RefreshRateGameButton();
}

void ChannelSDKManager::StartParameters(const std::string& channel) {
    // The one before it ends with its refresh loop.
    m_parameters = std::make_unique<OnlineParms>(channel);
    Services::OnlineParms = m_parameters.get();
    m_parameters->Start();
}

void ChannelSDKManager::SetFloat(const std::string& key, float value) { SetString(key, engine::ShortestText(value)); }
int ChannelSDKManager::GetInt(const std::string& key, int fallback) {
    return engine::ToInt(GetString(key, ""), fallback);
}
float ChannelSDKManager::GetFloat(const std::string& key, float fallback) {
    return engine::ToFloat(GetString(key, ""), fallback);
}

}  // namespace kickvane
