#include "game/pages/Platform/TTLogin.h"

#include <memory>
#include <utility>

#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Saving/SettingsKeys.h"

namespace kickvane {

engine::Json PlatformLoginRequest::ToJson() const {
    return engine::Json::Object()
        .Set("code", code)
        .Set("nickName", nickName)
        .Set("headImg", headImg)
        .Set("appType", appType);
}

std::optional<PlatformLoginResponse> PlatformLoginResponse::TryParse(std::string_view text) {
    const auto json = engine::Json::Parse(text);
    if (!json || !json->IsObject() || !json->Has("code")) return std::nullopt;
    PlatformLoginResponse reply{.code = (*json)["code"].Int(), .msg = (*json)["msg"].Text()};
    if (const engine::Json& data = (*json)["data"]; data.IsObject())
        reply.data = PlatformLoginData{data["token"].Text(),  data["userToken"].Text(), data["refreshToken"].Text(),
                                       data["userId"].Text(), data["openId"].Text(),    data["userID"].Long()};
    return reply;
}

engine::Task<bool> TTLogin::Login() {
    const auto isReady = std::make_shared<bool>(false);
    TTSDKHelper::InitTTSDK([isReady] { *isReady = true; });
    co_await engine::Until([isReady] { return *isReady; });
    if (!co_await RequestTTCodeAsync()) co_return false;
    co_return co_await LoginAsync();
}

engine::Task<bool> TTLogin::RequestTTCodeAsync() {
    co_await engine::Until([this] { return m_hasAnswer; });
    m_hasAnswer = false;
    co_return !m_code.empty() || !m_anonymousCode.empty();
}

void TTLogin::OnCodes(std::string code, std::string anonymousCode) {
    m_code = std::move(code);
    m_anonymousCode = std::move(anonymousCode);
    m_hasAnswer = true;
}

engine::Task<PlatformUserInfo> TTLogin::TryGetTTUserInfoAsync() {
    co_await engine::Until([this] { return m_user.has_value(); });
    co_return *m_user;
}

// Request and answer hold secrets, so only the answer's code and message are logged.
engine::Task<bool> TTLogin::LoginAsync() {
    const PlatformLoginRequest request{.code = m_code.empty() ? m_anonymousCode : m_code, .appType = AppType};
    if (request.code.empty()) {
        engine::LogError("[TTLogin] 缺少登录 code");
        co_return false;
    }
    const engine::HttpReply reply =
        co_await PostToAccountService("/account/v1/tiktok/login", request.ToJson(), ProductCode);
    const auto answer = reply.IsSuccess() ? PlatformLoginResponse::TryParse(reply.body) : std::nullopt;
    if (!answer) {
        engine::LogError("[TTLogin] {}", reply.IsSuccess() ? "响应 JSON 解析失败" : "网络请求失败: " + reply.error);
        co_return false;
    }
    LastLoginResponse = answer;
    if (!answer->IsSuccess()) {
        engine::LogError("[TTLogin] 服务端登录失败 code={}, msg={}", answer->code, answer->msg);
        co_return false;
    }
    LastLoginData = answer->data;
    const PlatformLoginData data = answer->data.value_or(PlatformLoginData{});
    if (answer->data) PassportSession::SetToken(data.token.empty() ? data.userToken : data.token);
    const std::string user = data.userId.empty() && data.userID > 0 ? std::to_string(data.userID) : data.userId;
    if (user.empty())
        engine::LogWarning("[TTLogin] 登录成功但 userId/userID 为空，未保存 user_id");
    else
        engine::Settings::SetText(PlayerPrefKeys::USER_ID, user);
    co_return true;
}

}  // namespace kickvane
