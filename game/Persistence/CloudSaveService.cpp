#include "game/Persistence/CloudSaveService.h"

#include <algorithm>
#include <ctime>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/CompetitionSystem/SeasonCheck.h"
#include "game/Persistence/CloudSaveCodec.h"
#include "game/Persistence/Encryption.h"
#include "game/Persistence/FileIOSystem.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Persistence/SaveFile.h"
#include "game/Platform/PassportSession.h"
#include "game/World/DataManager.h"

namespace kickvane {
namespace {

constexpr int SingleSaveProfileId = 0;
constexpr std::string_view FileStoreKeyPrefix = "save_file_";
constexpr const char *LocalVersionPrefsKeyPrefix = "CloudSaveVersion_", *VersionSealPrefix = "CloudSaveVersionSeal_";
constexpr double PushDelay = 5;
constexpr const char* TutorialDoneKey = "BOOSTER_TUTORIAL_DONE_0";

struct Schedule {
    std::vector<std::string> fileIds;  // may differ from their copies in the store
    std::string reason;
    std::optional<double> dueAt;  // none: with the next save
    double suspendedUntil = 0;
    bool isDataReady = false;

    void Add(std::string_view fileId) {
        if (std::ranges::find(fileIds, fileId) == fileIds.end()) fileIds.emplace_back(fileId);
    }
    void Begin(std::string_view why) {
        reason = why;
        dueAt = engine::Clock::RealTime() + PushDelay;
    }
};
Schedule g_schedule;
bool g_hasSetback = false;

// Sets a flag for as long as a flow runs, however it ends.
class Running {
public:
    explicit Running(bool& flag) : m_flag(flag) { m_flag = true; }
    ~Running() { m_flag = false; }
    Running(const Running&) = delete;

private:
    bool& m_flag;
};

std::string PathOf(const CloudSaveFileCatalog::Entry& entry) {
    return CloudSaveFileCatalog::GetAbsolutePath(SingleSaveProfileId, entry);
}

// What the game will take: the file, or else its copy. None when neither can be read.
std::optional<std::string> Readable(const CloudSaveFileCatalog::Entry& entry) {
    const engine::BackedFile file(PathOf(entry));
    for (const std::string& path : {file.Path(), file.CopyPath()}) {
        try {
            std::string content = engine::Files::Read(path).value_or("");
            SaveFile::Decode(content);
            return content;
        } catch (const std::exception&) {
        }
    }
    return {};
}
bool CanBeRead(const CloudSaveFileCatalog::Entry& entry) { return Readable(entry).has_value(); }

// What the store sends may be worse than what he had, and the next one worse still. So each state that it replaces is
// kept for a month, under a name of its own.
void KeepReplaced(const std::string& path, const std::string& content) {
    constexpr double Month = 30 * 24 * 3600;
    const double now = static_cast<double>(std::time(nullptr));
    std::string kept;
    for (unsigned number = 1; kept.empty() || engine::Files::ChangedAt(kept) > now - Month; number += 1 + number / 8)
        kept = engine::format("{}.replaced-{}", path, number);
    engine::Files::WriteAtomic(kept, content);
}

// The season stays on the device, so a list of careers from another one may not fit it: after a transfer abroad there.
void CheckFitsSeason(const engine::Json& careers) {
    const auto teams = DataManager::LoadEquiposJson();
    if (!teams) return;
    for (const engine::Json& career : careers.Items())
        if (!HasSides(*teams, career["TeamID"].Int(), career["NationID"].Int()))
            throw engine::JsonError("the season here has no such club or nation");
}

// The level that a file tells: the player's, or that of the first career in the list. 0 where there is none.
int LevelIn(const std::string& stored) {
    try {
        const engine::Json json = SaveFile::Decode(stored);
        return (json.IsList() ? json[0] : json)["Level"].Int();
    } catch (const std::exception&) {
        return 0;
    }
}

// For the version that the settings name.
std::string MakeVersionSeal(const std::string& key) {
    return engine::Secrets::SealOf(key, std::to_string(engine::Settings::GetInt(LocalVersionPrefsKeyPrefix + key)));
}

// What this device knows of a file and its copy in the store. It lies in the open settings, which anybody may have
// written: so versions, and what he wrote himself, only count with this player's seal.
class CopyRecord {
public:
    explicit CopyRecord(std::string_view fileId) : m_key(CloudSaveService::BuildFileKey(fileId)) {}

