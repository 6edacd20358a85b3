/*
 * Keeps count, per group id and asset name, of the loads a group has made, so that it can give
 * them back one by one or all together. AddLoad only records; the releases go on to m_cache. An
 * asset used by two groups has two keys with separate counts.
 */
#include "game/AssetSystem/GroupCache.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace kickvane {

const GroupCache::Key* GroupCache::Find(int id, const std::string& name) const {
    const auto found =
        std::ranges::find_if(m_keys, [&](const Key& key) { return key.id == id && key.assetName == name; });
    return found == m_keys.end() ? nullptr : &*found;
}
GroupCache::Key& GroupCache::GetOrAdd(int id, const std::string& name) {
    if (!Find(id, name)) m_keys.push_back({id, name});
    // The reference points into m_keys, so use it before the next add or erase.
    return const_cast<Key&>(*Find(id, name));
}

void GroupCache::AddLoad(int id, const std::string& name) {
    Key& key = GetOrAdd(id, name);
    ++key.refCount;
    engine::LogInfo("【Load Asset with Group】 => Cache Count: {}, KeyRef: {}, GroupId: {}", Count(), key.refCount, id);
}

void GroupCache::AddPreloads(int id, const std::vector<std::string>& names) {
    // Enters a key for names that are already cached and leaves refCount alone.
    for (const std::string& name : names)
        if (!name.empty() && m_cache.HasInCache(name)) GetOrAdd(id, name);
}

void GroupCache::Unload(int id, const std::string& name) {
    if (!Find(id, name)) return;
    const std::string kept = name;  // may lie in the key that goes
    // With refCount 2 the first call leaves the key at 1 and the second removes it; m_cache.Unload
    // runs both times.
    if (--GetOrAdd(id, name).refCount < 1)
        std::erase_if(m_keys, [&](const Key& key) { return key.id == id && key.assetName == kept; });
    m_cache.Unload(kept);
}

void GroupCache::UnloadAll(int id) {
    if (m_keys.empty()) return;
    // The copy keeps names and counts for the loop below, which runs after the keys are gone. A
    // key with refCount 3 gives three releases.
    std::vector<Key> mine;
    std::ranges::copy_if(m_keys, std::back_inserter(mine), [id](const Key& key) { return key.id == id; });
    std::erase_if(m_keys, [id](const Key& key) { return key.id == id; });
    for (const Key& key : mine)
        for (int i = 0; i < key.refCount; ++i) m_cache.Unload(key.assetName);
    engine::LogInfo("【Unload All Assets from Group】 => Released all references, Cache Count: {}, GroupId: {}",
                    Count(), id);
}

}  // namespace kickvane
