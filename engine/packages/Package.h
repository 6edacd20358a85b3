#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/packages/PackageHandle.h"
#include "engine/packages/PackageManifest.h"
#include "engine/tasks/Task.h"

namespace engine {

class ContentSource;
class PackageDownloader;

// Where a package's files are fetched. A file is looked for at the main address first, then at the other.
class IRemoteServices {
public:
    virtual ~IRemoteServices() = default;
    virtual std::string GetRemoteMainURL(const std::string& fileName) const = 0;
    virtual std::string GetRemoteFallbackURL(const std::string& fileName) const = 0;
};

struct PackageOutcome {
    std::string error;  // one sentence; empty on success
    bool IsSuccess() const { return error.empty(); }
};

// A named set of content with versions: brought up to date once at start, then read through Content and through
// handles.
class Package {
public:
    struct Source {
        std::string contentFolder;  // content as it lies in the source tree: nothing is fetched or checked
        std::string builtInFolder;  // a version that came with the game
        std::shared_ptr<const IRemoteServices> remote;
        long long skippedBytes = 0;  // at the start of every bundle
    };

    explicit Package(std::string name);
    ~Package();
    const std::string& Name() const { return m_name; }

    void SetSource(Source source);
    // --- bringing it up to date, in this order
    Task<PackageOutcome> Initialize(Source source);
    struct VersionOutcome : PackageOutcome {
        std::string version;
    };
    Task<VersionOutcome> RequestVersion(double timeLimit = 60);
    std::string BuiltInVersion() const;  // empty when none came with the game
    Task<PackageOutcome> UpdateManifest(std::string version, double timeLimit = 60);
    // For all files that are missing. Content can be read once there are none.
    std::shared_ptr<PackageDownloader> CreateDownloader(int atOnce = 10, int triesAgain = 3);
    // Removes from the cache what no version uses that was wanted since the start: the download of one may go on later.
    Task<PackageOutcome> ClearUnusedFiles();

    // --- using it
    bool Has(std::string_view address) const;
    template <typename T>
    std::shared_ptr<PackageHandle> Load(const std::string& address) {
        return Load(address, &AssetType::Of<T>());
    }
    // Without a type: a raw file. Loads that wait for their turn are done in the order of their priority.
    std::shared_ptr<PackageHandle> Load(const std::string& address, const AssetType* type);
    std::shared_ptr<PackageHandle> LoadAsync(const std::string& address, const AssetType* type,
                                             std::uint32_t priority = 0);
    std::shared_ptr<PackageHandle> LoadScene(const std::string& address, SceneLoad how);
    std::shared_ptr<PackageHandle> LoadSceneAsync(const std::string& address, SceneLoad how, bool suspended = false);
    void UnloadUnused(std::string_view address);
    void Destroy();

    std::string CacheFolder() const;

private:
    friend class PackageDownloader;
    friend class AssetQueue;
    struct Held {
        std::string address;
        std::shared_ptr<const void> asset;
        const AssetType* type;
        std::shared_ptr<const void> hold = std::make_shared<char>();  // shared by the handles that hold it
    };

    std::shared_ptr<PackageHandle> MakeHandle(PackageHandle::Kind kind, const std::string& address,
                                              const AssetType* type) const;
    void Fill(PackageHandle& handle);
    Task<> LoadSceneInto(std::shared_ptr<PackageHandle> handle, SceneLoad how);
    Task<std::string> Fetch(std::string name, std::size_t largest, double timeLimit, std::string& error) const;
    void Activate();
    void Forget(const Held& held);

    std::string m_name;
    Source m_from;
    PackageManifest m_manifest;
    std::vector<std::string> m_bundlePaths;  // as in the manifest; empty for those that are missing
    std::set<std::string> m_wanted;          // the files of all versions since the start
    std::shared_ptr<ContentSource> m_content;
    std::vector<Held> m_held;
};

// All packages of the game.
class Packages {
public:
    // What the host knows of this installation.
    struct Folders {
        std::string content;  // the source tree's content; set only where the game runs from it
        std::string builtIn;  // packages that came with the game, each in a folder of its name
    };
    static Folders& Places();

    static Package* Find(std::string_view name);  // or none
    static Package& GetOrCreate(const std::string& name);
    static std::vector<Package*> All();
    static void Shutdown();
};

}  // namespace engine