    int Version() const { return CloudSaveService::GetLocalVersion(m_key); }
    // It was sent in this version, and no answer has come.
    bool WasSentAs(int version) const {
        return engine::Settings::GetInt(Sent + m_key, -1) == version && version == Version() + 1;
    }
    bool IsRemoved() const { return engine::Settings::Has(Removed + m_key); }
    bool Holds(const std::string& content) const {
        return engine::Settings::GetText(Content + m_key) == engine::Sha256Hex(content);
    }

    void SignVersion() const { engine::Settings::SetText(VersionSealPrefix + m_key, MakeVersionSeal(m_key)); }
    void Take(int version) const {
        engine::Settings::SetInt(LocalVersionPrefsKeyPrefix + m_key, std::max(0, version));
        SignVersion();
        engine::Settings::Delete(Sent + m_key);
        engine::Settings::Delete(Removed + m_key);
    }
    void Take(int version, const std::string& content) const {
        Take(version);
        engine::Settings::SetText(Content + m_key, engine::Sha256Hex(content));
    }
    void BeginSending() const { engine::Settings::SetInt(Sent + m_key, Version() + 1); }
    void ForgetSending() const { engine::Settings::Delete(Sent + m_key); }
    void Remove() const { engine::Settings::SetInt(Removed + m_key, 1); }

    // Whether this player's game has written it here, or got it from the store.
    bool IsOwn(const std::string& content) const {
        return engine::Settings::GetText(Seals + m_key).contains(SealOf(content));
    }
    // What the store replaces stays his: it is kept beside the file, and he may put it back.
    enum class Last { Goes, StaysHis };
    void Sign(const std::string& content, Last last = Last::Goes) const {
        constexpr std::size_t SealSize = 64, Most = 30 * SealSize;
        if (IsOwn(content)) return;
        std::string seals = engine::Settings::GetText(Seals + m_key);
        if (last == Last::Goes) seals.erase(0, SealSize);
        engine::Settings::SetText(Seals + m_key, (SealOf(content) + seals).substr(0, Most));
    }

private:
    std::string SealOf(std::string_view text) const { return engine::Secrets::SealOf(m_key, text); }

