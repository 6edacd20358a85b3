#include "game/system/Content/AssetLoaders.h"

#include "engine/core/Log.h"

namespace kickvane {
namespace {

constexpr std::string_view ResourcePrefix = "res#";

bool IsResource(std::string_view name) { return name.starts_with(ResourcePrefix); }

engine::SceneObject* Copy(const engine::Template& source, const Placement& placement) {
    if (placement.worldPositionStays) {
        engine::SceneObject* copy = source.Instantiate();
        if (placement.parent) copy->SetParent(placement.parent, engine::Keep::World);
        return copy;
    }
    engine::SceneObject* copy = source.Instantiate(placement.parent);
    if (placement.position) {
        copy->SetPosition(*placement.position);
        copy->SetRotation(placement.rotation);
    }
    return copy;
}

}  // namespace

void AssetLoaders::OnAcquire(const std::any& userData) {
    Entity::OnAcquire(userData);
    m_bundles.cache = ComponentFactory::GetOrAddSingletonComponent<CacheBundle>();
    m_resources.cache = ComponentFactory::GetOrAddSingletonComponent<CacheResource>();
    m_bundles.groups = std::make_unique<GroupCache>("GroupBundle", *m_bundles.cache);
    m_resources.groups = std::make_unique<GroupCache>("GroupResource", *m_resources.cache);
    m_currentPackageName.clear();
    m_isReleased = false;
}

engine::Package* AssetLoaders::GetPackage(const std::string& packageName) const {
    if (packageName.empty()) engine::LogError("Package name is null or empty.");
    return packageName.empty() ? nullptr : engine::Packages::Find(packageName);
}

void AssetLoaders::SetDefaultPackage(const std::string& packageName) {
    if (const engine::Package* package = GetPackage(packageName)) m_currentPackageName = package->Name();
}

engine::Task<> AssetLoaders::Release() {
    if (std::exchange(m_isReleased, true)) co_return;
    for (engine::Package* package : engine::Packages::All()) package->Destroy();
    engine::Packages::Shutdown();
}

AssetLoaders::Route AssetLoaders::Find(const std::string& assetName) const {
    if (IsResource(assetName)) return {m_resources, assetName.substr(ResourcePrefix.size())};
    return {m_bundles, assetName};
}

void AssetLoaders::Complete(LoadOptions& options) const {
    if (options.packageName.empty()) options.packageName = m_currentPackageName;
}

// --- loading

AssetLoaders::Asset AssetLoaders::Load(const std::string& assetName, const engine::AssetType* type,
                                       LoadOptions options) {
    Complete(options);
    const Route route = Find(assetName);
    Asset asset = route.side.cache->Load(route.name, type, options);
    if (asset && options.groupId) route.side.groups->AddLoad(*options.groupId, route.name);
    return asset;
}

engine::Task<AssetLoaders::Asset> AssetLoaders::LoadAsync(std::string assetName, const engine::AssetType* type,
                                                          LoadOptions options) {
    Complete(options);
    const Route route = Find(assetName);
    Asset asset = co_await route.side.cache->LoadAsync(route.name, type, options);
    if (asset && options.groupId) route.side.groups->AddLoad(*options.groupId, route.name);
    co_return asset;
}

// As long as the whole list, which is the total that each side reports; the other side's names are empty.
std::vector<std::string> AssetLoaders::NamesOf(const Side& side, const std::vector<std::string>& assetNames) const {
    std::vector<std::string> names;
    for (const std::string& name : assetNames) {
        const Route route = Find(name);
        names.push_back(&route.side == &side ? route.name : "");
    }
    return names;
}

void AssetLoaders::Preload(const std::vector<std::string>& assetNames, const engine::AssetType* type,
                           LoadOptions options) {
    Complete(options);
    for (const Side* side : {&m_resources, &m_bundles}) {
        const std::vector<std::string> names = NamesOf(*side, assetNames);
        side->cache->Preload(names, type, options);
        if (options.groupId) side->groups->AddPreloads(*options.groupId, names);
    }
}

engine::Task<> AssetLoaders::PreloadAsync(std::vector<std::string> assetNames, const engine::AssetType* type,
                                          LoadOptions options) {
    Complete(options);
    std::vector<engine::Task<>> sides;
    for (const Side* side : {&m_resources, &m_bundles})
        sides.push_back(side->cache->PreloadAsync(NamesOf(*side, assetNames), type, options));
    co_await engine::All(std::move(sides));
    if (!options.groupId) co_return;
    for (const Side* side : {&m_resources, &m_bundles})
        side->groups->AddPreloads(*options.groupId, NamesOf(*side, assetNames));
}

// --- unloading

void AssetLoaders::UnloadAsset(const std::string& assetName, bool forceUnload) {
    const Route route = Find(assetName);
    if (&route.side == &m_resources || !m_isReleased) route.side.cache->Unload(route.name, forceUnload);
}
void AssetLoaders::UnloadAsset(int groupId, const std::string& assetName) {
    const Route route = Find(assetName);
    if (&route.side == &m_resources || !m_isReleased) route.side.groups->Unload(groupId, route.name);
}
void AssetLoaders::UnloadAssets(int groupId, LoadType loadType) {
    if (loadType != LoadType::Bundle) ReleaseResourceAssets(groupId);
    if (loadType != LoadType::Resources) ReleaseBundleAssets(groupId);
}
void AssetLoaders::ReleaseAssets(LoadType loadType) {
    if (loadType != LoadType::Bundle) ReleaseResourceAssets();
    if (loadType != LoadType::Resources) ReleaseBundleAssets();
}
void AssetLoaders::ReleaseResourceAssets(std::optional<int> groupId) { ReleaseAssetsOf(m_resources, groupId); }
void AssetLoaders::ReleaseBundleAssets(std::optional<int> groupId) {
    if (!m_isReleased) ReleaseAssetsOf(m_bundles, groupId);
}
void AssetLoaders::ReleaseAssetsOf(Side& side, std::optional<int> groupId) {
    if (groupId)
        side.groups->UnloadAll(*groupId);
    else
        side.cache->ReleaseAll(engine::PackageHandle::Kind::Asset);
}

// --- copies

engine::Task<engine::SceneObject*> AssetLoaders::InstantiateAssetAsync(std::string assetName, Placement placement,
                                                                       LoadOptions options) {
    const engine::Ref<engine::SceneObject> parent = placement.parent;
    const auto source = co_await LoadAssetAsync<engine::Template>(assetName, options);
    if (!source) co_return nullptr;
    if (placement.parent && !parent) {
        engine::LogInfo("the parent of {} went while it was loaded", assetName);
        if (options.groupId)
            UnloadAsset(*options.groupId, assetName);
        else
            UnloadAsset(assetName);
        co_return nullptr;
    }
    co_return Copy(*source, placement);
}

engine::SceneObject* AssetLoaders::InstantiateAsset(const std::string& assetName, const Placement& placement,
                                                    LoadOptions options) {
    const auto source = LoadAsset<engine::Template>(assetName, std::move(options));
    return source ? Copy(*source, placement) : nullptr;
}

// --- scenes

engine::Task<std::shared_ptr<BundlePack>> AssetLoaders::LoadSceneAsync(std::string address, SceneLoadOptions options) {
    if (options.packageName.empty()) options.packageName = m_currentPackageName;
    return m_scenes.LoadAsync(std::move(address), std::move(options));
}
engine::Task<std::shared_ptr<BundlePack>> AssetLoaders::LoadAdditiveSceneAsync(std::string address) {
    return LoadSceneAsync(std::move(address), {.mode = engine::SceneLoad::Additive});
}
engine::Task<std::shared_ptr<BundlePack>> AssetLoaders::LoadSingleSceneAsync(std::string address) {
    return LoadSceneAsync(std::move(address), {.mode = engine::SceneLoad::Single});
}
std::shared_ptr<BundlePack> AssetLoaders::LoadScene(const std::string& address, SceneLoadOptions options) {
    if (options.packageName.empty()) options.packageName = m_currentPackageName;
    return m_scenes.Load(address, options);
}
std::shared_ptr<BundlePack> AssetLoaders::LoadAdditiveScene(const std::string& address) {
    return LoadScene(address, {.mode = engine::SceneLoad::Additive});
}
std::shared_ptr<BundlePack> AssetLoaders::LoadSingleScene(const std::string& address) {
    return LoadScene(address, {.mode = engine::SceneLoad::Single});
}
void AssetLoaders::UnloadScene(const std::string& address, bool recursively) {
    if (!m_isReleased) m_scenes.Unload(address, recursively);
}
void AssetLoaders::ReleaseScenes() {
    if (!m_isReleased) m_scenes.ReleaseAll();
}

// --- raw files

bool AssetLoaders::RefusesRawFile(const std::string& assetName) const {
    if (IsResource(assetName)) engine::LogInfo("【Error】Only supports the bundle type.");
    return IsResource(assetName);
}

std::optional<std::string> AssetLoaders::LoadRawFile(const std::string& assetName, LoadOptions options) {
    const Asset bytes = RefusesRawFile(assetName) ? nullptr : Load(assetName, nullptr, std::move(options));
    return bytes ? std::optional(*std::static_pointer_cast<const std::string>(bytes)) : std::nullopt;
}
engine::Task<std::optional<std::string>> AssetLoaders::LoadRawFileAsync(std::string assetName, LoadOptions options) {
    if (RefusesRawFile(assetName)) co_return std::nullopt;
    const Asset bytes = co_await LoadAsync(assetName, nullptr, std::move(options));
    co_return bytes ? std::optional(*std::static_pointer_cast<const std::string>(bytes)) : std::nullopt;
}
void AssetLoaders::PreloadRawFile(const std::vector<std::string>& assetNames, LoadOptions options) {
    std::vector<std::string> names = assetNames;
    std::erase_if(names, [this](const std::string& name) { return RefusesRawFile(name); });
    Preload(names, nullptr, std::move(options));
}
engine::Task<> AssetLoaders::PreloadRawFileAsync(std::vector<std::string> assetNames, LoadOptions options) {
    std::erase_if(assetNames, [this](const std::string& name) { return RefusesRawFile(name); });
    return PreloadAsync(std::move(assetNames), nullptr, std::move(options));
}

std::string AssetLoaders::GetRawFilePath(const std::string& assetName) {
    PreloadRawFile({assetName});
    return TakeRawFilePath(assetName);
}
engine::Task<std::string> AssetLoaders::GetRawFilePathAsync(std::string assetName) {
    std::vector<std::string> names{assetName};
    co_await PreloadRawFileAsync(std::move(names));
    co_return TakeRawFilePath(assetName);
}
// The path stays good when the file leaves the cache, which it does whoever else holds it.
std::string AssetLoaders::TakeRawFilePath(const std::string& assetName) {
    const std::shared_ptr<BundlePack> pack = IsResource(assetName) ? nullptr : GetFromCache(assetName);
    if (!pack || pack->operationHandle->GetKind() != engine::PackageHandle::Kind::RawFile) return {};
    std::string path = pack->operationHandle->LocalPath();
    UnloadRawFile(assetName, true);
    return path;
}

void AssetLoaders::UnloadRawFile(const std::string& assetName, bool forceUnload) {
    if (!RefusesRawFile(assetName)) UnloadAsset(assetName, forceUnload);
}
void AssetLoaders::UnloadRawFile(int groupId, const std::string& assetName) {
    if (!RefusesRawFile(assetName)) UnloadAsset(groupId, assetName);
}
void AssetLoaders::ReleaseRawFiles() {
    if (!m_isReleased) m_bundles.cache->ReleaseAll(engine::PackageHandle::Kind::RawFile);
}

// --- the caches

bool AssetLoaders::HasInCache(const std::string& assetName) const {
    const Route route = Find(assetName);
    return route.side.cache->HasInCache(route.name) || m_scenes.Has(assetName);
}
bool AssetLoaders::HasInCache(int groupId, const std::string& assetName) const {
    const Route route = Find(assetName);
    return route.side.groups->HasInCache(groupId, route.name);
}
std::shared_ptr<BundlePack> AssetLoaders::GetFromCache(const std::string& assetName) const {
    const Route route = Find(assetName);
    return route.side.cache->GetFromCache(route.name);
}

}  // namespace kickvane
