#pragma once

#include <string>

#include "engine/storage/Json.h"

namespace services {

// One text with a version for each account and key. A write must have a higher version than what is stored, so that an
// old copy never replaces a newer one.
class KeyValueStore {
public:
    explicit KeyValueStore(std::string folder) : m_folder(std::move(folder)) {}

    engine::Json List(long long account) const;  // [{"storeKey": ..., "version": ...}]
    std::string Get(long long account, const std::string& key) const;
    // All or nothing; the reason when it is refused.
    std::string Update(long long account, const engine::Json& stores);
    void DeleteAll(long long account);

private:
    std::string FileOf(long long account) const { return m_folder + "/" + std::to_string(account) + ".json"; }
    engine::Json Read(long long account) const;

    std::string m_folder;
};

}  // namespace services
