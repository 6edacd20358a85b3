#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/packages/Package.h"
#include "engine/tasks/Waits.h"
#include "game/system/Content/BundlePack.h"
#include "game/system/Content/LoadOptions.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

// Everything that was loaded, by address, with a count of references. Requests for one address share one load; what is
// unloaded while it loads goes when the load is over; a load that fails is tried again.
// Results are what the type loads; without a type a raw file is meant, and the result is a std::string with its bytes.
class AssetCache : public Entity {
public:
    using Asset = std::shared_ptr<const void>;
    using PackRef = std::shared_ptr<BundlePack>;

    bool HasInCache(const std::string& name) const { return m_packs.contains(name); }
    PackRef GetFromCache(const std::string& name) const;  // or none
    int Count() const { return static_cast<int>(m_packs.size()); }

    // Takes a reference. None comes back, after an error line, when it can't be loaded, and when the address is cached
    // as something else.
    Asset Load(const std::string& name, const engine::AssetType* type, const LoadOptions& options);
    engine::Task<Asset> LoadAsync(std::string name, const engine::AssetType* type, LoadOptions options);
    // Takes no references: the first unload drops what was only preloaded.
    void Preload(const std::vector<std::string>& names, const engine::AssetType* type, const LoadOptions& options);
    engine::Task<> PreloadAsync(std::vector<std::string> names, const engine::AssetType* type, LoadOptions options);

    // Gives one reference back. With the last one, or by force, the thing goes.
    void Unload(const std::string& name, bool force = false);
    void ReleaseAll(engine::PackageHandle::Kind kind);

protected:
    explicit AssetCache(const char* name) : m_name(name) {}
    virtual engine::Package* PackageOf(const std::string& packageName) const = 0;
    virtual std::string AddressOf(const std::string& name) const { return name; }

private:
    class Attempts;
    class LoadMark;
    enum class Reference { Take, None };

    Asset Serve(const std::string& name, const engine::AssetType* type, const char* what = "Load");
    void LogPreload(const std::string& name, bool wasThere) const;
    bool Keep(const std::string& name, const LoadOptions& options, std::shared_ptr<engine::PackageHandle> handle);
    engine::Package* FindLocation(const std::string& name, const LoadOptions& options) const;
    bool LoadNow(const std::string& name, const engine::AssetType* type, const LoadOptions& options,
                 Reference reference);
    engine::Task<Asset> LoadOrWait(std::string name, const engine::AssetType* type, LoadOptions options,
                                   Reference reference);
    engine::Task<bool> LoadWithRetries(std::string name, const engine::AssetType* type, LoadOptions options,
                                       Reference reference);
    void Drop(const std::string& name, bool force);

    const char* m_name;
    std::map<std::string, PackRef> m_packs;
    std::map<std::string, engine::Promise<bool>> m_loading;
    std::map<std::string, std::vector<bool>> m_pendingUnloads;  // whether by force, in the order of the requests
};

// Content of the packages.
class CacheBundle : public AssetCache, public ISingleton {
public:
    CacheBundle() : AssetCache("CacheBundle") {}

protected:
    engine::Package* PackageOf(const std::string& packageName) const override;
};

// What the game brings along: the folder "Resources".
class CacheResource : public AssetCache, public ISingleton {
public:
    CacheResource() : AssetCache("CacheResource") {}

protected:
    engine::Package* PackageOf(const std::string& packageName) const override;
    std::string AddressOf(const std::string& name) const override { return "Resources/" + name; }
};

}  // namespace kickvane
