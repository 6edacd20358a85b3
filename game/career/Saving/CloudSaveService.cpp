#include "game/career/Saving/CloudSaveService.h"

#include <algorithm>
#include <ctime>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Files.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/SeasonCheck.h"
#include "game/career/Saving/CloudCopyRecord.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/system/Platform/CloudSaveCodec.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Saving/Encryption.h"
#include "game/system/Saving/FileIOSystem.h"
#include "game/system/Saving/SaveFile.h"

namespace kickvane {
namespace {

constexpr int SingleSaveProfileId = 0;
constexpr std::string_view FileStoreKeyPrefix = "save_file_";
constexpr std::string_view FiguresId = "PlayerStats";  // level and money: they change whenever he plays
constexpr double PushDelay = 5;
constexpr const char* TutorialDoneKey = "BOOSTER_TUTORIAL_DONE_0";

struct Schedule {
    std::vector<std::string> fileIds;  // saved since the last batch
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
CloudSaveService::Replaced g_replaced{};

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

// What the store sends may be worse than what he had, and the next one worse still. So each state that it replaces is
// kept for a month, under a name of its own. When they fill their room, the new one takes the place of the largest:
// that is what the store itself has sent to fill it.
void KeepReplaced(const std::string& path, const std::string& content) {
    constexpr long long Room = 1 << 20;  // his own take some kilobytes each
    constexpr double Month = 30 * 24 * 3600;
    // Not before 1970, where the clock may stand: what isn't there counts as changed then.
    const double monthAgo = std::max(0.0, static_cast<double>(std::time(nullptr)) - Month);
    std::string kept, largest;
    long long size = 0;
    constexpr unsigned LastNumber = 1'000'000'000;  // whoever filled all names has the last one replaced
    for (unsigned number = 1; kept.empty() || (number < LastNumber && engine::Files::ChangedAt(kept) > monthAgo);
         number += 1 + number / 8) {
        size += engine::Files::Size(kept);
        if (engine::Files::Size(kept) > engine::Files::Size(largest)) largest = kept;
        kept = engine::format("{}.replaced-{}", path, number);
    }
    engine::Files::WriteAtomic(size > Room ? largest : kept, content);
}

// The season stays on the device, so a list of careers from another one may not fit it: after a transfer abroad there.
// For a club that plays no league here, it would be over after a cup match or at once.
void CheckFitsSeason(const engine::Json& careers) {
    const auto teams = DataManager::LoadEquiposJson();
    const auto competitions = DataManager::LoadCompeticionesJson();
    if (!teams || !competitions) return;
    for (const engine::Json& career : careers.Items()) {
        const int club = career["TeamID"].Int();
        const bool isInLeague = std::ranges::any_of(
            *competitions, [&](const auto& one) { return one.second->IsLiga() && one.second->Participa(club); });
        if (!isInLeague || !HasSides(*teams, club, career["NationID"].Int()))
            throw engine::JsonError("no such club or nation plays in the season here");
    }
}

// What the game will take: the file, or else its copy. None when neither can be read, or when it holds nothing, unless
// his own game has emptied it.
std::optional<std::string> Readable(const CloudSaveFileCatalog::Entry& entry) {
    const engine::BackedFile file(PathOf(entry));
    for (const std::string& path : {file.Path(), file.CopyPath()}) {
        try {
            std::string content = engine::Files::Read(path).value_or("");
            if (SaveFile::Decode(content).Count() > 0 || CloudCopyRecord(entry.FileId).IsOwn(content)) return content;
        } catch (const std::exception&) {
        }
    }
    return {};
}

// The first versions kept the login under this name, and signed no careers; later ones signed each file by itself.
bool IsFromEarlierVersion() {
    const auto& figures = *CloudSaveFileCatalog::TryGetCloudSyncEntry(FiguresId);
    const std::string key = CloudSaveService::BuildFileKey(FiguresId);
    return engine::Secrets::Has(PassportSession::TokenPrefsKey) ||
           engine::Settings::GetText("CloudSaveSeals_" + key)
               .contains(engine::Secrets::SealOf(key, engine::Files::Read(PathOf(figures)).value_or("")));
}

bool IsEmpty(const std::string& storeValue) {
    try {
        return SaveFile::Decode(CloudSaveCodec::DecodeGzipBase64ToBytes(storeValue)).Count() == 0;
    } catch (const std::exception&) {
        return false;
    }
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

// The player's level, 0 for anything else.
int LevelIn(const std::string& stored) {
    try {
        return SaveFile::Decode(stored)["Level"].Int();
    } catch (const std::exception&) {
        return 0;
    }
}

// What a game that he has left open elsewhere saves: energy that comes back, drinks that end, the shop's next day. It
// is no news that this was replaced.
bool IsSavedByItself(std::string_view fileId) {
    return fileId == "Dump" || fileId == "EnergyDrinks" || fileId == "Shop_Items" || fileId == "Shop_Purchases";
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
    g_replaced = {};
    Instance().m_cloudVersions.reset();
    Instance().m_pushRunning = Instance().m_isHis = false;
}

// --- uploads

void CloudSaveService::SchedulePush(int profileId, std::string_view fileId, std::string_view reason) {
    const Entry* entry = CloudSaveFileCatalog::TryGetCloudSyncEntry(fileId);
    if (profileId < 0 || !entry || !entry->IsUploaded) return;
    if (Instance().m_isHis) CloudCopyRecord(fileId).Sign(engine::Files::Read(PathOf(*entry)).value_or(""));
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
    // Without knowing what the store has, a new career could replace the player's real one.
    if (const std::string error = m_cloudVersions ? "" : co_await FetchCloudVersions(); !error.empty())
        co_return engine::LogWarning("[CloudSave] 上传前 key_list 失败: {}", error);
    const Step step = NextStep();
    if (step == Step::Pull)
        engine::LogWarning("[CloudSave] 上传失败: the store has a copy which this device never got");
    if (step == Step::Push) co_await UploadAsync();
}

// All that has changed goes in one request: coins without what they have bought would be no career.
engine::Task<> CloudSaveService::UploadAsync() {
    std::vector<std::pair<std::string, std::string>> sent;
    std::vector<CloudStoreApi::Item> items;
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries()) {
        const std::optional<std::string> content = engine::Files::Read(PathOf(entry));
        if (!entry.IsUploaded || !content || IsInStore(entry)) continue;
        const CloudCopyRecord copy(entry.FileId);
        const std::string key = BuildFileKey(entry.FileId);
        copy.Take(std::max(copy.Version(), CloudVersion(key)), CloudCopyRecord::Since::Sent);
        items.push_back({key, CloudSaveCodec::EncodeGzipBase64(*content), copy.Version() + 1});
        sent.emplace_back(entry.FileId, *content);
    }
    if (items.empty()) co_return;
    engine::Settings::Save();
    const CloudStoreApi::OkResult result = co_await m_api.UpdateAsync(std::move(items));
    for (const auto& [fileId, content] : sent) {
        const CloudCopyRecord copy(fileId);
        const std::size_t kilobytes = content.size() / 1024;
        if (result.ok) {
            copy.Take(copy.Version() + 1, content);
            if (m_cloudVersions) (*m_cloudVersions)[BuildFileKey(fileId)] = copy.Version();
            engine::LogInfo("[CloudSave] 上传完成 fileId={} rawKB={}", fileId, kilobytes);
        } else {
            if (result.isRefused) copy.Note(CloudCopyRecord::Since::Nothing);
            engine::LogWarning("[CloudSave] 上传失败 fileId={} rawKB={}: {}", fileId, kilobytes, result.error);
        }
    }
    if (!result.ok) m_cloudVersions.reset();  // the next batch asks what has arrived
    const std::size_t success = result.ok ? sent.size() : 0;
    engine::LogInfo("[CloudSave] 上传批次结束 success={} fail={} total={}", success, sent.size() - success,
                    sent.size());
}

// --- what the store has

// The copy there is one whole, and so is the career here: all of one or all of the other.
CloudSaveService::Step CloudSaveService::NextStep() const {
    if (!m_isHis) return Step::Keep;
    bool isBehind = false, isMissing = false, hasPlayed = false;
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries()) {
        const int here = CloudCopyRecord(entry.FileId).Version(), there = CloudVersion(BuildFileKey(entry.FileId));
        isBehind = isBehind || here < there;
        isMissing = isMissing || (entry.IsUploaded && here == 0 && there > 0);
        hasPlayed = hasPlayed || (entry.FileId == FiguresId && here >= there && !IsInStore(entry));
    }
    // A game that he has left open elsewhere saves his energy now and then. What he plays here counts for more.
    return isMissing || (isBehind && !hasPlayed) ? Step::Pull : Step::Push;
}

bool CloudSaveService::IsInStore(const Entry& entry) const {
    const CloudCopyRecord copy(entry.FileId);
    const int version = CloudVersion(BuildFileKey(entry.FileId));
    const std::optional<std::string> content = engine::Files::Read(PathOf(entry));
    return copy.Version() == version && (!content || (version > 0 && copy.Holds(*content)));
}

engine::Task<std::string> CloudSaveService::FetchCloudVersions() {
    const CloudStoreApi::KeyListResult list = co_await m_api.KeyListAsync();
    if (list.ok) {
        m_cloudVersions = BuildCloudVersionMap(list.items);
        if (m_isHis) CorrectVersions();
    }
    co_return list.error;
}

void CloudSaveService::CorrectVersions() const {
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries()) {
        const CloudCopyRecord copy(entry.FileId);
        const int version = CloudVersion(BuildFileKey(entry.FileId));
        // One whose answer was lost came from here: it is no newer than the file, and must not replace it.
        if (copy.Is(CloudCopyRecord::Since::Sent)) copy.Take(copy.Version() + (version == copy.Version() + 1 ? 1 : 0));
        copy.Correct(version);
    }
}

// --- the pull at login

engine::Task<CloudSaveService::SyncResult> CloudSaveService::SyncAllPullOnLoginAsync() {
    const engine::disk::Patience patience;  // a career that can't be read for a moment isn't lost
    CloudCopyRecord::LoadAll();
    m_isHis = HasOwnCareer();
    if (!m_isHis && IsFromEarlierVersion()) {  // then the store knows which is his
        CloudCopyRecord::ForgetAll();
        SignCareer();
        m_isHis = true;
    }
    // What this device has lost is fetched, and what starts afresh is not sent.
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries())
        if (const CloudCopyRecord copy(entry.FileId);
            m_isHis && !copy.Is(CloudCopyRecord::Since::Removed) && !Readable(entry))
            copy.Take(0);
    if (const std::string error = co_await FetchCloudVersions(); !error.empty()) {
        engine::LogWarning("[CloudSave] 登录同步 key_list 失败: {}", error);
        co_return SyncResult::Failed;
    }
    if (m_cloudVersions->empty()) {
        engine::LogInfo("[CloudSave] 登录同步：云端无 key");
        m_isHis = true;  // also one that came from somebody else: there is no other
    } else if (NextStep() == Step::Keep) {
        engine::LogInfo("[CloudSave] the career here came from somebody else: here and there, all stays as it is");
        g_replaced = Replaced::Neither;
    } else if (NextStep() == Step::Pull && !co_await PullAsync()) {
        co_return SyncResult::Failed;
    }
    if (m_isHis) SignCareer();
    engine::Secrets::Delete(PassportSession::TokenPrefsKey);
    co_return m_cloudVersions->empty() ? SyncResult::NoCloudData : SyncResult::Success;
}

