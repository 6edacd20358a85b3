#include "game/system/Platform/TouristLogin.h"

#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "game/system/Device/Device.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/SettingsKeys.h"

namespace kickvane {

std::optional<GuestLoginResponse> GuestLoginResponse::TryParse(std::string_view text) {
    const auto json = engine::Json::Parse(text);
    if (!json || !json->IsObject() || !json->Has("code")) return std::nullopt;
    const engine::Json& data = (*json)["data"];
    GuestLoginResponse reply;
    reply.code = (*json)["code"].Int();
    reply.msg = (*json)["msg"].Text();
    reply.data.userID = data["userID"].Long();
    reply.data.userToken = data["userToken"].Text();
    return reply;
}

engine::Task<engine::HttpReply> PostToAccountService(std::string path, engine::Json body, int productCode) {
    constexpr int PackageChannel = 31;
    constexpr std::size_t Largest = 64 << 10;
    body.Set("deviceCode", DeviceCode()).Set("deviceType", DeviceModel());
    body.Set("packageChannel", PackageChannel).Set("productCode", productCode);
    std::vector<std::pair<std::string, std::string>> headers;
    if (const std::string& token = PassportSession::GetTokenForRequest(); !token.empty())
        headers.emplace_back(PassportSession::TokenHeaderKey, token);
    return engine::HttpPostJson(BuildSettings::AccountService() + path, body.WriteTyped(), Largest, std::move(headers));
}

engine::Task<bool> TouristLogin::Login() {
    const engine::HttpReply reply =
        co_await PostToAccountService("/account/v1/guest/login", engine::Json::Object(), ProductCode);
    if (!reply.IsSuccess()) {
        engine::LogWarning("[TouristLogin] 网络请求失败: {}", reply.error);
        co_return false;
    }
    const auto answer = GuestLoginResponse::TryParse(reply.body);
    if (!answer) {
        engine::LogWarning("[TouristLogin] 响应 JSON 解析失败");
        co_return false;
    }
    if (!answer->IsSuccess()) {
        engine::LogWarning("[TouristLogin] 服务端登录失败 code={}, msg={}", answer->code, answer->msg);
        co_return false;
    }
    PassportSession::SetToken(answer->data.userToken);
    engine::Settings::SetText(PlayerPrefKeys::USER_ID, std::to_string(answer->data.userID));
    engine::LogInfo("[TouristLogin] 保存 user_id={}", answer->data.userID);
    co_return true;
}

}  // namespace kickvane
