/*
 * Loads scenes from packages, at once or over several frames, and keeps the additive ones by
 * address so that they can be unloaded again. Both ways of loading try up to Attempts times and
 * end in Keep, which records the instance. m_loading holds the single scenes still under way in
 * LoadAsync: a second request waits for the same result, and an unload is queued until the load is
 * over.
 */
#include "game/AssetSystem/SceneCache.h"

#include "engine/core/Log.h"
#include "engine/packages/Package.h"

namespace kickvane {
namespace {

// Counts the first try too, so there is one retry.
constexpr int Attempts = 2;

engine::Package* FindLocation(const std::string& address, const SceneLoadOptions& options) {
    engine::Package* package = engine::Packages::Find(options.packageName);
    if (package && package->Has(address)) return package;
    engine::LogError("Package: {} doesn't exist or Asset: {} location invalid.", options.packageName, address);
    return nullptr;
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
    // A single scene takes the place of the others, so their records are dropped without an
    // unload. It isn't recorded itself; only the caller holds its pack.
    if (options.mode == engine::SceneLoad::Single)
        m_additive.clear();
    else
        m_additive[address].push_back(pack);
    return pack;
}

SceneCache::PackRef SceneCache::Load(const std::string& address, const SceneLoadOptions& options) {
    if (address.empty()) return nullptr;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        engine::Package* package = FindLocation(address, options);
        const auto handle = package ? package->LoadScene(address, options.mode) : nullptr;
        // A missing package, a missing address and a failed load all use up an attempt.
        if (!handle || !handle->HasLoaded()) continue;
        if (options.progression) options.progression(1, 1, 1);
        return Keep(address, options, handle);
    }
    LogGivenUp(address);
    return nullptr;
}

// Address and options are taken by value because the coroutine outlives the caller's arguments
// when it suspends.
engine::Task<SceneCache::PackRef> SceneCache::LoadAsync(std::string address, SceneLoadOptions options) {
    if (address.empty()) co_return nullptr;
    // Additive loads aren't shared: two requests for one address give two instances.
    if (options.mode == engine::SceneLoad::Additive) co_return co_await LoadOnce(address, std::move(options));
    if (const auto running = m_loading.find(address); running != m_loading.end()) {
        engine::LogInfo("Scene: {} is loading, waiting for existing task...", address);
        const engine::Promise<PackRef> scene = running->second.scene;
        co_return co_await scene;
    }
    // The entry is made before the first wait, so a request that comes in during the load finds
    // it.
    const engine::Promise<PackRef> scene = m_loading[address].scene;
    PackRef pack = co_await LoadOnce(address, std::move(options));
    scene.Set(pack);
    // The entry has to leave m_loading before the queued unloads run, or Unload would find the
    // address still loading and queue them again.
    const std::vector<bool> pending = m_loading.extract(address).mapped().pendingUnloads;
    for (const bool recursively : pending) Unload(address, recursively);
    co_return pack;
}

engine::Task<SceneCache::PackRef> SceneCache::LoadOnce(std::string address, SceneLoadOptions options) {
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        engine::Package* package = FindLocation(address, options);
        if (!package) continue;
        const auto handle = package->LoadSceneAsync(address, options.mode, !options.activateOnLoad);
        // One that is not to begin yet counts as loaded when only that is missing.
        while (!handle->IsDone() && (options.activateOnLoad || handle->Progress() < 0.9F)) {
            if (options.progression) options.progression(handle->Progress(), handle->Progress(), 1);
            co_await engine::NextFrame();
        }
        // Not done at this point means that only the activation is held back, which is no failure.
        // Done without a loaded scene is one and leads to the next attempt.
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
    // With three instances, a recursive call unloads all three, newest first; a plain one takes
    // the newest and leaves two.
    do UnloadNewest(address);
    while (recursively && Has(address));
}

void SceneCache::UnloadNewest(const std::string& address) {
    std::vector<PackRef>& instances = m_additive[address];
    const PackRef pack = std::move(instances.back());
    instances.pop_back();
    engine::LogInfo("【Unload Additive Scene】 => << CacheBundle >> scene: {}, count: {}", address, instances.size());
    // Ends the life of the instances reference, so it must not be used below. Without the erase an
    // empty list would stay behind and keep the loop in ReleaseAll going.
    if (instances.empty()) m_additive.erase(address);
    pack->operationHandle->UnloadScene();
    // The package is asked to drop what is unused only after the last instance of this address is
    // gone.
    engine::Package* package = Has(address) ? nullptr : engine::Packages::Find(pack->packageName);
    if (package) package->UnloadUnused(address);
}

// The address is copied because UnloadNewest erases the map entry, and with it the key, while the
// address is still in use.
void SceneCache::ReleaseAll() {
    while (!m_additive.empty()) Unload(std::string(m_additive.begin()->first), true);
}

}  // namespace kickvane