// Nothing is replaced before all has come.
engine::Task<bool> CloudSaveService::PullAsync() {
    std::vector<const Entry*> entries;
    std::vector<engine::Task<CloudStoreApi::ValueResult>> answers;
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries()) {
        const std::string key = BuildFileKey(entry.FileId);
        const int version = CloudVersion(key);
        const bool isOther = entry.IsUploaded ? !IsInStore(entry) || !engine::Files::Exists(PathOf(entry))
                                              : CloudCopyRecord(entry.FileId).Version() < version;
        if (version == 0 || (entry.UnderProfile && !isOther)) continue;
        entries.push_back(&entry);
        answers.push_back(m_api.GetValueAsync(key));
    }
    std::vector<std::string> values;
    for (engine::Task<CloudStoreApi::ValueResult>& answer : answers) {
        CloudStoreApi::ValueResult result = co_await answer;
        if (!result.ok) {
            engine::LogWarning("[CloudSave] 拉取失败 fileId={}: {}", entries[values.size()]->FileId, result.error);
            co_return false;
        }
        values.push_back(std::move(result.value));
    }
    const engine::Files::Together together;
    // Without a career there, he has given it up elsewhere. The one here stays, and goes there again when he plays on:
    // with its place in the list, which changes then.
    const bool isGivenUp = !entries.empty() && !entries[0]->UnderProfile && IsEmpty(values[0]);
    for (std::size_t i = 0; i < values.size(); ++i) {
        const Entry& entry = *entries[i];
        std::string taken;
        if (!isGivenUp)
            taken = TakeFile(entry, values[i]);
        else if (!entry.UnderProfile)
            taken = engine::Files::Read(PathOf(entry)).value_or("");
        CloudCopyRecord(entry.FileId).Take(CloudVersion(BuildFileKey(entry.FileId)), taken);
    }
    if (ProfileManager* profiles = ProfileManager::Instance()) profiles->ReloadProfilesFromDiskIfPresent();
    engine::LogInfo("[CloudSave] 登录关键档拉取完成 pulled={} (key_list={})", values.size(), m_cloudVersions->size());
    co_return true;
}

