#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Waits.h"
#include "game/system/Content/BundlePack.h"
#include "game/system/Content/LoadOptions.h"

namespace kickvane {

struct SceneLoadOptions {
    std::string packageName = {};
    engine::SceneLoad mode = engine::SceneLoad::Single;
    bool activateOnLoad = true;  // otherwise the scene waits for BundlePack::UnsuspendScene
    Progression progression = {};
};

// Scenes from the packages. Several additive ones of one address are numbered, and unloaded the newest first.
class SceneCache {
public:
    using PackRef = std::shared_ptr<BundlePack>;

    // None after error lines when it can't be loaded, which is tried twice.
    engine::Task<PackRef> LoadAsync(std::string address, SceneLoadOptions options);
    PackRef Load(const std::string& address, const SceneLoadOptions& options);
    void Unload(const std::string& address, bool recursively);
    void ReleaseAll();

    bool Has(const std::string& address) const { return m_additive.contains(address); }
    int Count(const std::string& address) const;  // additive instances

private:
    engine::Task<PackRef> LoadOnce(std::string address, SceneLoadOptions options);
    PackRef Keep(const std::string& address, const SceneLoadOptions& options,
                 std::shared_ptr<engine::PackageHandle> handle);
    void UnloadNewest(const std::string& address);

    std::map<std::string, std::vector<PackRef>> m_additive;
    struct Loading {
        engine::Promise<PackRef> scene;
        std::vector<bool> pendingUnloads;
    };
    std::map<std::string, Loading> m_loading;  // single ones
};

}  // namespace kickvane
