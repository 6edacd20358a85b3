#include "game/system/Platform/LmRemoteSave.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "game/system/Platform/CloudStoreApi.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {
namespace {

using engine::Json;

// The answer when the store said yes; otherwise none, after an error line. Without a store there is nobody to ask.
engine::Task<std::optional<Json>> Ask(const char* path, Json body) {
    if (BuildSettings::KeyValueStore().empty()) co_return std::nullopt;
    const std::string token = PassportSession::GetTokenForRequest();
    const engine::HttpReply reply =
        co_await engine::Send(CloudStoreApi::CreatePostRequest(path, body.WriteTyped(), token));
    std::string fault = reply.error;
    std::optional<Json> answer = fault.empty() ? Json::Parse(reply.body, &fault) : std::nullopt;
    if (answer && (!answer->IsObject() || (*answer)["code"].Text() != "0")) {
        fault = answer->IsObject() ? (*answer)["msg"].Text() : "the answer is no object";
        answer.reset();
    }
    if (!answer) engine::LogError("[LmRemoteSave] 网络请求失败: {}", fault);
    co_return answer;
}

}  // namespace

engine::Task<Json> LmRemoteSaveComponent::Fetch(std::string key) {
    const std::optional<Json> answer = co_await Ask(CloudStoreApi::ValuePath, Json().Set("storeKey", key));
    if (!answer || (*answer)["data"].Text().empty()) co_return Json();
    std::string fault = "no object";
    const std::optional<Json> stored = Json::Parse((*answer)["data"].Text(), &fault);
    if (stored && stored->IsObject()) co_return *stored;
    engine::LogError("[LmRemoteSave] the stored {} can't be read: {}", key, fault);
    co_return Json();
}

engine::Task<bool> LmRemoteSaveComponent::Store(std::string key, std::string json, std::int64_t version) {
    Json item;
    item.Set("storeKey", key).Set("storeValue", json).Set("version", std::to_string(version));
    const std::optional<Json> answer =
        co_await Ask(CloudStoreApi::UpdatePath, Json().Set("stores", Json::List().Add(std::move(item))));
    co_return answer.has_value();
}

}  // namespace kickvane
