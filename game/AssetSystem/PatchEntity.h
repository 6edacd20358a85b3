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
    ChatMiniGameMode,
    TTMiniGameMode,
    CustomPlayMode,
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
    std::function<engine::Task<Outcome>(engine::Package&)> InitOperation;
    std::function<engine::Task<engine::Package::VersionOutcome>(engine::Package&)> RequestPackageVersionOperation;
    std::function<engine::Task<Outcome>(engine::Package&, std::string version)> UpdatePackageManifestOperation;
    DefaultCreateDownloaderOperation CreateDownloaderOperation;
    std::function<void()> DownloadFileOverOperation;
    std::function<engine::Task<Outcome>(engine::Package&)> ClearCacheBundleOperation;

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

    PlayMode playMode = PlayMode::HostPlayMode;
    std::vector<std::string> packagesNameList;
    std::shared_ptr<const engine::IRemoteServices> m_remoteServices;
    std::shared_ptr<const IDecryptionServices> m_decryptionServices;
    engine::Event<> m_onPatchSuccess;
    engine::Event<const std::string&> m_onPatchFail;
};

}  // namespace kickvane
