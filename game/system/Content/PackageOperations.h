#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/packages/Package.h"
#include "engine/packages/PackageDownloader.h"

namespace kickvane {

enum class PlayMode {
    EditorSimulateMode,  // content as it lies in the source tree
    OfflinePlayMode,     // what came with the game
    HostPlayMode,        // the content server's current version
    WeakOnlinePlayMode,  // the same, or the last known version when the server does not answer
    ChatMiniGameMode,    // the caller sets every step
    TTMiniGameMode,      // the platform would bring the files; the desktop has none
    CustomPlayMode,      // the caller sets every step
};

// Addresses on the content server: base + "/" + file.
class DefaultRemoteServices : public engine::IRemoteServices {
public:
    DefaultRemoteServices(std::string defaultHostServer, std::string fallbackHostServer)
        : m_default(std::move(defaultHostServer)), m_fallback(std::move(fallbackHostServer)) {}
    std::string GetRemoteMainURL(const std::string& fileName) const override { return m_default + "/" + fileName; }
    std::string GetRemoteFallbackURL(const std::string& fileName) const override { return m_fallback + "/" + fileName; }

private:
    std::string m_default, m_fallback;
};

// How the bundles of a package are read. The data itself is never changed.
class IDecryptionServices {
public:
    virtual ~IDecryptionServices() = default;
    virtual long long GetFileOffset() const = 0;  // bytes to skip at the start of every bundle
};
class OffsetDecryption : public IDecryptionServices {
public:
    long long GetFileOffset() const override { return 128; }
};

// --- the steps of an update, each of which a caller may replace

struct IAssetPackageInitOperation {
    virtual ~IAssetPackageInitOperation() = default;
    virtual engine::Task<engine::PackageOutcome> Init(engine::Package& package,
                                                      std::shared_ptr<const engine::IRemoteServices> remoteServices,
                                                      const IDecryptionServices* decryptionServices) const = 0;
};
struct IAssetPackageRequestPackageVersionOperation {
    virtual ~IAssetPackageRequestPackageVersionOperation() = default;
    virtual engine::Task<engine::Package::VersionOutcome> RequestPackageVersion(engine::Package& package) const = 0;
};
struct IAssetPackageUpdatePackageManifestOperation {
    virtual ~IAssetPackageUpdatePackageManifestOperation() = default;
    virtual engine::Task<engine::PackageOutcome> UpdatePackageManifest(engine::Package& package,
                                                                       std::string packageVersion) const = 0;
};
struct IAssetPackageCreateDownloaderOperation {
    // Gets the number of files and an action that starts the download.
    using NeedUpdate = std::function<void(int count, std::function<void()> proceed)>;

