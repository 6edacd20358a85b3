#include "game/system/Content/PatchEntity.h"

#include <chrono>

#include "engine/core/Log.h"
#include "engine/graphics/Model.h"
#include "engine/scene/FieldList.h"
#include "engine/storage/Content.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"

namespace kickvane {

ENGINE_LASTING(PatchEntity);

void PatchEntity::DescribeFields(engine::FieldList& fields) {
    fields("playMode", playMode);
    fields("packagesNameList", packagesNameList);
}

void PatchEntity::StartPatch(OnPatchSuccess success, OnPatchFail fail,
                             std::shared_ptr<const engine::IRemoteServices> remoteServices,
                             std::shared_ptr<const IDecryptionServices> decryptionServices) {
    if (success) m_onPatchSuccess.Add(std::move(success));
    if (fail) m_onPatchFail.Add(std::move(fail));
    m_remoteServices = std::move(remoteServices);
    m_decryptionServices = std::move(decryptionServices);
    // Where the game runs from its source tree there is nothing to fetch.
    if (!engine::Packages::Places().content.empty()) playMode = PlayMode::EditorSimulateMode;
    if (playMode != PlayMode::ChatMiniGameMode && playMode != PlayMode::CustomPlayMode) FillEmptySteps();
    if (!m_init || !m_requestVersion || !m_updateManifest || !m_createDownloader || !m_downloadOver || !m_clearCache)
        return m_onPatchFail("a step of the update is not set");
    Run(Patch());
}

void PatchEntity::FillEmptySteps() {
    if (!m_init) m_init = std::make_unique<PlayModeInitOperation>(playMode);
    if (!m_requestVersion && playMode == PlayMode::WeakOnlinePlayMode)
        m_requestVersion = std::make_unique<WeakOnlineRequestPackageVersionOperation>();
    if (!m_requestVersion) m_requestVersion = std::make_unique<DefaultRequestPackageVersionOperation>();
    if (!m_updateManifest) m_updateManifest = std::make_unique<DefaultUpdatePackageManifestOperation>();
    if (!m_createDownloader) m_createDownloader = std::make_unique<DefaultCreateDownloaderOperation>();
    if (!m_downloadOver) m_downloadOver = std::make_unique<DefaultDownloadFileOverOperation>();
    if (!m_clearCache) m_clearCache = std::make_unique<DefaultClearCacheBundleOperation>();
}

static engine::Task<> Pass(double seconds) { co_await engine::RealSeconds(seconds); }

engine::Task<> PatchEntity::Patch() {
    constexpr double TimeLimit = 120;  // he would rather play than wait longer
    std::vector<PackageInfo> packages;
    std::string error = "it takes too long";
    co_await engine::First(BringUpToDate(packages, error), Pass(TimeLimit));
    if (error.empty()) {
        error = co_await Finish(packages);
    } else if (playMode == PlayMode::WeakOnlinePlayMode) {
        // What is here is enough to play; what was fetched stays for the next start.
        engine::LogInfo("the content can't be brought up to date: {}", error);
        m_remoteServices.reset();
        if ((co_await MakeReady(packages, LastPackageVersionOperation())).empty() ||
            (co_await MakeReady(packages, DefaultRequestPackageVersionOperation())).empty())
            error = co_await Finish(packages);
    }
    if (!error.empty()) co_return m_onPatchFail(error);
    m_onPatchSuccess();
}

engine::Task<> PatchEntity::BringUpToDate(std::vector<PackageInfo>& packages, std::string& error) {
    std::string fault = co_await MakeReady(packages, *m_requestVersion);
    if (fault.empty()) fault = co_await CheckModels(packages);
    error = std::move(fault);
}

engine::Task<std::string> PatchEntity::MakeReady(std::vector<PackageInfo>& packages,
                                                 const IAssetPackageRequestPackageVersionOperation& requestVersion) {
    packages.clear();
    const std::string error = co_await UpdateManifests(packages, requestVersion);
    co_return error.empty() ? co_await DownloadPackageFiles(packages) : error;
}

engine::Task<std::string> PatchEntity::UpdateManifests(
    std::vector<PackageInfo>& packages, const IAssetPackageRequestPackageVersionOperation& requestVersion) {
    for (const std::string& name : packagesNameList) {
        engine::Package& package = engine::Packages::GetOrCreate(name);
        const engine::PackageOutcome outcome =
            co_await m_init->Init(package, m_remoteServices, m_decryptionServices.get());
        if (!outcome.IsSuccess()) co_return outcome.error;
        packages.push_back({&package, ""});
    }
    for (PackageInfo& info : packages) {
        const engine::Package::VersionOutcome outcome = co_await requestVersion.RequestPackageVersion(*info.package);
        if (!outcome.IsSuccess()) co_return outcome.error;
        info.version = outcome.version;
    }
    for (const PackageInfo& info : packages) {
        const engine::PackageOutcome outcome =
            co_await m_updateManifest->UpdatePackageManifest(*info.package, info.version);
        if (!outcome.IsSuccess()) co_return outcome.error;
    }
    co_return std::string();
}

engine::Task<std::string> PatchEntity::DownloadPackageFiles(const std::vector<PackageInfo>& packages) {
    std::vector<std::shared_ptr<engine::PackageDownloader>> downloaders;
    int count = 0;
    for (const PackageInfo& info : packages) {
        downloaders.push_back(m_createDownloader->CreateDownloader(*info.package));
        count += downloaders.back()->TotalCount();
    }
    if (count == 0) co_return std::string();

    const engine::Promise<bool> proceed;
    if (const auto& ask = m_createDownloader->GetOnNeedUpdateCallback()) ask(count, [proceed] { proceed.Set(true); });
    co_await proceed;
    std::vector<engine::Task<engine::PackageOutcome>> downloads;
    for (const auto& downloader : downloaders) downloads.push_back(downloader->Run());
    std::string error;
    for (engine::Task<engine::PackageOutcome>& download : downloads) {
        const engine::PackageOutcome outcome = co_await download;
        if (error.empty()) error = outcome.error;
    }
    co_return error;
}

// A version from the server counts as good only when all its models can be read: one in a frame, so that he can close
// the window meanwhile.
engine::Task<std::string> PatchEntity::CheckModels(const std::vector<PackageInfo>& packages) {
    using Watch = std::chrono::steady_clock;
    constexpr std::chrono::seconds Most(30);  // many times what the game's models take
    if (playMode == PlayMode::EditorSimulateMode) co_return std::string();
    Watch::duration spent{};  // not the time for which he has minimised the window
    for (const PackageInfo& info : packages) {
        if (info.version == LastPackageVersion(*info.package)) continue;
        if (!TryPackageVersion(*info.package, info.version))
            co_return engine::format("two starts with {} never got him home", info.version);
        for (const std::string& path : engine::Content::List("")) {
            if (!path.ends_with(".glb")) continue;
            co_await engine::NextFrame();
            const auto start = Watch::now();
            const bool canBeRead = engine::Model::CanBeRead(path);
            spent += Watch::now() - start;
            if (canBeRead && spent < Most) continue;
            RefusePackageVersion(*info.package, info.version);
            co_return engine::format("{} is damaged in {}, or takes too long", path, info.version);
        }
    }
    co_return std::string();
}

engine::Task<std::string> PatchEntity::Finish(const std::vector<PackageInfo>& packages) {
    m_downloadOver->DownloadFileOver();
    for (const PackageInfo& info : packages) RememberPackageVersion(*info.package, info.version);
    engine::Settings::Save();
    co_return co_await ClearCache(packages);
}

engine::Task<std::string> PatchEntity::ClearCache(const std::vector<PackageInfo>& packages) {
    for (const PackageInfo& info : packages) {
        if (info.version != LastPackageVersion(*info.package)) continue;  // until a new one has brought him home
        const engine::PackageOutcome outcome = co_await m_clearCache->ClearCacheBundle(*info.package);
        if (!outcome.IsSuccess()) co_return outcome.error;
    }
    co_return std::string();
}

}  // namespace kickvane