    static constexpr const char *Sent = "CloudSaveSent_", *Removed = "CloudSaveRemoved_",
                                *Content = "CloudSaveContent_", *Seals = "CloudSaveSeals_";
    std::string m_key;
};

// For a folder whose notes on the store are another player's, or none.
void ForgetStore() {
    for (const CloudSaveFileCatalog::Entry& entry : CloudSaveFileCatalog::CloudSyncEntries())
        CopyRecord(entry.FileId).Take(0, "");
}

// Whether the booster tutorial was done by then; none when the text can't be read or does not say.
std::optional<bool> ReadTutorialBoosterCompleted(const std::string& text) {
    try {
        const engine::Json json = engine::Json::ParseOrThrow(Encryption::Decrypt(engine::Trim(text)));
        if (json.Has("BoosterTutorialCompleted")) return json["BoosterTutorialCompleted"].Flag();
    } catch (const std::exception&) {
    }
    return {};
}

// A tutorial that is done here must not begin again because of an older copy.
bool ShouldSkipTutorialCloudOverwrite(const std::string& localPath, const std::string& incoming) {
    if (engine::Settings::Has(TutorialDoneKey)) return true;
    std::string local;
    if (!FileIOSystem::Instance().TryReadAllText(localPath, local)) return false;
    return ReadTutorialBoosterCompleted(local).value_or(false) && ReadTutorialBoosterCompleted(incoming).value_or(true);
}

}  // namespace

CloudSaveService& CloudSaveService::Instance() {
    static CloudSaveService service;
    static const bool resets = engine::Runtime::AddResetWork(&CloudSaveService::Reset);
    static_cast<void>(resets);
    return service;
}

void CloudSaveService::Reset() {
    g_schedule = {};
    g_hasSetback = false;
    Instance().m_cloudVersions.reset();
    Instance().m_pushRunning = Instance().m_deferredSyncRunning = false;
}

// --- uploads

void CloudSaveService::SchedulePush(int profileId, std::string_view fileId, std::string_view reason) {
    const Entry* entry = CloudSaveFileCatalog::TryGetCloudSyncEntry(fileId);
    if (profileId < 0 || !entry || !entry->IsUploaded) return;
    CopyRecord(fileId).Sign(engine::Files::Read(PathOf(*entry)).value_or(""));
    if (!g_schedule.isDataReady) return;
    g_schedule.Add(fileId);
    g_schedule.Begin(reason);
}

void CloudSaveService::SuspendUploadsForSeconds(float seconds) {
    g_schedule.suspendedUntil =
        std::max(g_schedule.suspendedUntil, engine::Clock::RealTime() + std::max(0.0F, seconds));
}

// The game may have ended before the last changes were sent, and loading saves some, too.
void CloudSaveService::MarkLocalDataReadyForUpload() {
    g_schedule.isDataReady = true;
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries())
        SchedulePush(SingleSaveProfileId, entry.FileId, "MarkLocalDataReadyForUpload");
}

bool CloudSaveService::TryConsumeScheduledPush(Push& push) {
    if (!g_schedule.dueAt || engine::Clock::RealTime() < std::max(*g_schedule.dueAt, g_schedule.suspendedUntil))
        return false;
    g_schedule.dueAt.reset();
    push = {SingleSaveProfileId, std::exchange(g_schedule.fileIds, {}), std::exchange(g_schedule.reason, {})};
    return true;
}

engine::Task<> CloudSaveService::PushFilesAsync(int, std::vector<std::string> fileIds) {
    if (fileIds.empty()) co_return;
    if (m_pushRunning) {
        for (const std::string& id : fileIds) SchedulePush(SingleSaveProfileId, id, "PushFilesAsync.requeue");
        co_return;
    }
    const Running running(m_pushRunning);
    if (!m_cloudVersions) {
        // Without knowing what the store has, a new career could replace the player's real one.
        const std::string error = co_await FetchCloudVersions();
        if (!error.empty()) {
            engine::LogWarning("[CloudSave] 上传前 key_list 失败: {}", error);
            for (const std::string& id : fileIds) g_schedule.Add(id);
            co_return;
        }
    }
    std::erase_if(fileIds, [this](const std::string& id) { return !BeginSending(id); });
    engine::Settings::Save();
    int success = 0, fail = 0;
    for (const std::string& id : fileIds) {
        if (!co_await UploadAsync(id)) {
            ++fail;
            g_schedule.Add(id);
            continue;
        }
        ++success;
        co_await engine::NextFrame();
    }
    if (fail > 0) m_cloudVersions.reset();  // the next batch asks what has arrived
    if (success + fail > 0)
        engine::LogInfo("[CloudSave] 上传批次结束 success={} fail={} total={}", success, fail, fileIds.size());
}

// Whether a file is to be sent. That is noted first: the store may take it, and the answer never come.
bool CloudSaveService::BeginSending(const std::string& fileId) const {
    const Entry* entry = CloudSaveFileCatalog::TryGetCloudSyncEntry(fileId);
    const Step step = entry ? NextStep(*entry) : Step::Keep;
    if (step == Step::Push) CopyRecord(fileId).BeginSending();
    if (step == Step::Pull)
        engine::LogWarning("[CloudSave] 上传失败 fileId={}: the store has version {}, which this device never got",
                           fileId, CloudVersion(BuildFileKey(fileId)));
    return step == Step::Push;
}

