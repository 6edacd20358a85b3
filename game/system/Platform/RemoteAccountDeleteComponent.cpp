#include "game/system/Platform/RemoteAccountDeleteComponent.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/net/Http.h"
#include "engine/storage/Json.h"
#include "engine/ui/Localization.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

engine::Task<RemoteAccountDeleteComponent::Result> RemoteAccountDeleteComponent::LogoffAsync() {
    const std::string token = PassportSession::GetTokenForRequest();
    if (token.empty()) {
        engine::LogInfo("[RemoteAccountDelete] 无 token，跳过远端注销");
        co_return Result{true, ""};
    }
    const engine::HttpReply reply =
        co_await engine::HttpPostJson(BuildSettings::AccountService() + "/account/v1/logoff", "{}", 64 << 10,
                                      {{PassportSession::TokenHeaderKey, token}});
    if (!reply.IsSuccess()) {
        engine::LogWarning("[RemoteAccountDelete] 网络请求失败: {}", reply.error);
        const std::string error = reply.status > 0 ? engine::format("HTTP {}", reply.status) : reply.error;
        co_return Result{false, engine::Localized("K_DeleteAccount_Network") + " " + error};
    }
    Result result = ParseResponse(reply.body);
    if (result.success) PassportSession::Clear();
    co_return result;
}

RemoteAccountDeleteComponent::Result RemoteAccountDeleteComponent::ParseResponse(std::string_view reply) {
    if (engine::Trim(reply).empty()) return {true, ""};
    std::string error;
    const auto json = engine::Json::Parse(reply, &error);
    if (!json) {
        engine::LogWarning("[RemoteAccountDelete] 响应解析异常: {}", error);
        return {false, engine::Localized("K_DeleteAccount_Unreadable")};
    }
    if (!json->IsObject() || !json->Has("code") || (*json)["code"].Int() == 0) return {true, ""};
    const std::string& message = (*json)["msg"].Text();
    return {false, message.empty() ? engine::Localized("K_DeleteAccount_Refused", std::to_string((*json)["code"].Int()))
                                   : message};
}

}  // namespace kickvane
