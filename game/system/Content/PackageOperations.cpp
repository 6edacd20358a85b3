#include "game/system/Content/PackageOperations.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"

namespace kickvane {

engine::Task<engine::PackageOutcome> PlayModeInitOperation::Init(
    engine::Package& package, std::shared_ptr<const engine::IRemoteServices> remoteServices,
    const IDecryptionServices* decryptionServices) const {
    if (m_mode == PlayMode::TTMiniGameMode || m_mode == PlayMode::ChatMiniGameMode) return package.Initialize({});
    const engine::Packages::Folders& places = engine::Packages::Places();
    engine::Package::Source source;
    source.skippedBytes = decryptionServices ? decryptionServices->GetFileOffset() : 0;
    if (!places.builtIn.empty()) source.builtInFolder = places.builtIn + "/" + package.Name();
    if (m_mode == PlayMode::EditorSimulateMode)
        source.contentFolder = places.content;
    else if (m_mode != PlayMode::OfflinePlayMode)
        source.remote = std::move(remoteServices);
    return package.Initialize(std::move(source));
}

static std::string VersionKey(const engine::Package& package) { return package.Name() + "_GAME_VERSION"; }
static std::string TriedKey(const engine::Package& package) { return package.Name() + "_TRIED_VERSION"; }

void RememberPackageVersion(const engine::Package& package, const std::string& version) {
    engine::Settings::SetText(VersionKey(package), version);
    engine::LogInfo("Update local package version success. [{}]: <{}>", VersionKey(package), version);
}

constexpr int MostTries = 2, Refused = MostTries + 1;

static int Tries(const engine::Package& package, const std::string& version) {
    const std::string tried = engine::Settings::GetText(TriedKey(package));  // "version tries"
    return tried.starts_with(version + " ") ? engine::ToInt(tried.substr(version.size() + 1)) : 0;
}

static void SetTries(const engine::Package& package, const std::string& version, int tries) {
    engine::Settings::SetText(TriedKey(package), engine::format("{} {}", version, tries));
    engine::Settings::Save();
    engine::Files::Settle();  // the next moment may end the game
}

bool TryPackageVersion(const engine::Package& package, const std::string& version) {
    const int tries = Tries(package, version);
    if (tries < MostTries) SetTries(package, version, tries + 1);
    return tries < MostTries;
}

void RefusePackageVersion(const engine::Package& package, const std::string& version) {
    SetTries(package, version, Refused);
}

bool RefusePackageVersions() {
    bool isAny = false;
    for (const engine::Package* package : engine::Packages::All()) {
        const std::string version = engine::Settings::GetText(VersionKey(*package));
        if (version.empty() || version == package->BuiltInVersion()) continue;
        RefusePackageVersion(*package, version);
        isAny = true;
    }
    return isAny;
}

void KeepPackageVersions() {
    for (const engine::Package* package : engine::Packages::All()) {
        const std::string version = engine::Settings::GetText(VersionKey(*package));
        if (Tries(*package, version) == Refused) continue;
        const std::string sealed = version + package->BuiltInVersion();
        if (engine::Secrets::Get(VersionKey(*package)) != sealed) engine::Secrets::Set(VersionKey(*package), sealed);
        if (Tries(*package, version) > 0) engine::Settings::Delete(TriedKey(*package));
    }
    engine::Settings::Save();
}

std::string LastPackageVersion(const engine::Package& package) {
    const std::string builtIn = package.BuiltInVersion(), kept = engine::Secrets::Get(VersionKey(package));
    const std::string version = kept.substr(0, kept.size() - std::min(kept.size(), builtIn.size()));
    return kept == version + builtIn && !version.empty() && Tries(package, version) < MostTries ? version : builtIn;
}

engine::Task<engine::Package::VersionOutcome> WeakOnlineRequestPackageVersionOperation::RequestPackageVersion(
    engine::Package& package) const {
    const engine::Package::VersionOutcome outcome = co_await package.RequestVersion();
    if (outcome.IsSuccess() && Tries(package, outcome.version) < MostTries) co_return outcome;
    co_return co_await LastPackageVersionOperation().RequestPackageVersion(package);
}

engine::Task<engine::Package::VersionOutcome> LastPackageVersionOperation::RequestPackageVersion(
    engine::Package& package) const {
    engine::Package::VersionOutcome outcome;
    outcome.version = LastPackageVersion(package);
    outcome.error = outcome.version.empty() ? "Can't find last package version" : "";
    co_return outcome;
}

void DefaultDownloadFileOverOperation::DownloadFileOver() const { engine::LogInfo("下载完成"); }

std::shared_ptr<engine::PackageDownloader> DefaultCreateDownloaderOperation::CreateDownloader(
    engine::Package& package) const {
    const std::shared_ptr<Downloader> downloader = package.CreateDownloader(m_atOnce, m_triesAgain);
    downloader->onFinish = m_finish;
    downloader->onUpdate = m_update;
    downloader->onError = m_error;
    downloader->onFileBegin = m_fileBegin;
    return downloader;
}

}  // namespace kickvane
