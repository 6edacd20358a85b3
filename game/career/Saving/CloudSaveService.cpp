#include "game/career/Saving/CloudSaveService.h"

#include <algorithm>
#include <memory>
#include <optional>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Platform/CloudSaveCodec.h"
#include "game/system/Saving/PlayerPrefKeys.h"
#include "game/system/Saving/SaveFile.h"

namespace kickvane {
namespace {

using Entry = CloudSaveFileCatalog::Entry;

constexpr int SingleSaveProfileId = 0;
constexpr std::string_view FileStoreKeyPrefix = "save_file_";
constexpr const char *LocalVersionPrefsKeyPrefix = "CloudSaveVersion_", *DigestPrefsKeyPrefix = "CloudSaveDigest_";
constexpr const char* AccountPrefsKey = "CloudSaveAccount";
constexpr double PushDelay = 5;

struct Schedule {
    std::vector<std::string> fileIds;  // saved since the last batch
    std::string reason;
    std::optional<double> dueAt;  // none: with the next save
    double suspendedUntil = 0;
    bool isDataReady = false;
};
Schedule g_schedule;

const std::vector<Entry>& Entries() { return CloudSaveFileCatalog::CloudSyncEntries(); }
std::string PathOf(const Entry& entry) { return CloudSaveFileCatalog::GetAbsolutePath(SingleSaveProfileId, entry); }
std::string KeyOf(const Entry& entry) { return CloudSaveService::BuildFileKey(entry.FileId); }
std::string ContentOf(const Entry& entry) { return engine::Files::Read(PathOf(entry)).value_or(""); }

// His level and money, which change whenever he plays.
const Entry& Figures() { return *CloudSaveFileCatalog::TryGetCloudSyncEntry("PlayerStats"); }

// Digests of what this device last sent or fetched. While an upload has no answer they are "new?old": the store holds
// the one or the other.
std::string DigestsOf(const Entry& entry) { return engine::Settings::GetText(DigestPrefsKeyPrefix + KeyOf(entry)); }
std::string SureDigestOf(const Entry& entry) {
    const std::string digests = DigestsOf(entry);
    return digests.substr(digests.find('?') + 1);
}
void SetExchanged(const Entry& entry, int version, const std::string& digests) {
    engine::Settings::SetInt(LocalVersionPrefsKeyPrefix + KeyOf(entry), version);
    engine::Settings::SetText(DigestPrefsKeyPrefix + KeyOf(entry), digests);
}

// Another account's store has versions of its own. Old careers don't know whose theirs are.
void ForgetOtherAccount() {
    const std::string account = engine::Settings::GetText(PlayerPrefKeys::USER_ID);
    if (engine::Settings::GetText(AccountPrefsKey, account) != account)
        for (const Entry& entry : Entries()) SetExchanged(entry, 0, "");
    engine::Settings::SetText(AccountPrefsKey, account);
}

bool HasPlayedHere() {
    const std::string figures = ContentOf(Figures());
    return !figures.empty() && engine::Sha256Hex(figures) != SureDigestOf(Figures());
}

// How far his figures say that he is.
std::pair<int, int> ProgressIn(const std::string& figures) {
    if (figures.empty()) return {};
    const engine::Json json = SaveFile::Decode(figures);
    return {json["Level"].Int(), json["CurrentEXP"].Int()};
}

// A tutorial that is done here must not begin again because of an older copy.
bool ShouldSkipTutorialCloudOverwrite(const std::string& local, const std::string& incoming) {
    constexpr std::string_view Done = "BoosterTutorialCompleted";
    if (engine::Settings::Has("BOOSTER_TUTORIAL_DONE_0")) return true;
    if (local.empty() || !SaveFile::Decode(local)[Done].Flag()) return false;
    const engine::Json stored = SaveFile::Decode(incoming);
    return !stored.Has(Done) || stored[Done].Flag();
}

void TryPullFile(const Entry& entry, const std::string& content) {
    if (entry.FileId == "Tutorial" && ShouldSkipTutorialCloudOverwrite(ContentOf(entry), content)) return;
    // What he had stays as the copy until the game saves anew: it comes back when a manager can't take this one.
    engine::Files::WriteAtomic(PathOf(entry), content);
}

// Empty for a list without one, or that can't be read.
std::string CareerIn(const std::string& list) {
    try {
        return SaveFile::Decode(list)[0]["PFID"].Text();
    } catch (const std::exception&) {
        return {};
    }
}

void KeepBeside(const std::string& path, const std::string& content) {
    std::string kept;
    for (int number = 1; kept.empty() || engine::Files::Exists(kept); ++number)
        kept = engine::format("{}.replaced-{}", path, number);
    engine::Files::WriteAtomic(kept, content);
}

bool IsAnotherCareer(const std::string& list) {
    const std::string here = CareerIn(ContentOf(Entries().front())), there = CareerIn(list);
    return !here.empty() && !there.empty() && here != there;
}

// Season, history and settings stay where he played: a career that he began elsewhere must not go on with them.
void PutSeasonAside() {
    PlayerPrefKeys::DeleteProfilePlayerPrefs(SingleSaveProfileId);
    const std::string figures = PathOf(Figures()), folder = figures.substr(0, figures.rfind('/'));
    for (const std::string& path : engine::Files::List(folder)) {
        const std::string name = path.substr(folder.size() + 1);
        if (!CareerFile::IsName(name) || Contains(Entries(), name, &Entry::RelativePath)) continue;
        KeepBeside(path, engine::Files::Read(path).value_or(""));
        engine::BackedFile(path).Remove();
    }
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
    Instance() = {};
}

// Uploads and logins go one after the other: each would clear what the other has fetched.
std::shared_ptr<void> CloudSaveService::TakeTurn() {
    m_isBusy = true;
    return {nullptr, [this](void*) { m_isBusy = false; }};  // however the flow ends
}

// --- uploads

void CloudSaveService::SchedulePush(int profileId, std::string_view fileId, std::string_view reason) {
    const Entry* entry = CloudSaveFileCatalog::TryGetCloudSyncEntry(fileId);
    if (profileId < 0 || !entry || !g_schedule.isDataReady) return;
    if (std::ranges::find(g_schedule.fileIds, fileId) == g_schedule.fileIds.end())
        g_schedule.fileIds.emplace_back(fileId);
    g_schedule.reason = reason;
    g_schedule.dueAt = engine::Clock::RealTime() + PushDelay;
}

void CloudSaveService::SuspendUploadsForSeconds(float seconds) {
    g_schedule.suspendedUntil =
        std::max(g_schedule.suspendedUntil, engine::Clock::RealTime() + std::max(0.0F, seconds));
}

// The game may have ended before the last changes were sent, and loading saves some, too.
void CloudSaveService::MarkLocalDataReadyForUpload() {
    g_schedule.isDataReady = true;
    for (const Entry& entry : Entries()) SchedulePush(SingleSaveProfileId, entry.FileId, "MarkLocalDataReadyForUpload");
}

bool CloudSaveService::TryConsumeScheduledPush(Push& push) {
    if (!g_schedule.dueAt || engine::Clock::RealTime() < std::max(*g_schedule.dueAt, g_schedule.suspendedUntil))
        return false;
    g_schedule.dueAt.reset();
    push = {SingleSaveProfileId, std::exchange(g_schedule.fileIds, {}), std::exchange(g_schedule.reason, {})};
    return true;
}

// All that has changed goes in one request: coins without what they have bought would be no career.
engine::Task<> CloudSaveService::PushFilesAsync(int, std::vector<std::string> fileIds) {
    if (m_isBusy) {
        for (const std::string& id : fileIds) SchedulePush(SingleSaveProfileId, id, "PushFilesAsync.requeue");
        co_return;
    }
    const std::shared_ptr<void> turn = TakeTurn();
    const SyncResult fetched = co_await FetchAsync();
    const bool isStoreAhead = IsStoreAhead();
    if (isStoreAhead && HasPlayedElsewhere() && !std::exchange(m_isWarned, true)) m_news = "K_OnlineCopyAhead";
    if (isStoreAhead || fetched == SyncResult::Failed)
        co_return engine::LogWarning("[CloudSave] 上传失败: the store may have a copy which this device never got");
    if (m_isGivenUp && !HasPlayedHere()) co_return;
    PutInPlace();
    struct Sent {
        const Entry& entry;
        int version;
        std::string digest;
        std::size_t kilobytes;
    };
    std::vector<Sent> sent;
    std::vector<CloudStoreApi::Item> items;
    for (const Entry& entry : Entries()) {
        const std::string content = ContentOf(entry);
        if (content.empty() || IsInStore(entry)) continue;
        const int last = GetLocalVersion(KeyOf(entry)), next = std::max(last, CloudVersion(entry)) + 1;
        sent.push_back({entry, next, engine::Sha256Hex(content), content.size() / 1024});
        items.push_back({KeyOf(entry), CloudSaveCodec::EncodeGzipBase64(content), next});
        SetExchanged(entry, last, sent.back().digest + "?" + SureDigestOf(entry));
    }
    if (items.empty()) co_return;
    engine::Settings::Save();
    const CloudStoreApi::OkResult result = co_await m_api.UpdateAsync(std::move(items));
    for (const auto& [entry, version, digest, kilobytes] : sent) {
        if (!result.ok) {
            engine::LogWarning("[CloudSave] 上传失败 fileId={} rawKB={}: {}", entry.FileId, kilobytes, result.error);
            continue;
        }
        SetExchanged(entry, version, digest);
        engine::LogInfo("[CloudSave] 上传完成 fileId={} rawKB={}", entry.FileId, kilobytes);
    }
    const std::size_t success = result.ok ? sent.size() : 0;
    engine::LogInfo("[CloudSave] 上传批次结束 success={} fail={} total={}", success, sent.size() - success,
                    sent.size());
}

// --- the pull at login

engine::Task<CloudSaveService::SyncResult> CloudSaveService::SyncAllPullOnLoginAsync() {
    co_await engine::Until([this] { return !m_isBusy; });  // each request of an upload has its time limit
    const std::shared_ptr<void> turn = TakeTurn();
    ForgetOtherAccount();
    // What was lost here comes from the store.
    for (const Entry& entry : Entries())
        if (SaveFile(PathOf(entry)).IsLost()) SetExchanged(entry, 0, engine::Sha256Hex(ContentOf(entry)));
    const SyncResult result = co_await FetchAsync();
    if (result != SyncResult::Failed) PutInPlace();
    co_return result;
}

engine::Task<CloudSaveService::SyncResult> CloudSaveService::FetchAsync() {
    const SyncResult result = co_await SyncOnLoginAsync();
    co_return result == SyncResult::Success ? co_await SyncDeferredFilesAsync() : result;
}

engine::Task<CloudSaveService::SyncResult> CloudSaveService::SyncOnLoginAsync() {
    m_isGivenUp = false;
    m_pulled.clear();
    const CloudStoreApi::KeyListResult list = co_await m_api.KeyListAsync();
    if (!list.ok) {
        engine::LogWarning("[CloudSave] 登录同步 key_list 失败: {}", list.error);
        co_return SyncResult::Failed;
    }
    m_cachedCloudVersionMap = BuildCloudVersionMap(list.items);
    if (m_cachedCloudVersionMap.empty()) {
        engine::LogInfo("[CloudSave] 登录同步：云端无 key");
        co_return SyncResult::NoCloudData;
    }
    for (const Entry& entry : Entries())
        if (entry.IsLoginOnlyPull && !co_await TryPullIfCloudNewerAsync(entry)) co_return SyncResult::Failed;
    engine::LogInfo("[CloudSave] 登录关键档拉取完成 pulled={} (key_list={})", m_pulled.size(),
                    m_cachedCloudVersionMap.size());
    const auto careers = m_pulled.find(&Entries().front());
    m_isGivenUp = careers != m_pulled.end() && SaveFile::Decode(careers->second).Count() == 0;
    if (!m_isGivenUp) co_return SyncResult::Success;
    m_pulled.clear();
    co_return SyncResult::NoCloudData;
}

engine::Task<CloudSaveService::SyncResult> CloudSaveService::SyncDeferredFilesAsync() {
    for (const Entry& entry : Entries())
        if (!entry.IsLoginOnlyPull && !co_await TryPullIfCloudNewerAsync(entry)) co_return SyncResult::Failed;
    engine::LogInfo("[CloudSave] 分帧拉取完成 pulled={}", m_pulled.size());
    co_return SyncResult::Success;
}

// A career is one whole: with newer figures comes all that differs here. False when it can't be had; what is damaged
// there is left out.
engine::Task<bool> CloudSaveService::TryPullIfCloudNewerAsync(const Entry& entry) {
    const auto isNewer = [this](const Entry& one) { return CloudVersion(one) > GetLocalVersion(KeyOf(one)); };
    const bool isOther = CloudVersion(entry) > 0 && !IsInStore(entry);
    if (!isNewer(entry) && !(isOther && isNewer(Figures()))) co_return true;
    const CloudStoreApi::ValueResult result = co_await m_api.GetValueAsync(KeyOf(entry));
    if (!result.ok) {
        engine::LogWarning("[CloudSave] 拉取失败 fileId={}: {}", entry.FileId, result.error);
        co_return false;
    }
    try {
        std::string content = CloudSaveCodec::DecodeGzipBase64ToBytes(result.value);
        SaveFile::Decode(content);
        m_pulled[&entry] = std::move(content);
    } catch (const std::exception& error) {
        engine::LogWarning("[CloudSave] 解码失败 fileId={} err={}", entry.FileId, error.what());
    }
    co_return true;
}

// --- which career goes on

// An upload whose answer was lost came from here.
static bool IsNews(const std::pair<const Entry* const, std::string>& pulled) {
    return !DigestsOf(*pulled.first).contains(engine::Sha256Hex(pulled.second));
}

bool CloudSaveService::HasPlayedElsewhere() const {
    const auto figures = m_pulled.find(&Figures());
    return figures != m_pulled.end() && IsNews(*figures);
}

// That in which he has played since; of two such the one that is further.
bool CloudSaveService::IsStoreAhead() const {
    if (std::ranges::none_of(m_pulled, IsNews)) return false;
    return !HasPlayedHere() ||
           (HasPlayedElsewhere() && ProgressIn(m_pulled.at(&Figures())) >= ProgressIn(ContentOf(Figures())));
}

void CloudSaveService::PutInPlace() {
    const engine::Files::Together together;
    if (std::exchange(m_isWarned, false)) m_news = nullptr;  // the warning has come too late, or been heeded
    const bool isStoreAhead = IsStoreAhead();
    const auto list = m_pulled.find(&Entries().front());
    const bool isAnother = isStoreAhead && list != m_pulled.end() && IsAnotherCareer(list->second);
    const bool keepsBoth = isAnother || (HasPlayedHere() && HasPlayedElsewhere());
    if (isAnother) PutSeasonAside();
    for (const auto& [entry, content] : std::exchange(m_pulled, {})) {
        const std::string local = ContentOf(*entry), other = isStoreAhead ? local : content;
        if (keepsBoth && local != content && !other.empty()) {
            KeepBeside(PathOf(*entry), other);
            m_news = "K_OnlineCopyTaken";
        }
        if (isStoreAhead || SaveFile(PathOf(*entry)).IsLost()) TryPullFile(*entry, content);
        SetExchanged(*entry, CloudVersion(*entry), engine::Sha256Hex(content));
    }
    if (ProfileManager* profiles = isStoreAhead ? ProfileManager::Instance() : nullptr)
        profiles->ReloadProfilesFromDiskIfPresent();
}

const char* CloudSaveService::TakeNews() { return std::exchange(Instance().m_news, nullptr); }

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

int CloudSaveService::GetLocalVersion(const std::string& storeKey) {
    return engine::Settings::GetInt(LocalVersionPrefsKeyPrefix + storeKey);
}

// 0 when the store hasn't listed it.
int CloudSaveService::CloudVersion(const Entry& entry) const {
    const auto listed = m_cachedCloudVersionMap.find(KeyOf(entry));
    return listed == m_cachedCloudVersionMap.end() ? 0 : listed->second;
}

bool CloudSaveService::IsInStore(const Entry& entry) const {
    return GetLocalVersion(KeyOf(entry)) == CloudVersion(entry) &&
           engine::Sha256Hex(ContentOf(entry)) == SureDigestOf(entry);
}

}  // namespace kickvane
