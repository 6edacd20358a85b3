#include "game/system/Content/GroupCache.h"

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
    return const_cast<Key&>(*Find(id, name));
}

const char* GroupCache::KindOf(const std::string& name) const {
    const AssetCache::PackRef pack = m_cache.GetFromCache(name);
    return pack && pack->operationHandle->GetKind() == engine::PackageHandle::Kind::RawFile ? "RawFile" : "Asset";
}

void GroupCache::AddLoad(int id, const std::string& name) {
    Key& key = GetOrAdd(id, name);
    ++key.refCount;
    engine::LogInfo("【Load {} with Group】 => Current << {} >> Cache Count: {}, KeyRef: {}, GroupId: {}", KindOf(name),
                    m_name, Count(), key.refCount, id);
}

void GroupCache::AddPreloads(int id, const std::vector<std::string>& names) {
    const char* kind = nullptr;
    for (const std::string& name : names)
        if (m_cache.HasInCache(name)) kind = KindOf(GetOrAdd(id, name).assetName);
    if (kind)
        engine::LogInfo("【Preload {} with Group】 => Current << {} >> Cache Count: {}, GroupId: {}", kind, m_name,
                        Count(), id);
}

void GroupCache::Unload(int id, const std::string& name) {
    if (!Find(id, name)) return;
    const std::string kept = name;  // may lie in the key that goes
    const int left = --GetOrAdd(id, name).refCount;
    engine::LogInfo("【Unload {} from Group】 => Decremented RefCount: {}, Cache Count: {}, GroupId: {}", KindOf(kept),
                    left, Count(), id);
    if (left < 1) {
        std::erase_if(m_keys, [&](const Key& key) { return key.id == id && key.assetName == kept; });
        engine::LogInfo(
            "【Unload {} from Group Completed】 => RefCount reached 0, removed from cache. Cache Count: {}, GroupId: "
            "{}",
            KindOf(kept), Count(), id);
    }
    m_cache.Unload(kept);
}

void GroupCache::UnloadAll(int id) {
    if (m_keys.empty()) return;
    std::vector<Key> mine;
    std::ranges::copy_if(m_keys, std::back_inserter(mine), [id](const Key& key) { return key.id == id; });
    std::erase_if(m_keys, [id](const Key& key) { return key.id == id; });
    const char* kind = mine.empty() ? "Asset" : KindOf(mine.front().assetName);
    for (const Key& key : mine)
        for (int i = 0; i < key.refCount; ++i) m_cache.Unload(key.assetName);
    engine::LogInfo("【Unload All {}s from Group】 => Released all references, Cache Count: {}, GroupId: {}", kind,
                    Count(), id);
}

}  // namespace kickvane
