#pragma once

#include <string>
#include <vector>

#include "game/system/Content/AssetCache.h"

namespace kickvane {

// Counts what was loaded on behalf of a group, a number that the caller chooses, so that one call gives all of it back.
class GroupCache {
public:
    GroupCache(const char* name, AssetCache& cache) : m_name(name), m_cache(cache) {}

    bool HasInCache(int id, const std::string& name) const { return Find(id, name) != nullptr; }
    int Count() const { return static_cast<int>(m_keys.size()); }  // addresses of all groups

    void AddLoad(int id, const std::string& name);                    // after a load that took a reference
    void AddPreloads(int id, const std::vector<std::string>& names);  // after a preload
    void Unload(int id, const std::string& name);
    void UnloadAll(int id);  // what was only preloaded stays

private:
    struct Key {
        int id;
        std::string assetName;
        int refCount = 0;
    };
    const Key* Find(int id, const std::string& name) const;
    Key& GetOrAdd(int id, const std::string& name);

    const char* KindOf(const std::string& name) const;  // as the log calls it

    const char* m_name;
    AssetCache& m_cache;
    std::vector<Key> m_keys;
};

}  // namespace kickvane
