/*
 * Trades a login code for an account token. Login gives up unless the platform is simulated, and
 * otherwise passes the device code to LoginAsync. That posts it to the account service, lets
 * TryParse read the answer, and leaves the token with PassportSession and the user id in the
 * settings.
 */
#include "game/Platform/MiniGame/TTLogin.h"

#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "game/Platform/MiniGame/PlatformSystems.h"
#include "game/Platform/PassportSession.h"
#include "game/Presentation/Device.h"

namespace kickvane {

// Empty when the text isn't a JSON object with a "code". A code that reports failure still gives a
// reply, so the caller has to ask IsSuccess.
std::optional<TTLogin::PlatformLoginResponse> TTLogin::PlatformLoginResponse::TryParse(std::string_view text) {
    const auto json = engine::Json::Parse(text);
    if (!json || !json->IsObject() || !json->Has("code")) return std::nullopt;
    const engine::Json& data = (*json)["data"];
    PlatformLoginResponse reply{.code = (*json)["code"].Int(),
                                .msg = (*json)["msg"].Text(),
                                .token = data["token"].Text(),
                                .userId = data["userId"].Text()};
    // Both values may come under a second name. The second user id is a number and counts only
    // above zero: a userID of 42 becomes "42".
    if (reply.token.empty()) reply.token = data["userToken"].Text();
    if (reply.userId.empty() && data["userID"].Long() > 0) reply.userId = std::to_string(data["userID"].Long());
    return reply;
}

engine::Task<bool> TTLogin::Login() {
    if (!TTSDKHelper::IsSimulated) co_return false;
    co_return co_await LoginAsync(DeviceCode(), "");
}

// The answer holds tokens, so only its code and message are logged.
engine::Task<bool> TTLogin::LoginAsync(std::string code, std::string anonymousCode) {
    // The anonymous code is used only when there is no proper one.
    if (code.empty()) code = std::move(anonymousCode);
    if (code.empty()) {
        engine::LogError("[TTLogin] 缺少登录 code");
        co_return false;
    }
    engine::Json body;
    body.Set("code", code).Set("nickName", "").Set("headImg", "").Set("appType", AppType);
    const engine::HttpReply reply =
        co_await PostToAccountService("/account/v1/tiktok/login", std::move(body), ProductCode);
    // A failed request and an unreadable body both end up empty here, and the warning then falls
    // back on the HTTP status and error.
    const auto answer = reply.IsSuccess() ? PlatformLoginResponse::TryParse(reply.body) : std::nullopt;
    if (!answer || !answer->IsSuccess()) {
        engine::LogWarning("[TTLogin] 服务端登录失败 code={}, msg={}", answer ? answer->code : reply.status,
                           answer ? answer->msg : reply.error);
        co_return false;
    }
    PassportSession::SetToken(answer->token);
    // A missing user id doesn't undo the login, as the token is already handed over.
    if (answer->userId.empty())
        engine::LogWarning("[TTLogin] 登录成功但 userId/userID 为空，未保存 user_id");
    else
        engine::Settings::SetText("user_id", answer->userId);
    co_return true;
}

}  // namespace kickvane
