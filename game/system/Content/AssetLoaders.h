#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/packages/TextAsset.h"
#include "engine/scene/Template.h"
#include "game/system/Content/GroupCache.h"
#include "game/system/Content/SceneCache.h"

namespace kickvane {

// Where a copy of a template goes.
struct Placement {
    engine::SceneObject* parent = nullptr;         // the active scene's roots without one
    std::optional<engine::Vector3> position = {};  // in the world; the template's own local place without one
    engine::Quaternion rotation = {};              // in the world, with a position
    bool worldPositionStays = false;               // keeps the template's place as a place in the world
};

// Loads everything that the game needs by its address: GameRoot::Resource. Names that begin with "res#" come from what
// the game brings along, all others from the packages.
//     const auto table = co_await GameRoot::Resource->LoadAssetAsync<engine::TextAsset>("Assets/.../Data_Packs.txt");
// What is loaded stays until it was unloaded as many times.
class AssetLoaders : public Entity, public ISingleton {
public:
    void OnAcquire(const std::any& userData) override;

    void SetDefaultPackage(const std::string& packageName);
    engine::Package* GetPackage(const std::string& packageName) const;  // none, after an error line for an empty name
    // Ends all packages. Nothing is unloaded from them any more.
    engine::Task<> Release();

    // --- assets. None comes back for one that can't be loaded.
    template <typename T>
    engine::Task<std::shared_ptr<const T>> LoadAssetAsync(std::string assetName, LoadOptions options = {}) {
        co_return std::static_pointer_cast<const T>(
            co_await LoadAsync(std::move(assetName), &engine::AssetType::Of<T>(), std::move(options)));
    }
    template <typename T>
    std::shared_ptr<const T> LoadAsset(const std::string& assetName, LoadOptions options = {}) {
        return std::static_pointer_cast<const T>(Load(assetName, &engine::AssetType::Of<T>(), std::move(options)));
    }
    template <typename T>
    engine::Task<> PreloadAssetAsync(std::vector<std::string> assetNames, LoadOptions options = {}) {
        return PreloadAsync(std::move(assetNames), &engine::AssetType::Of<T>(), std::move(options));
    }
    template <typename T>
    void PreloadAsset(const std::vector<std::string>& assetNames, LoadOptions options = {}) {
        Preload(assetNames, &engine::AssetType::Of<T>(), std::move(options));
    }
    void UnloadAsset(const std::string& assetName, bool forceUnload = false);
    void UnloadAsset(int groupId, const std::string& assetName);
    enum class LoadType { Any, Resources, Bundle };
    void UnloadAssets(int groupId, LoadType loadType = LoadType::Any);
    void ReleaseAssets(LoadType loadType = LoadType::Any);
    // All of one side, or what a group holds of it.
    void ReleaseResourceAssets(std::optional<int> groupId = {});
    void ReleaseBundleAssets(std::optional<int> groupId = {});

    // --- copies of templates. Each takes a reference to the template, to be given back when the copy is destroyed.
    engine::Task<engine::SceneObject*> InstantiateAssetAsync(std::string assetName, Placement placement = {},
                                                             LoadOptions options = {});
    engine::SceneObject* InstantiateAsset(const std::string& assetName, const Placement& placement = {},
                                          LoadOptions options = {});

    // --- scenes
    engine::Task<std::shared_ptr<BundlePack>> LoadSceneAsync(std::string address, SceneLoadOptions options = {});
    engine::Task<std::shared_ptr<BundlePack>> LoadAdditiveSceneAsync(std::string address);
    engine::Task<std::shared_ptr<BundlePack>> LoadSingleSceneAsync(std::string address);
    std::shared_ptr<BundlePack> LoadScene(const std::string& address, SceneLoadOptions options = {});
    std::shared_ptr<BundlePack> LoadAdditiveScene(const std::string& address);
    std::shared_ptr<BundlePack> LoadSingleScene(const std::string& address);
    void UnloadScene(const std::string& address, bool recursively = false);
    void ReleaseScenes();

    // --- files as they are, from packages only
    engine::Task<std::optional<std::string>> LoadRawFileAsync(std::string assetName, LoadOptions options = {});
    std::optional<std::string> LoadRawFile(const std::string& assetName, LoadOptions options = {});
    engine::Task<> PreloadRawFileAsync(std::vector<std::string> assetNames, LoadOptions options = {});
    void PreloadRawFile(const std::vector<std::string>& assetNames, LoadOptions options = {});
    // Where the file lies on disk; empty when there is none.
    engine::Task<std::string> GetRawFilePathAsync(std::string assetName);
    std::string GetRawFilePath(const std::string& assetName);
    void UnloadRawFile(const std::string& assetName, bool forceUnload = false);
    void UnloadRawFile(int groupId, const std::string& assetName);
    void UnloadRawFiles(int groupId) { UnloadAssets(groupId, LoadType::Bundle); }
    void ReleaseRawFiles();

    // --- the caches
    bool HasInCache(const std::string& assetName) const;
    bool HasInCache(int groupId, const std::string& assetName) const;
    std::shared_ptr<BundlePack> GetFromCache(const std::string& assetName) const;

private:
    using Asset = AssetCache::Asset;
    struct Side {
        AssetCache* cache = nullptr;
        std::unique_ptr<GroupCache> groups;
    };
    // A name as one of the two sides knows it.
    struct Route {
        const Side& side;
        std::string name;
    };
    Route Find(const std::string& assetName) const;
    std::vector<std::string> NamesOf(const Side& side, const std::vector<std::string>& assetNames) const;
    bool RefusesRawFile(const std::string& assetName) const;
    static void ReleaseAssetsOf(Side& side, std::optional<int> groupId);
    void Complete(LoadOptions& options) const;

    Asset Load(const std::string& assetName, const engine::AssetType* type, LoadOptions options);
    engine::Task<Asset> LoadAsync(std::string assetName, const engine::AssetType* type, LoadOptions options);
    void Preload(const std::vector<std::string>& assetNames, const engine::AssetType* type, LoadOptions options);
    engine::Task<> PreloadAsync(std::vector<std::string> assetNames, const engine::AssetType* type,
                                LoadOptions options);
    std::string TakeRawFilePath(const std::string& assetName);

    std::string m_currentPackageName;
    Side m_resources, m_bundles;
    SceneCache m_scenes;
    bool m_isReleased = false;
};

}  // namespace kickvane
