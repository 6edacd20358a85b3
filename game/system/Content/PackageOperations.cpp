#include "game/system/Content/PackageOperations.h"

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

void RememberPackageVersion(const engine::Package& package, const std::string& version) {
    const std::string key = VersionKey(package), sealed = version + package.BuiltInVersion();
    if (engine::Secrets::Get(key) != sealed) engine::Secrets::Set(key, sealed);
    engine::Settings::SetText(key, version);
    engine::LogInfo("Update local package version success. [{}]: <{}>", key, version);
}

static std::string RefusedKey(const engine::Package& package) { return package.Name() + "_REFUSED_VERSION"; }

void RefusePackageVersion(const engine::Package& package, const std::string& version) {
    engine::Settings::SetText(RefusedKey(package), version);
    engine::Settings::Save();
}

static std::string CheckKey(const engine::Package& package) { return package.Name() + "_CHECKED_VERSION"; }

bool BeginPackageCheck(const engine::Package& package, const std::string& version) {
    const std::string key = CheckKey(package), last = engine::Settings::GetText(key), again = version + " again";
    if (last == again) {
        RefusePackageVersion(package, version);
        return false;
    }
    engine::Settings::SetText(key, last == version ? again : version);
    engine::Settings::Save();
    engine::Files::Settle();
    return true;
}

void EndPackageCheck(const engine::Package& package) {
    engine::Settings::Delete(CheckKey(package));
    engine::Settings::Save();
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

static bool IsRefused(const engine::Package& package, const std::string& version) {
    return engine::Settings::GetText(RefusedKey(package)) == version;
}

constexpr const char* StartsKey = "STARTS_BEFORE_HOME";

// The server's version that last brought him home.
static std::string HomeKey(const engine::Package& package) { return package.Name() + "_HOME_VERSION"; }

void BeginFirstPages() {
    engine::Settings::SetInt(StartsKey, engine::Settings::GetInt(StartsKey) + 1);
    engine::Settings::Save();
}

void EndFirstPages() {
    engine::Settings::Delete(StartsKey);
    for (const engine::Package* package : engine::Packages::All())
        if (const std::string version = engine::Settings::GetText(VersionKey(*package));
            version != package->BuiltInVersion())
            engine::Settings::SetText(HomeKey(*package), version);
    engine::Settings::Save();
}

std::string LastPackageVersion(const engine::Package& package) {
    const std::string key = VersionKey(package), builtIn = package.BuiltInVersion();
    const std::string version = engine::Settings::GetText(key);
    return !IsRefused(package, version) && engine::Secrets::Get(key) == version + builtIn ? version : builtIn;
}

engine::Task<engine::Package::VersionOutcome> WeakOnlineRequestPackageVersionOperation::RequestPackageVersion(
    engine::Package& package) const {
    if (engine::Settings::GetInt(StartsKey) > 1 && !package.BuiltInVersion().empty()) {
        engine::LogInfo("the last starts never came to the home page");
        // One that did before may be sound: he closed the game on its first page, or a service was slow.
        const std::string version = engine::Settings::GetText(VersionKey(package));
        if (version == engine::Settings::GetText(HomeKey(package)))
            co_return engine::Package::VersionOutcome{.version = package.BuiltInVersion()};
        RefusePackageVersions();
    } else {
        const engine::Package::VersionOutcome outcome = co_await package.RequestVersion();
        if (outcome.IsSuccess() && !IsRefused(package, outcome.version)) co_return outcome;
    }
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
