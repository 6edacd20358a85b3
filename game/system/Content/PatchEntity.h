#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/system/Content/PackageOperations.h"

namespace kickvane {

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
    void SetAssetPackageInitOperation(std::unique_ptr<IAssetPackageInitOperation> step) { m_init = std::move(step); }
    void SetAssetPackageRequestPackageVersionOperation(
        std::unique_ptr<IAssetPackageRequestPackageVersionOperation> step) {
        m_requestVersion = std::move(step);
    }
    void SetAssetPackageUpdatePackageManifestOperation(
        std::unique_ptr<IAssetPackageUpdatePackageManifestOperation> step) {
        m_updateManifest = std::move(step);
    }
    void SetAssetPackageCreateDownloaderOperation(std::unique_ptr<IAssetPackageCreateDownloaderOperation> step) {
        m_createDownloader = std::move(step);
    }
    void SetAssetPackageDownloadFileOverOperation(std::unique_ptr<IAssetPackageDownloadFileOverOperation> step) {
        m_downloadOver = std::move(step);
    }
    void SetAssetPackageClearCacheBundleOperation(std::unique_ptr<IAssetPackageClearCacheBundleOperation> step) {
        m_clearCache = std::move(step);
    }

    void DescribeFields(engine::FieldList& fields) override;

private:
    struct PackageInfo {
        engine::Package* package;
        std::string version;
    };
    void FillEmptySteps();
    engine::Task<> Patch();
    // The error stays as it is unless this comes to its end.
    engine::Task<> BringUpToDate(std::vector<PackageInfo>& packages, std::string& error);
    // Each answers with the first error, or with none.
    engine::Task<std::string> MakeReady(std::vector<PackageInfo>& packages,
                                        const IAssetPackageRequestPackageVersionOperation& requestVersion);
    engine::Task<std::string> UpdateManifests(std::vector<PackageInfo>& packages,
                                              const IAssetPackageRequestPackageVersionOperation& requestVersion);
    engine::Task<std::string> DownloadPackageFiles(const std::vector<PackageInfo>& packages);
    engine::Task<std::string> CheckModels(const std::vector<PackageInfo>& packages);
    engine::Task<std::string> Finish(const std::vector<PackageInfo>& packages);
    engine::Task<std::string> ClearCache(const std::vector<PackageInfo>& packages);

    std::unique_ptr<IAssetPackageInitOperation> m_init;
    std::unique_ptr<IAssetPackageRequestPackageVersionOperation> m_requestVersion;
    std::unique_ptr<IAssetPackageUpdatePackageManifestOperation> m_updateManifest;
    std::unique_ptr<IAssetPackageCreateDownloaderOperation> m_createDownloader;
    std::unique_ptr<IAssetPackageDownloadFileOverOperation> m_downloadOver;
    std::unique_ptr<IAssetPackageClearCacheBundleOperation> m_clearCache;
    PlayMode playMode = PlayMode::HostPlayMode;
    std::vector<std::string> packagesNameList;
    std::shared_ptr<const engine::IRemoteServices> m_remoteServices;
    std::shared_ptr<const IDecryptionServices> m_decryptionServices;
    engine::Event<> m_onPatchSuccess;
    engine::Event<const std::string&> m_onPatchFail;
};

}  // namespace kickvane