    virtual ~IAssetPackageCreateDownloaderOperation() = default;
    virtual std::shared_ptr<engine::PackageDownloader> CreateDownloader(engine::Package& package) const = 0;
    virtual const NeedUpdate& GetOnNeedUpdateCallback() const = 0;
};
struct IAssetPackageDownloadFileOverOperation {
    virtual ~IAssetPackageDownloadFileOverOperation() = default;
    virtual void DownloadFileOver() const = 0;
};
struct IAssetPackageClearCacheBundleOperation {
    virtual ~IAssetPackageClearCacheBundleOperation() = default;
    virtual engine::Task<engine::PackageOutcome> ClearCacheBundle(engine::Package& package) const = 0;
};

// Gives a package the places that a play mode reads from.
class PlayModeInitOperation : public IAssetPackageInitOperation {
public:
    explicit PlayModeInitOperation(PlayMode mode) : m_mode(mode) {}
    engine::Task<engine::PackageOutcome> Init(engine::Package& package,
                                              std::shared_ptr<const engine::IRemoteServices> remoteServices,
                                              const IDecryptionServices* decryptionServices) const override;

private:
    PlayMode m_mode;
};

// A new version is tried twice. One that brings him home is kept, and comes back when a later one doesn't. Which it is
// lies sealed: a folder that somebody sends could name one that no server ever gave out. The seal holds as long as the
// same version comes with the game; an update of the game may need newer content.
void RememberPackageVersion(const engine::Package& package, const std::string& version);  // it is played now
bool TryPackageVersion(const engine::Package& package, const std::string& version);       // false after two starts
void KeepPackageVersions();                                                               // he is home
std::string LastPackageVersion(const engine::Package& package);  // the kept one, or the one that came with the game
// The game can't be played with it: from now on it does without, whatever the server says.
void RefusePackageVersion(const engine::Package& package, const std::string& version);
bool RefusePackageVersions();  // those that are played; false when they came with the game

struct DefaultRequestPackageVersionOperation : IAssetPackageRequestPackageVersionOperation {
    engine::Task<engine::Package::VersionOutcome> RequestPackageVersion(engine::Package& package) const override {
        return package.RequestVersion();
    }
};
// The remembered version, or the one that came with the game.
struct LastPackageVersionOperation : IAssetPackageRequestPackageVersionOperation {
    engine::Task<engine::Package::VersionOutcome> RequestPackageVersion(engine::Package& package) const override;
};
// Answers with the last version when the server doesn't answer, and after starts that failed.
struct WeakOnlineRequestPackageVersionOperation : IAssetPackageRequestPackageVersionOperation {
    engine::Task<engine::Package::VersionOutcome> RequestPackageVersion(engine::Package& package) const override;
};
struct DefaultUpdatePackageManifestOperation : IAssetPackageUpdatePackageManifestOperation {
    engine::Task<engine::PackageOutcome> UpdatePackageManifest(engine::Package& package,
                                                               std::string packageVersion) const override {
        return package.UpdateManifest(std::move(packageVersion));
    }
};
struct DefaultDownloadFileOverOperation : IAssetPackageDownloadFileOverOperation {
    void DownloadFileOver() const override;
};
struct DefaultClearCacheBundleOperation : IAssetPackageClearCacheBundleOperation {
    engine::Task<engine::PackageOutcome> ClearCacheBundle(engine::Package& package) const override {
        return package.ClearUnusedFiles();
    }
};

// What the update flow asks before and tells while it downloads. All callbacks may be empty but the first: without it a
// flow that finds missing files waits for ever.
class DefaultCreateDownloaderOperation : public IAssetPackageCreateDownloaderOperation {
public:
    using Downloader = engine::PackageDownloader;
    using Self = DefaultCreateDownloaderOperation;

    Self& BuildOnNeedUpdateCallback(NeedUpdate callback) { return m_needUpdate = std::move(callback), *this; }
    Self& BuildDownloadingMaxNumber(int number) { return m_atOnce = number, *this; }
    Self& BuildFailedTryAgain(int times) { return m_triesAgain = times, *this; }
    Self& BuildDownloaderFinish(decltype(Downloader::onFinish) callback) {
        return m_finish = std::move(callback), *this;
    }
    Self& BuildDownloaderUpdate(decltype(Downloader::onUpdate) callback) {
        return m_update = std::move(callback), *this;
    }
    Self& BuildDownloaderError(decltype(Downloader::onError) callback) { return m_error = std::move(callback), *this; }
    Self& BuildDownloaderFileBegin(decltype(Downloader::onFileBegin) callback) {
        return m_fileBegin = std::move(callback), *this;
    }

    std::shared_ptr<Downloader> CreateDownloader(engine::Package& package) const override;
    const NeedUpdate& GetOnNeedUpdateCallback() const override { return m_needUpdate; }

private:
    NeedUpdate m_needUpdate;
    int m_atOnce = 10, m_triesAgain = 3;
    decltype(Downloader::onFinish) m_finish;
    decltype(Downloader::onUpdate) m_update;
    decltype(Downloader::onError) m_error;
    decltype(Downloader::onFileBegin) m_fileBegin;
};

}  // namespace kickvane