// Gives what the file holds now. What the game couldn't use replaces nothing; the file here, if there is one, takes its
// place in the store.
std::string CloudSaveService::TakeFile(const Entry& entry, const std::string& storeValue) {
    std::string bytes;
    try {
        bytes = CloudSaveCodec::DecodeGzipBase64ToBytes(storeValue);
        const engine::Json json = SaveFile::Decode(bytes);
        if (json.Count() == 0) throw engine::JsonError("it holds nothing");
        if (!entry.UnderProfile) CheckFitsSeason(json);
    } catch (const std::exception& error) {
        engine::LogWarning("[CloudSave] 解码失败 fileId={} err={}", entry.FileId, error.what());
        return "";
    }
    const engine::BackedFile file(PathOf(entry));
    if (entry.FileId == "Tutorial" && ShouldSkipTutorialCloudOverwrite(file.Path(), bytes)) return "";
    const auto local = engine::Files::Read(file.Path()), backup = engine::Files::Read(file.CopyPath());
    if (local && local != bytes) {
        KeepReplaced(file.Path(), *local);
        const bool isFurther = !CloudCopyRecord(entry.FileId).Holds(*local) || LevelIn(*local) > LevelIn(bytes);
        if (!IsSavedByItself(entry.FileId))
            g_replaced = std::max(g_replaced, isFurther ? Replaced::Further : Replaced::Older);
    }
    if (backup && backup != bytes && backup != local) KeepReplaced(file.CopyPath(), *backup);
    // What he had stays as the copy until the game saves anew: it comes back when a manager can't take this one.
    backup ? engine::Files::WriteAtomic(file.Path(), bytes) : file.Write(bytes);
    return bytes;
}

void CloudSaveService::NoteRemoved(std::string_view fileId) {
    if (Instance().m_isHis && CloudSaveFileCatalog::IsCloudSyncFile(fileId))
        CloudCopyRecord(fileId).Note(CloudCopyRecord::Since::Removed);
}

CloudSaveService::Replaced CloudSaveService::TakeReplaced() { return std::exchange(g_replaced, {}); }

// Who unpacks somebody else's career over his own still has his login, but the store must not get that one.
bool CloudSaveService::HasOwnCareer() {
    return std::ranges::all_of(CloudSaveFileCatalog::CloudSyncEntries(), [](const Entry& entry) {
        const std::optional<std::string> content = entry.IsUploaded ? Readable(entry) : std::nullopt;
        return !content || CloudCopyRecord(entry.FileId).IsOwn(*content);
    });
}

void CloudSaveService::SignCareer() {
    for (const Entry& entry : CloudSaveFileCatalog::CloudSyncEntries())
        if (const std::optional<std::string> content = entry.IsUploaded ? Readable(entry) : std::nullopt)
            CloudCopyRecord(entry.FileId).Sign(*content, CloudCopyRecord::Last::StaysHis);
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

}  // namespace kickvane
