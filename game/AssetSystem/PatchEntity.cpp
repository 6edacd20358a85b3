/*
 * Updates the content packages in a chain of awaited steps: initialise, ask for versions, update
 * manifests, download, store the versions, clear unused files. StartPatch settles the play mode,
 * fills the steps left empty and starts Patch, which ends in m_onPatchSuccess or m_onPatchFail.
 * Steps report errors as strings, where empty means success, and share a PackageInfo list that
 * UpdateManifests fills. The version stored at the end is the one that weak online mode can fall
 * back to in a later run.
 */
#include "game/AssetSystem/PatchEntity.h"

#include "engine/core/Log.h"
#include "engine/scene/FieldList.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"

namespace kickvane {
namespace {

// Finish writes under this key and the weak online fallback reads it. With another suffix the
// versions stored on players' machines would no longer be found.
std::string VersionKey(const engine::Package& package) { return package.Name() + "_GAME_VERSION"; }

}  // namespace

ENGINE_COMPONENT(PatchEntity);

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
    // Has to come after the play mode is settled, since a change to EditorSimulateMode also brings
    // the default steps.
    if (playMode != PlayMode::ChatMiniGameMode && playMode != PlayMode::CustomPlayMode) FillEmptySteps();
    // FillEmptySteps sets these five, so this can fail only in the two modes where the caller
    // supplies them. The downloader operation isn't checked because it has defaults of its own.
    if (!m_init || !m_requestVersion || !m_updateManifest || !m_downloadOver || !m_clearCache)
        return m_onPatchFail("a step of the update is not set");
    Run(Patch());
}

// Decides by play mode where a package may take its files from. Offline gets the built-in folder
// only, simulation adds the content folder, and the other modes past the first return add the
// remote services.
engine::Package::Source PatchEntity::SourceOf(const std::string& packageName) const {
    const engine::Packages::Folders& places = engine::Packages::Places();
    engine::Package::Source source;
    if (playMode == PlayMode::TTMiniGameMode) return source;
    // Without decryption services no bytes are skipped; OffsetDecryption gives 128.
    source.skippedBytes = m_decryptionServices ? m_decryptionServices->GetFileOffset() : 0;
    if (playMode == PlayMode::EditorSimulateMode) source.contentFolder = places.content;
    if (!places.builtIn.empty()) source.builtInFolder = places.builtIn + "/" + packageName;
    if (playMode != PlayMode::EditorSimulateMode && playMode != PlayMode::OfflinePlayMode)
        source.remote = m_remoteServices;
    return source;
}

void PatchEntity::FillEmptySteps() {
    using engine::Package;
    // SourceOf is called when the step runs, not here, so it sees the package name and the
    // settings of that moment. Steps the caller has set are kept.
    if (!m_init) m_init = [this](Package& package) { return package.Initialize(SourceOf(package.Name())); };
    if (!m_requestVersion)
        m_requestVersion = [this](Package& package) {
            return playMode == PlayMode::WeakOnlinePlayMode ? RequestVersionOrTakeLast(package)
                                                            : package.RequestVersion();
        };
    if (!m_updateManifest)
        m_updateManifest = [](Package& package, std::string version) {
            return package.UpdateManifest(std::move(version));
        };
    if (!m_downloadOver) m_downloadOver = [] { engine::LogInfo("下载完成"); };
    if (!m_clearCache) m_clearCache = [](Package& package) { return package.ClearUnusedFiles(); };
}

engine::Task<engine::Package::VersionOutcome> PatchEntity::RequestVersionOrTakeLast(engine::Package& package) const {
    // Who can play with what he has doesn't wait long for a server that says nothing.
    const std::string last = engine::Settings::GetText(VersionKey(package));
    // A player without a stored version has nothing to fall back on, so the request gets 60
    // instead of 5.
    engine::Package::VersionOutcome outcome = co_await package.RequestVersion(last.empty() ? 60 : 5);
    if (outcome.IsSuccess()) co_return outcome;
    // The server's own error is dropped either way: cleared when a stored version takes over,
    // replaced when there is none.
    outcome.version = last;
    outcome.error = outcome.version.empty() ? "Can't find last package version" : "";
    co_return outcome;
}

