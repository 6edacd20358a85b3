/*
 * Logs the account off at the account service and turns the outcome into a Result with a message
 * for failures. LogoffAsync sends the session's token as a header, and ParseResponse judges the
 * body once the request itself went through.
 */
#include "game/Platform/RemoteAccountDeleteComponent.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/storage/Json.h"
#include "game/Persistence/BuildSettings.h"
#include "game/Platform/PassportSession.h"

namespace kickvane {

engine::Task<RemoteAccountDeleteComponent::Result> RemoteAccountDeleteComponent::LogoffAsync() {
    // A copy, since the session's token can change while the request is awaited. Without a token
    // there is nothing to log off, which counts as success.
    const std::string token = PassportSession::GetTokenForRequest();
    if (token.empty()) {
        engine::LogInfo("[RemoteAccountDelete] 无 token，跳过远端注销");
        co_return RemoteAccountDeleteComponent::Result{true, ""};
    }
    const engine::HttpReply reply = co_await engine::HttpPostJson(
        BuildSettings::AccountService() + "/account/v1/logoff", "{}", {{PassportSession::TokenHeaderKey, token}});
    if (!reply.IsSuccess()) {
        RemoteAccountDeleteComponent::Result failed{false, "网络请求失败: " + reply.error};
        engine::LogWarning("[RemoteAccountDelete] {}", failed.message);
        co_return failed;
    }
    RemoteAccountDeleteComponent::Result result = ParseResponse(reply.body);
    // After a failure the token stays, so that the logoff can be tried again.
    if (result.success) PassportSession::Clear();
    co_return result;
}

RemoteAccountDeleteComponent::Result RemoteAccountDeleteComponent::ParseResponse(std::string_view reply) {
    if (engine::Trim(reply).empty()) return {true, ""};
    std::string error;
    const auto json = engine::Json::Parse(reply, &error);
    if (!json) {
        engine::LogWarning("[RemoteAccountDelete] 响应解析异常: {}", error);
        return {false, "响应解析失败"};
    }
    // Only a code other than 0 is a refusal. An object without a code passes, while {"code":5}
    // without a message fails with the number 5 in the text.
    if (!json->IsObject() || !json->Has("code") || (*json)["code"].Int() == 0) return {true, ""};
    const std::string& message = (*json)["msg"].Text();
    return {false, message.empty() ? engine::format("服务端失败 code={}", (*json)["code"].Int()) : message};
}

}  // namespace kickvane
