#include "game/system/Content/SceneCache.h"

#include "engine/core/Log.h"
#include "engine/packages/Package.h"

namespace kickvane {
namespace {

constexpr int Attempts = 2;

engine::Package* FindLocation(const std::string& address, const SceneLoadOptions& options) {
    engine::Package* package = engine::Packages::Find(options.packageName);
    if (package && package->Has(address)) return package;
    engine::LogError("Package: {} doesn't exist or Asset: {} location invalid.", options.packageName, address);
    return nullptr;
}

void LogRetry(const std::string& address, int attempt) {
    if (attempt > 0)
        engine::LogInfo("【Load Scene】 => << CacheBundle >> Asset: {} start doing retry. Max retry count: {}", address,
                        Attempts - 1);
}

void LogGivenUp(const std::string& address) {
    engine::LogInfo("Asset: {} Load failed and cannot retry anymore!!! Please to check asset is existing.", address);
}

}  // namespace

int SceneCache::Count(const std::string& address) const {
    const auto found = m_additive.find(address);
    return found == m_additive.end() ? 0 : static_cast<int>(found->second.size());
}

SceneCache::PackRef SceneCache::Keep(const std::string& address, const SceneLoadOptions& options,
                                     std::shared_ptr<engine::PackageHandle> handle) {
    auto pack = std::make_shared<BundlePack>();
    pack->assetName = address;
    pack->packageName = options.packageName;
    pack->operationHandle = std::move(handle);
    if (options.mode == engine::SceneLoad::Single) {
        m_additive.clear();
        return pack;
    }
    std::vector<PackRef>& instances = m_additive[address];
    std::erase_if(instances, [](const PackRef& one) { return !one->IsValid(); });  // unloaded through the engine
    instances.push_back(pack);
    engine::LogInfo("【Load Scene Additive】 => << CacheBundle >> scene: {}#{}", address, instances.size());
    return pack;
}

SceneCache::PackRef SceneCache::Load(const std::string& address, const SceneLoadOptions& options) {
    if (address.empty()) return nullptr;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        LogRetry(address, attempt);
        engine::Package* package = FindLocation(address, options);
        const auto handle = package ? package->LoadScene(address, options.mode) : nullptr;
        if (!handle || !handle->HasLoaded()) continue;
        if (options.progression) options.progression(1, 1, 1);
        return Keep(address, options, handle);
    }
    LogGivenUp(address);
    return nullptr;
}

engine::Task<SceneCache::PackRef> SceneCache::LoadAsync(std::string address, SceneLoadOptions options) {
    if (address.empty()) co_return nullptr;
    if (options.mode == engine::SceneLoad::Additive) co_return co_await LoadOnce(address, std::move(options));
    if (const auto running = m_loading.find(address); running != m_loading.end()) {
        engine::LogInfo("Scene: {} is loading, waiting for existing task...", address);
        const engine::Promise<PackRef> scene = running->second.scene;
        co_return co_await scene;
    }
    // Also when this flow is ended, those who wait go on and the address is free again.
    struct LoadMark {
        SceneCache& cache;
        const std::string& address;
        PackRef pack = {};
        ~LoadMark() {
            const Loading loading = std::move(cache.m_loading.extract(address).mapped());
            loading.scene.Set(pack);
            for (const bool recursively : loading.pendingUnloads) cache.Unload(address, recursively);
        }
    };
    m_loading[address];
    LoadMark mark{*this, address};
    mark.pack = co_await LoadOnce(address, std::move(options));
    co_return mark.pack;
}

engine::Task<SceneCache::PackRef> SceneCache::LoadOnce(std::string address, SceneLoadOptions options) {
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        LogRetry(address, attempt);
        engine::Package* package = FindLocation(address, options);
        if (!package) continue;
        const auto handle = package->LoadSceneAsync(address, options.mode, !options.activateOnLoad);
        // One that is not to begin yet counts as loaded when only that is missing.
        while (!handle->IsDone() && (options.activateOnLoad || handle->Progress() < 0.9F)) {
            if (options.progression) options.progression(handle->Progress(), handle->Progress(), 1);
            co_await engine::NextFrame();
        }
        if (handle->IsDone() && !handle->HasLoaded()) continue;
        if (options.progression) options.progression(1, 1, 1);
        co_return Keep(address, options, handle);
    }
    LogGivenUp(address);
    co_return nullptr;
}

void SceneCache::Unload(const std::string& address, bool recursively) {
    if (address.empty()) return;
    if (const auto running = m_loading.find(address); running != m_loading.end()) {
        running->second.pendingUnloads.push_back(recursively);
        engine::LogInfo("【Pending Unload】 Asset: {} is loading, queued unload request.", address);
        return;
    }
    if (!Has(address)) {
        engine::LogInfo("【Unload Scene Invalid】 => << CacheBundle >> sceneName: {} maybe not Additive or is Single",
                        address);
        return;
    }
    do UnloadNewest(address);
    while (recursively && Has(address));
    engine::LogInfo("【Unload Additive Scene Completes】 => << CacheBundle >> sceneName: {}, recursively: {}", address,
                    recursively ? "True" : "False");
}

void SceneCache::UnloadNewest(const std::string& address) {
    std::vector<PackRef>& instances = m_additive[address];
    const PackRef pack = std::move(instances.back());
    instances.pop_back();
    engine::LogInfo("【Unload Additive Scene】 => << CacheBundle >> scene: {}, count: {}", address, instances.size());
    if (instances.empty()) m_additive.erase(address);
    pack->operationHandle->UnloadScene();
    engine::Package* package = Has(address) ? nullptr : engine::Packages::Find(pack->packageName);
    if (package) package->UnloadUnused(address);
}

void SceneCache::ReleaseAll() {
    while (!m_additive.empty()) Unload(std::string(m_additive.begin()->first), true);
    engine::LogInfo("【Release All Scenes (Addtive)】 => Current << CacheBundle >> Additive Scene Cache Count: 0");
}

}  // namespace kickvane
