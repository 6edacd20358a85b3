#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/storage/BinaryRecord.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// A small record that is kept in the account's store too, so that it survives a new install. Of two copies the one with
// the higher version is kept; whoever changes the record raises it by one. Its stored members include Version.
class LmRemoteSaveData : public engine::Record {
public:
    std::int64_t Version = 0;
};

// Fetches and stores such records under a key of their own.
class LmRemoteSaveComponent {
public:
    // None when the store has no copy or can't be asked.
    template <typename T>
    engine::Task<std::optional<T>> GetRemoteData(std::string key) {
        const engine::Json stored = co_await Fetch(std::move(key));
        if (!stored.IsObject()) co_return std::nullopt;
        T record;
        engine::ReadJson(stored, record);
        co_return record;
    }
    // True when the store took the record as it is now.
    engine::Task<bool> SetRemoteData(std::string key, const LmRemoteSaveData& data) {
        return Store(std::move(key), engine::WriteJson(data).WriteTyped(), data.Version);
    }
    template <typename T>
    static T CheckAndGetRemoteData(const std::optional<T>& remote, const T& local) {
        return remote && remote->Version > local.Version ? *remote : local;
    }

private:
    static engine::Task<engine::Json> Fetch(std::string key);
    static engine::Task<bool> Store(std::string key, std::string json, std::int64_t version);
};

}  // namespace kickvane
