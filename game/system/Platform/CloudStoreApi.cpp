#include "game/system/Platform/CloudStoreApi.h"

#include "engine/core/Log.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {
namespace {

using engine::Json;

constexpr double TimeLimit = 15;
constexpr std::size_t LargestAnswer = 1 << 20;  // a career's file, packed
constexpr const char* Unreadable = "响应解析失败";

// What "data" holds after a successful answer; otherwise none and the reason.
std::optional<Json> ReadEnvelope(const std::string& text, std::string_view operation, std::string& error) {
    std::string fault;
    std::optional<Json> reply = Json::Parse(text, &fault);
    if (!reply) {
        engine::LogError("[CloudStoreApi] {} 响应解析异常: {}", operation, fault);
        error = Unreadable;
        return {};
    }
    const int code = (*reply)["code"].Int(-1);
    if (code == 0) return (*reply)["data"];
    error = engine::format("服务端失败 code={}, msg={}", code, (*reply)["msg"].Text());
    return {};
}

engine::Task<engine::HttpReply> Post(std::string_view path, std::string body, const std::string& token) {
    return engine::Send(CloudStoreApi::CreatePostRequest(path, std::move(body), token));
}

}  // namespace

engine::HttpRequest CloudStoreApi::CreatePostRequest(std::string_view path, std::string jsonBody,
                                                     const std::string& token) {
    engine::HttpRequest request;
    request.url = BuildSettings::KeyValueStore() + std::string(path);
    request.largest = LargestAnswer;
    request.method = "POST";
    request.headers = {{"Content-Type", "application/json"}, {PassportSession::TokenHeaderKeyName(), token}};
    request.body = jsonBody.empty() ? "{}" : std::move(jsonBody);
    request.timeLimit = TimeLimit;
    return request;
}

engine::Task<CloudStoreApi::KeyListResult> CloudStoreApi::KeyListAsync() {
    const std::string token = PassportSession::GetTokenForRequest();
    if (token.empty()) co_return KeyListResult{false, {}, "缺少 token，无法拉取云存档 key 列表"};
    const engine::HttpReply reply = co_await Post(KeyListPath, "{}", token);
    if (!reply.IsSuccess()) co_return KeyListResult{false, {}, "网络失败: " + reply.error};
    co_return ParseKeyListResponse(reply.body);
}

engine::Task<CloudStoreApi::ValueResult> CloudStoreApi::GetValueAsync(std::string storeKey) {
    if (storeKey.empty()) co_return ValueResult{false, "", "storeKey 为空"};
    const std::string token = PassportSession::GetTokenForRequest();
    if (token.empty()) co_return ValueResult{false, "", "缺少 token，无法拉取云存档内容"};
    const engine::HttpReply reply = co_await Post(ValuePath, Json().Set("storeKey", storeKey).WriteTyped(), token);
    if (!reply.IsSuccess()) co_return ValueResult{false, "", "网络失败: " + reply.error};
    co_return ParseValueResponse(reply.body);
}

engine::Task<CloudStoreApi::OkResult> CloudStoreApi::UpdateAsync(std::vector<Item> stores) {
    const std::string token = PassportSession::GetTokenForRequest();
    if (token.empty()) co_return OkResult{false, "缺少 token，无法上传云存档"};
    if (stores.empty()) co_return OkResult{false, "上传列表为空"};
    Json list = Json::List();
    for (const Item& item : stores)
        list.Add(Json()
                     .Set("storeKey", item.storeKey)
                     .Set("storeValue", item.storeValue)
                     .Set("version", std::to_string(item.version)));  // the store takes all of them as texts
    const engine::HttpReply reply = co_await Post(UpdatePath, Json().Set("stores", list).WriteTyped(), token);
    if (!reply.IsSuccess()) co_return OkResult{false, "网络失败: " + reply.error};
    co_return ParseOkResponse(reply.body);
}

engine::Task<CloudStoreApi::OkResult> CloudStoreApi::UpdateOneAsync(Item store) {
    std::vector<Item> stores;
    stores.push_back(std::move(store));
    return UpdateAsync(std::move(stores));
}

CloudStoreApi::KeyListResult CloudStoreApi::ParseKeyListResponse(const std::string& text) {
    KeyListResult result;
    const std::optional<Json> data = ReadEnvelope(text, "key_list", result.error);
    if (!data) return result;
    if (!data->IsList() && !data->IsNone()) {
        result.error = Unreadable;
        return result;
    }
    for (const Json& row : data->Items())
        if (!row.IsNone()) result.items.push_back({row["storeKey"].Text(), row["version"].Int()});
    result.ok = true;
    return result;
}

CloudStoreApi::ValueResult CloudStoreApi::ParseValueResponse(const std::string& text) {
    ValueResult result;
    const std::optional<Json> data = ReadEnvelope(text, "value", result.error);
    result.ok = data.has_value();
    if (data) result.value = data->Text();
    return result;
}

CloudStoreApi::OkResult CloudStoreApi::ParseOkResponse(const std::string& text) {
    OkResult result;
    result.ok = ReadEnvelope(text, "update", result.error).has_value();
    return result;
}

}  // namespace kickvane