engine::Task<bool> CloudSaveService::UploadAsync(std::string fileId) {
    const std::string key = BuildFileKey(fileId), path = PathOf(*CloudSaveFileCatalog::TryGetCloudSyncEntry(fileId));
    const std::string bytes = engine::Files::Read(path).value_or("");
    const int version = CopyRecord(fileId).Version() + 1;
    const CloudStoreApi::OkResult result =
        co_await m_api.UpdateOneAsync({key, CloudSaveCodec::EncodeGzipBase64(bytes), version});
    const std::size_t kilobytes = bytes.size() / 1024;
    if (!result.ok) {
        engine::LogWarning("[CloudSave] 上传失败 fileId={} rawKB={}: {}", fileId, kilobytes, result.error);
        co_return false;
    }
    CopyRecord(fileId).Take(version, bytes);
    if (m_cloudVersions) (*m_cloudVersions)[key] = version;
    engine::LogInfo("[CloudSave] 上传完成 fileId={} rawKB={}", fileId, kilobytes);
    co_return true;
}

// What is to be done with a file, as far as the store has told. One that it has newer is never sent.
CloudSaveService::Step CloudSaveService::NextStep(const Entry& entry) const {
    if (!PassportSession::IsKept()) return Step::Keep;
    const CopyRecord copy(entry.FileId);
    if (copy.Version() < CloudVersion(BuildFileKey(entry.FileId))) return Step::Pull;
    const std::optional<std::string> content = engine::Files::Read(PathOf(entry));
    return content && !copy.Holds(*content) ? Step::Push : Step::Keep;
}

// --- the pull at login

engine::Task<std::string> CloudSaveService::FetchCloudVersions() {
    const CloudStoreApi::KeyListResult list = co_await m_api.KeyListAsync();
    if (list.ok) {
        m_cloudVersions = BuildCloudVersionMap(list.items);
        if (!PassportSession::IsKept()) TakeOver();
        RecogniseOwnUploads();
    }
    co_return list.error;
}

// A career that came from somebody else goes to the account's store only when that has none.
void CloudSaveService::TakeOver() const {
    if (!m_cloudVersions->empty())
        return engine::LogInfo("[CloudSave] the career here came from somebody else, the store keeps the player's own");
    ForgetStore();
    PassportSession::Keep();
}

// A version of the store whose answer was lost came from here: it is no newer than the file, and must not replace it.
void CloudSaveService::RecogniseOwnUploads() const {
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries()) {
        const CopyRecord copy(entry.FileId);
        const int version = CloudVersion(BuildFileKey(entry.FileId));
        if (copy.WasSentAs(version)) copy.Take(version);
        copy.ForgetSending();
    }
}

// What this device doesn't have, or has lost, it has never seen: it is fetched, and what starts afresh is not sent.
void CloudSaveService::ForgetVersionsOfMissingFiles() {
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries())
        if (const CopyRecord copy(entry.FileId); !copy.IsRemoved() && !CanBeRead(entry)) copy.Take(0);
}

void CloudSaveService::NoteRemoved(std::string_view fileId) {
    if (CloudSaveFileCatalog::IsCloudSyncFile(fileId)) CopyRecord(fileId).Remove();
}

engine::Task<CloudSaveService::SyncResult> CloudSaveService::SyncAllPullOnLoginAsync() {
    const SyncResult first = co_await SyncOnLoginAsync();
    if (first == SyncResult::Failed) co_return first;
    const SyncResult second = co_await SyncDeferredFilesAsync();
    if (second == SyncResult::Failed) co_return second;
    const bool isEmpty = first == SyncResult::NoCloudData && second == SyncResult::NoCloudData;
    co_return isEmpty ? SyncResult::NoCloudData : SyncResult::Success;
}