engine::Task<> PatchEntity::Patch() {
    std::vector<PackageInfo> packages;
    std::string error = co_await UpdateManifests(packages);
    // Download needs the manifests in place, because the number of missing files is counted after
    // they are updated.
    if (error.empty()) error = co_await Download(packages);
    // The new version can't be had whole; the last one is still here.
    if (!error.empty() && playMode == PlayMode::WeakOnlinePlayMode && co_await TakeLastVersions(packages)) {
        engine::LogWarning("更新失败：{}", error);
        error.clear();
    }
    // Comes after the fallback, so an error from Finish goes to m_onPatchFail in weak online mode
    // too.
    if (error.empty()) error = co_await Finish(packages);
    if (error.empty())
        m_onPatchSuccess();
    else
        m_onPatchFail(error);
}

// Works in three passes over the packages instead of one. The versions are all known before the
// first manifest is updated, so a failed version request leaves the manifests as they were.
engine::Task<std::string> PatchEntity::UpdateManifests(std::vector<PackageInfo>& packages) {
    for (const std::string& name : packagesNameList) {
        engine::Package& package = engine::Packages::GetOrCreate(name);
        const Outcome outcome = co_await m_init(package);
        if (!outcome.IsSuccess()) co_return outcome.error;
        // The version stays empty until the second pass fills it in.
        packages.push_back({&package, ""});
    }
    for (PackageInfo& info : packages) {
        const engine::Package::VersionOutcome outcome = co_await m_requestVersion(*info.package);
        if (!outcome.IsSuccess()) co_return outcome.error;
        info.version = outcome.version;
    }
    for (const PackageInfo& info : packages) {
        const Outcome outcome = co_await m_updateManifest(*info.package, info.version);
        if (!outcome.IsSuccess()) co_return outcome.error;
    }
    co_return std::string();
}

engine::Task<std::string> PatchEntity::Download(const std::vector<PackageInfo>& packages) {
    std::vector<std::shared_ptr<engine::PackageDownloader>> downloaders;
    int count = 0;
    for (const PackageInfo& info : packages) {
        downloaders.push_back(m_createDownloader.CreateDownloader(*info.package));
        count += downloaders.back()->TotalCount();
    }
    // Nothing is missing, so the player isn't asked and the flow goes straight on.
    if (count == 0) co_return std::string();

    const engine::Promise<bool> proceed;
    // The action holds its own copy of the promise, so the callback can keep it and call it much
    // later, say from a button.
    if (const auto& ask = m_createDownloader.GetOnNeedUpdateCallback()) ask(count, [proceed] { proceed.Set(true); });
    co_await proceed;
    std::vector<engine::Task<Outcome>> downloads;
    for (const auto& downloader : downloaders) downloads.push_back(downloader->Run());
    std::string error;
    // Goes on awaiting the rest after a failure, so none is left running when the result is
    // returned. The first error in list order is kept: "", "a", "b" gives "a".
    for (engine::Task<Outcome>& download : downloads) {
        const Outcome outcome = co_await download;
        if (error.empty()) error = outcome.error;
    }
    co_return error;
}

// Goes back to the stored versions, and agrees only if their files are here in full. The versions
// in the list are overwritten, so Finish stores the old ones again, not those that failed.
engine::Task<bool> PatchEntity::TakeLastVersions(std::vector<PackageInfo>& packages) {
    for (PackageInfo& info : packages) {
        info.version = engine::Settings::GetText(VersionKey(*info.package));
        if (info.version.empty()) co_return false;
        const Outcome outcome = co_await m_updateManifest(*info.package, info.version);
        // This downloader is made only to count and is never run: a count above 0 means that files
        // of the old version are missing.
        if (!outcome.IsSuccess() || info.package->CreateDownloader()->TotalCount() > 0) co_return false;
    }
    co_return !packages.empty();
}

// Reached only once the files are complete, so a stored version is one that could be had whole. It
// is stored before the clearing: if that fails, the patch counts as failed but the version stays
// recorded.
engine::Task<std::string> PatchEntity::Finish(const std::vector<PackageInfo>& packages) {
    m_downloadOver();
    for (const PackageInfo& info : packages) {
        engine::Settings::SetText(VersionKey(*info.package), info.version);
        engine::LogInfo("Update local package version success. [{}]: <{}>", VersionKey(*info.package), info.version);
    }
    for (const PackageInfo& info : packages) {
        const Outcome outcome = co_await m_clearCache(*info.package);
        if (!outcome.IsSuccess()) co_return outcome.error;
    }
    co_return std::string();
}

}  // namespace kickvane
