#include "game/system/Content/AssetCache.h"

#include "engine/core/Failure.h"
#include "engine/core/Log.h"

namespace kickvane {
namespace {

using engine::LogInfo;

void Report(const Progression& progression, float current, float total) {
    if (progression) progression(current / total, current, total);
}

}  // namespace

// Counts the failed attempts of one load, and says so.
class AssetCache::Attempts {
public:
    Attempts(const char* cache, const std::string& name, int retries, Reference reference)
        : m_cache(cache), m_what(reference == Reference::Take ? "Load" : "Preload"), m_name(name), m_retries(retries) {}
    bool MayTry() const {
        if (m_failures <= m_retries) return true;
        engine::LogWarning("Asset: {} Load failed and cannot retry anymore!!! Please to check asset is existing.",
                           m_name);
        return false;
    }
    void CountFailure() {
        if (m_failures++ == 0)
            LogInfo("【{}】 => << {} >> Asset: {} start doing retry. Max retry count: {}", m_what, m_cache, m_name,
                    m_retries);
        else
            LogInfo("【{}】 => << {} >> Asset: {} doing retry. Remaining retry count: {}, Max retry count: {}", m_what,
                    m_cache, m_name, m_retries - m_failures + 1, m_retries);
    }

private:
    const char *m_cache, *m_what;
    const std::string& m_name;
    int m_retries, m_failures = 0;
};

// Marks an address as loading. When it goes, also because the flow was ended, those who wait go on and unloads that
// were asked for meanwhile are done.
class AssetCache::LoadMark {
public:
    LoadMark(AssetCache& cache, std::string name) : m_cache(cache), m_name(std::move(name)) {
        cache.m_loading.emplace(m_name, m_loaded);
    }
    LoadMark(const LoadMark&) = delete;
    ~LoadMark() {
        m_cache.m_loading.erase(m_name);
        m_loaded.Set(m_hasEnded);  // waiting flows take their references now, or load it themselves
        const auto pending = m_cache.m_pendingUnloads.extract(m_name);
        if (pending.empty()) return;
        LogInfo("【Processing Pending Unloads】 Asset: {}, pending count: {}", m_name, pending.mapped().size());
        for (const bool force : pending.mapped()) m_cache.Unload(m_name, force);
    }
    void End() { m_hasEnded = true; }

private:
    bool m_hasEnded = false;
    AssetCache& m_cache;
    std::string m_name;
    engine::Promise<bool> m_loaded;
};

AssetCache::PackRef AssetCache::GetFromCache(const std::string& name) const {
    const auto found = m_packs.find(name);
    return found == m_packs.end() ? nullptr : found->second;
}

AssetCache::Asset AssetCache::Serve(const std::string& name, const engine::AssetType* type, const char* what) {
    const PackRef pack = GetFromCache(name);
    if (!pack) return nullptr;
    Asset asset = pack->operationHandle->Asset(type);
    if (!type)
        if (std::optional<std::string> bytes = pack->GetRawFileData())
            asset = std::make_shared<std::string>(std::move(*bytes));
    if (!asset) return nullptr;
    ++pack->refCount;
    LogInfo("【{}】 => Current << {} >> Cache Count: {}, asset: {}, ref: {}", what, m_name, Count(), name,
            pack->refCount);
    return asset;
}

bool AssetCache::Keep(const std::string& name, const LoadOptions& options,
                      std::shared_ptr<engine::PackageHandle> handle) {
    if (!handle->HasLoaded()) return false;
    PackRef& pack = m_packs[name];
    if (pack) return true;  // a load without waiting was quicker
    pack = std::make_shared<BundlePack>();
    pack->assetName = name;
    pack->packageName = options.packageName;
    pack->operationHandle = std::move(handle);
    return true;
}

engine::Package* AssetCache::FindLocation(const std::string& name, const LoadOptions& options) const {
    engine::Package* package = PackageOf(options.packageName);
    if (package && package->Has(AddressOf(name))) return package;
    engine::LogError("Package: {} doesn't exist or Asset: {} location invalid.", options.packageName, name);
    return nullptr;
}

bool AssetCache::LoadNow(const std::string& name, const engine::AssetType* type, const LoadOptions& options,
                         Reference reference) {
    Attempts attempts(m_name, name, options.maxRetryCount, reference);
    while (attempts.MayTry()) {
        engine::Package* package = FindLocation(name, options);
        if (package && Keep(name, options, package->Load(AddressOf(name), type))) return true;
        attempts.CountFailure();
    }
    return false;
}

AssetCache::Asset AssetCache::Load(const std::string& name, const engine::AssetType* type, const LoadOptions& options) {
    if (name.empty() || (!HasInCache(name) && !LoadNow(name, type, options, Reference::Take))) return nullptr;
    Report(options.progression, 1, 1);
    return Serve(name, type);
}

engine::Task<AssetCache::Asset> AssetCache::LoadAsync(std::string name, const engine::AssetType* type,
                                                      LoadOptions options) {
    return LoadOrWait(std::move(name), type, std::move(options), Reference::Take);
}

engine::Task<AssetCache::Asset> AssetCache::LoadOrWait(std::string name, const engine::AssetType* type,
                                                       LoadOptions options, Reference reference) {
    if (name.empty()) co_return nullptr;
    const auto serve = [&](const char* what) {
        return reference == Reference::Take ? Serve(name, type, what) : nullptr;
    };
    while (m_loading.contains(name)) {
        LogInfo("Asset: {} is loading, waiting for existing task...", name);
        const engine::Promise<bool> hasEnded = m_loading.at(name);
        if (co_await hasEnded) co_return serve("Load Shared");
        co_await engine::NextFrame();  // it was broken off, perhaps with everything else
    }
    if (HasInCache(name)) {
        Report(options.progression, 1, 1);
        Asset asset = serve("Load");   // now: its last holder may unload it meanwhile
        co_await engine::NextFrame();  // a load takes a frame at least, so that callers can count on it
        co_return asset;
    }
    Asset asset;
    {
        LoadMark mark(*this, name);
        if (co_await LoadWithRetries(name, type, std::move(options), reference)) asset = serve("Load");
        mark.End();
    }  // unloads that were asked for meanwhile find its reference
    co_return asset;
}

engine::Task<bool> AssetCache::LoadWithRetries(std::string name, const engine::AssetType* type, LoadOptions options,
                                               Reference reference) {
    Attempts attempts(m_name, name, options.maxRetryCount, reference);
    while (attempts.MayTry()) {
        if (engine::Package* package = FindLocation(name, options)) {
            const auto handle = package->LoadAsync(AddressOf(name), type, options.priority);
            while (!handle->IsDone()) {
                Report(options.progression, handle->Progress(), 1);
                co_await engine::NextFrame();
            }
            if (Keep(name, options, handle)) {
                Report(options.progression, 1, 1);
                co_return true;
            }
        }
        attempts.CountFailure();
    }
    co_return false;
}

void AssetCache::Preload(const std::vector<std::string>& names, const engine::AssetType* type,
                         const LoadOptions& options) {
    const auto total = static_cast<float>(names.size());
    float loaded = 0;
    for (const std::string& name : names) {
        if (name.empty()) continue;
        const bool wasThere = HasInCache(name);
        if (!wasThere)
            engine::Guarded("【Preload】Asset: " + name + " failed",
                            [&] { LoadNow(name, type, options, Reference::None); });
        if (!HasInCache(name)) continue;
        LogPreload(name, wasThere);
        Report(options.progression, ++loaded, total);
    }
}

void AssetCache::LogPreload(const std::string& name, bool wasThere) const {
    if (wasThere)
        engine::LogWarning("【Preload】 => Current << {} >> Cache Count: {}, asset: [{}] already preloaded!!!", m_name,
                           Count(), name);
    else
        LogInfo("【Preload】 => Current << {} >> Cache Count: {}, asset: {}", m_name, Count(), name);
}

engine::Task<> AssetCache::PreloadAsync(std::vector<std::string> names, const engine::AssetType* type,
                                        LoadOptions options) {
    const Progression progression = std::exchange(options.progression, {});
    const auto total = static_cast<float>(names.size());
    float loaded = 0;
    for (const std::string& name : names) {
        if (name.empty()) continue;
        const bool wasThere = HasInCache(name);
        try {
            if (!wasThere) co_await LoadOrWait(name, type, options, Reference::None);
        } catch (...) {
            engine::LogFailure("【Preload】Asset: " + name + " failed");
        }
        if (!HasInCache(name)) continue;
        LogPreload(name, wasThere);
        Report(progression, ++loaded, total);
    }
}

void AssetCache::Unload(const std::string& name, bool force) {
    if (name.empty()) return;
    if (!m_loading.contains(name)) return Drop(name, force);
    m_pendingUnloads[name].push_back(force);
    LogInfo("Added pending unload for: {}, total pending: {}", name, m_pendingUnloads[name].size());
    LogInfo("【Pending Unload】 Asset: {} is loading, queued unload request.", name);
}

void AssetCache::Drop(const std::string& name, bool force) {
    const PackRef pack = GetFromCache(name);
    if (!pack) {
        engine::LogWarning("【Unload】 Asset: {} not in cache, skipping.", name);
        return;
    }
    --pack->refCount;
    LogInfo("【Unload】 => Current << {} >> Cache Count: {}, asset: {}, ref: True {}", m_name, Count(), name,
            pack->refCount);
    if (pack->refCount >= 1 && !force) return;
    m_packs.erase(name);
    LogInfo("【Unload Completes】 => Current << {} >> Cache Count: {}, asset: {}", m_name, Count(), name);
    pack->operationHandle->Release();
    if (engine::Package* package = PackageOf(pack->packageName)) package->UnloadUnused(AddressOf(name));
}

void AssetCache::ReleaseAll(engine::PackageHandle::Kind kind) {
    if (m_packs.empty()) return;
    const auto packs = m_packs;
    for (const auto& [name, pack] : packs)
        if (pack->operationHandle->GetKind() == kind) Unload(name, true);
    LogInfo("【Release All {}】 => Current << {} >> Cache Count: {}",
            kind == engine::PackageHandle::Kind::RawFile ? "RawFiles" : "Assets", m_name, Count());
}

engine::Package* CacheBundle::PackageOf(const std::string& packageName) const {
    return engine::Packages::Find(packageName);
}

engine::Package* CacheResource::PackageOf(const std::string&) const {
    if (engine::Package* package = engine::Packages::Find("Resources")) return package;
    engine::Package& package = engine::Packages::GetOrCreate("Resources");
    package.SetSource({.contentFolder = "Resources"});
    return &package;
}

}  // namespace kickvane