engine::Task<CloudSaveService::SyncResult> CloudSaveService::SyncOnLoginAsync() {
    ForgetVersionsOfMissingFiles();
    if (const std::string error = co_await FetchCloudVersions(); !error.empty()) {
        engine::LogWarning("[CloudSave] 登录同步 key_list 失败: {}", error);
        co_return SyncResult::Failed;
    }
    if (m_cloudVersions->empty()) {
        engine::LogInfo("[CloudSave] 登录同步：云端无 key");
        co_return SyncResult::NoCloudData;
    }
    int pulled = 0;
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries())
        if (CloudSaveFileCatalog::IsLoginOnlyPullFile(entry.FileId) && co_await TryPullIfCloudNewerAsync(entry))
            ++pulled;
    ProfileManager* profiles = ProfileManager::Instance();
    if (pulled > 0 && profiles) profiles->ReloadProfilesFromDiskIfPresent();
    engine::LogInfo("[CloudSave] 登录关键档拉取完成 pulled={} (key_list={})", pulled, m_cloudVersions->size());
    co_return SyncResult::Success;
}

engine::Task<CloudSaveService::SyncResult> CloudSaveService::SyncDeferredFilesAsync() {
    if (m_deferredSyncRunning) {
        engine::LogWarning("[CloudSave] 分帧拉取已在进行中，跳过重复调用");
        co_return SyncResult::Success;
    }
    const Running running(m_deferredSyncRunning);
    if (!m_cloudVersions || m_cloudVersions->empty()) {
        if (const std::string error = co_await FetchCloudVersions(); !error.empty()) {
            engine::LogWarning("[CloudSave] 分帧同步 key_list 失败: {}", error);
            co_return SyncResult::Failed;
        }
    }
    if (m_cloudVersions->empty()) {
        engine::LogInfo("[CloudSave] 分帧拉取：云端无 key");
        co_return SyncResult::NoCloudData;
    }
    int pulled = 0;
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries()) {
        if (CloudSaveFileCatalog::IsLoginOnlyPullFile(entry.FileId)) continue;
        if (co_await TryPullIfCloudNewerAsync(entry)) ++pulled;
        co_await engine::NextFrame();
    }
    engine::LogInfo("[CloudSave] 分帧拉取完成 pulled={}", pulled);
    co_return SyncResult::Success;
}

// The list of careers is the newest, and empty: what else the store holds was left there by a career that he gave up.
bool CloudSaveService::HasDeletedCareer() const {
    const Entry& careers = *CloudSaveFileCatalog::TryGetCloudSyncEntry("Profiles");
    const int version = CloudVersion(BuildFileKey(careers.FileId));
    if (version == 0 || CopyRecord(careers.FileId).Version() < version) return false;
    const auto list = SaveFile(PathOf(careers)).Read();
    return list && list->IsList() && list->Items().empty();
}

engine::Task<bool> CloudSaveService::TryPullIfCloudNewerAsync(const Entry& entry) {
    const std::string key = BuildFileKey(entry.FileId);
    const int cloudVersion = CloudVersion(key);
    if (NextStep(entry) != Step::Pull) co_return false;
    if (entry.UnderProfile && HasDeletedCareer()) {
        CopyRecord(entry.FileId).Take(cloudVersion);  // the next career's file takes its place there
        NoteRemoved(entry.FileId);
        co_return false;
    }
    const CloudStoreApi::ValueResult value = co_await m_api.GetValueAsync(key);
    if (!value.ok) {
        engine::LogWarning("[CloudSave] 拉取失败 fileId={}: {}", entry.FileId, value.error);
        co_return false;
    }
    const engine::Files::Together together;
    if (!TryPullFile(entry, value.value)) co_return false;
    const std::string content = engine::Files::Read(PathOf(entry)).value_or("");
    CopyRecord(entry.FileId).Take(cloudVersion, content);
    CopyRecord(entry.FileId).Sign(content, CopyRecord::Last::StaysHis);
    co_return true;
}

