#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/net/Http.h"
#include "engine/storage/Json.h"

namespace kickvane {

// The client of the account's key-value store. Every call sends the account's token; without one nothing leaves the
// device.
class CloudStoreApi {
public:
    static constexpr const char* KeyListPath = "/game/store/key_list";
    static constexpr const char* ValuePath = "/game/store/value";
    static constexpr const char* UpdatePath = "/game/store/update";

    struct Item {
        std::string storeKey, storeValue;
        int version = 0;
    };
    struct KeyVersionItem {
        std::string storeKey;
        int version = 0;
    };
    struct KeyListResult {
        bool ok = false;
        std::vector<KeyVersionItem> items;
        std::string error;
    };
    struct ValueResult {
        bool ok = false;
        std::string value;
        std::string error;
    };
    struct OkResult {
        bool ok = false;
        std::string error;
    };

    engine::Task<KeyListResult> KeyListAsync();
    engine::Task<ValueResult> GetValueAsync(std::string storeKey);
    engine::Task<OkResult> UpdateAsync(std::vector<Item> stores);
    engine::Task<OkResult> UpdateOneAsync(Item store);

    static engine::HttpRequest CreatePostRequest(std::string_view path, std::string jsonBody, const std::string& token);
    static KeyListResult ParseKeyListResponse(const std::string& text);
    static ValueResult ParseValueResponse(const std::string& text);
    static OkResult ParseOkResponse(const std::string& text);
};

}  // namespace kickvane
