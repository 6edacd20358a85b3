#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/AssetSystem/PackageOperations.h"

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
constexpr auto FieldNames(PlayMode) {
    return std::array{"EditorSimulateMode", "OfflinePlayMode", "HostPlayMode",  "WeakOnlinePlayMode",
                      "ChatMiniGameMode",   "TTMiniGameMode",  "CustomPlayMode"};
}

// Brings the content packages up to date before anything is loaded from them. After a failure it stays where it is.
class PatchEntity : public engine::Component {
public:
    using OnPatchSuccess = std::function<void()>;
    using OnPatchFail = std::function<void(const std::string& errorMsg)>;

    void SetPlayMode(PlayMode mode) { playMode = mode; }
    void SetPackages(std::vector<std::string> names) { packagesNameList = std::move(names); }
    void StartPatch(OnPatchSuccess success, OnPatchFail fail,
                    std::shared_ptr<const engine::IRemoteServices> remoteServices = nullptr,
                    std::shared_ptr<const IDecryptionServices> decryptionServices = nullptr);

    // --- steps that a caller may replace before the start
    using Outcome = engine::PackageOutcome;
    using PackageStep = std::function<engine::Task<Outcome>(engine::Package&)>;
    using VersionStep = std::function<engine::Task<engine::Package::VersionOutcome>(engine::Package&)>;
    using ManifestStep = std::function<engine::Task<Outcome>(engine::Package&, std::string version)>;
    void SetAssetPackageInitOperation(PackageStep step) { m_init = std::move(step); }
    void SetAssetPackageRequestPackageVersionOperation(VersionStep step) { m_requestVersion = std::move(step); }
    void SetAssetPackageUpdatePackageManifestOperation(ManifestStep step) { m_updateManifest = std::move(step); }
    void SetAssetPackageCreateDownloaderOperation(DefaultCreateDownloaderOperation step) {
        m_createDownloader = std::move(step);
    }
    void SetAssetPackageDownloadFileOverOperation(std::function<void()> step) { m_downloadOver = std::move(step); }
    void SetAssetPackageClearCacheBundleOperation(PackageStep step) { m_clearCache = std::move(step); }

    void DescribeFields(engine::FieldList& fields) override;

private:
    struct PackageInfo {
        engine::Package* package;
        std::string version;
    };
    void FillEmptySteps();
    engine::Package::Source SourceOf(const std::string& packageName) const;
    engine::Task<> Patch();
    engine::Task<std::string> UpdateManifests(std::vector<PackageInfo>& packages);
    engine::Task<std::string> Download(const std::vector<PackageInfo>& packages);
    engine::Task<bool> TakeLastVersions(std::vector<PackageInfo>& packages);
    engine::Task<std::string> Finish(const std::vector<PackageInfo>& packages);
    engine::Task<engine::Package::VersionOutcome> RequestVersionOrTakeLast(engine::Package& package) const;

    PackageStep m_init, m_clearCache;
    VersionStep m_requestVersion;
    ManifestStep m_updateManifest;
    DefaultCreateDownloaderOperation m_createDownloader;
    std::function<void()> m_downloadOver;
    PlayMode playMode = PlayMode::HostPlayMode;
    std::vector<std::string> packagesNameList;
    std::shared_ptr<const engine::IRemoteServices> m_remoteServices;
    std::shared_ptr<const IDecryptionServices> m_decryptionServices;
    engine::Event<> m_onPatchSuccess;
    engine::Event<const std::string&> m_onPatchFail;
};

}  // namespace kickvane