bool CloudSaveService::TryPullFile(const Entry& entry, const std::string& storeValue) {
    if (storeValue.empty()) return false;
    std::string bytes;
    try {
        bytes = CloudSaveCodec::DecodeGzipBase64ToBytes(storeValue);
        const engine::Json json = SaveFile::Decode(bytes);
        if (!entry.UnderProfile)
            CheckFitsSeason(json);
        else if (json.Count() == 0)  // as only the list of careers may be
            throw engine::JsonError("it holds nothing");
    } catch (const std::exception& error) {
        engine::LogWarning("[CloudSave] 解码失败 fileId={} err={}", entry.FileId, error.what());
        // It doesn't replace what can be read, nor may it keep that from being stored there.
        if (CanBeRead(entry)) CopyRecord(entry.FileId).Take(Instance().CloudVersion(BuildFileKey(entry.FileId)), "");
        return false;
    }
    const engine::BackedFile file(PathOf(entry));
    if (entry.FileId == "Tutorial" && ShouldSkipTutorialCloudOverwrite(file.Path(), bytes)) return false;
    const auto local = engine::Files::Read(file.Path()), copy = engine::Files::Read(file.CopyPath());
    if (local && local != bytes) KeepReplaced(file.Path(), *local);
    if (copy && copy != bytes && copy != local) KeepReplaced(file.CopyPath(), *copy);
    const int level = std::max(LevelIn(local.value_or("")), LevelIn(copy.value_or("")));
    if (entry.FileId == "Profiles" || entry.FileId == "PlayerStats")
        g_hasSetback = g_hasSetback || LevelIn(bytes) < level;
    // What he had stays as the copy until the game saves anew: it comes back when a manager can't take this one.
    copy ? engine::Files::WriteAtomic(file.Path(), bytes) : file.Write(bytes);
    return true;
}

bool CloudSaveService::TakeSetback() { return std::exchange(g_hasSetback, false); }

bool CloudSaveService::HasOwnCareer() {
    return std::ranges::all_of(CloudSaveFileCatalog::CloudSyncEntries(), [](const Entry& entry) {
        const std::optional<std::string> content = entry.IsUploaded ? Readable(entry) : std::nullopt;
        return !content || CopyRecord(entry.FileId).IsOwn(*content);
    });
}

void CloudSaveService::SignCareer() {
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries()) {
        CopyRecord(entry.FileId).SignVersion();
        CopyRecord(entry.FileId).Sign(Readable(entry).value_or(""));
    }
    engine::Settings::Save();
}

bool CloudSaveService::BeginsAfresh() {
    if (std::ranges::any_of(CloudSaveFileCatalog::CloudSyncEntries(), CanBeRead)) return false;
    ForgetStore();
    return true;
}

// --- versions

std::string CloudSaveService::BuildFileKey(std::string_view fileId) {
    return std::string(FileStoreKeyPrefix) + std::string(fileId);
}

CloudSaveService::VersionMap CloudSaveService::BuildCloudVersionMap(
    const std::vector<CloudStoreApi::KeyVersionItem>& items) {
    VersionMap versions;
    for (const CloudStoreApi::KeyVersionItem& item : items)
        if (item.storeKey.starts_with(FileStoreKeyPrefix))
            versions[item.storeKey] = std::max(versions[item.storeKey], item.version);
    return versions;
}

// 0 when the store hasn't listed it.
int CloudSaveService::CloudVersion(const std::string& storeKey) const {
    if (!m_cloudVersions) return 0;
    const auto listed = m_cloudVersions->find(storeKey);
    return listed == m_cloudVersions->end() ? 0 : listed->second;
}

int CloudSaveService::GetLocalVersion(const std::string& storeKey) {
    const std::string seal = engine::Settings::GetText(VersionSealPrefix + storeKey);
    return seal == MakeVersionSeal(storeKey) ? engine::Settings::GetInt(LocalVersionPrefsKeyPrefix + storeKey) : 0;
}

}  // namespace kickvane
