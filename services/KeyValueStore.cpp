#include "services/KeyValueStore.h"

#include "engine/core/Text.h"
#include "engine/storage/Files.h"

namespace services {

using engine::Json;

Json KeyValueStore::Read(long long account) const {
    const auto values = Json::Parse(engine::Files::Read(FileOf(account)).value_or(""));
    return values && values->IsObject() ? *values : Json::Object();
}

Json KeyValueStore::List(long long account) const {
    const Json values = Read(account);
    Json list = Json::List();
    for (int i = 0; i < values.Count(); ++i)
        list.Add(Json()
                     .Set("storeKey", values.Names()[static_cast<std::size_t>(i)])
                     .Set("version", values[i]["version"].Int()));
    return list;
}

std::string KeyValueStore::Get(long long account, const std::string& key) const {
    return Read(account)[key]["value"].Text();
}

std::string KeyValueStore::Update(long long account, const Json& stores) {
    constexpr int Highest = 100'000'000;  // numbers are read no higher: only the same version can follow it
    Json values = Read(account);
    for (const Json& store : stores.Items()) {
        const std::string& key = store["storeKey"].Text();
        const int version = store["version"].Int(), stored = values[key]["version"].Int();
        if (key.empty()) return "a value has no key";
        if (version <= stored && version < Highest)
            return engine::format("version {} of {} is not above the stored {}", version, key, stored);
        values.Set(key, Json().Set("version", version).Set("value", store["storeValue"].Text()));
    }
    return engine::Files::WriteAtomic(FileOf(account), values.WriteTyped()) ? "" : "the store can't be written";
}

void KeyValueStore::DeleteAll(long long account) { engine::Files::Remove(FileOf(account)); }

}  // namespace services
