#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/system/Platform/CloudSaveFileCatalog.h"
#include "game/system/Platform/CloudStoreApi.h"

namespace kickvane {

// Keeps the career in step with the account's store, where each file has a version. What has changed here is sent
// together, a few seconds after the last save. At login, before the game reads them, newer files come from there: all
// of a career or none of it. It always works on the career with the index 0.
class CloudSaveService {
public:
    static CloudSaveService& Instance();

    // --- uploads
    // The file was saved. Several requests within 5 seconds go together, after a suspension. Ignored for files that
    // stay on the device.
    static void SchedulePush(int profileId, std::string_view fileId, std::string_view reason);
    static void SuspendUploadsForSeconds(float seconds);
    // The player's data was loaded: from now on it is sent, beginning with what is still unsent.
    static void MarkLocalDataReadyForUpload();
    struct Push {
        int profileId = 0;
        std::vector<std::string> fileIds;
        std::string reason;
    };
    // Gives what is due, and clears it.
    static bool TryConsumeScheduledPush(Push& push);
    engine::Task<> PushFilesAsync(int profileId, std::vector<std::string> fileIds);
    bool IsBusy() const { return m_isBusy; }  // with an upload or a login

    // --- the pull at login. Ending the flow that waits for it ends it; nothing is written after that.
    enum class SyncResult { Success, Failed, NoCloudData };
    engine::Task<SyncResult> SyncAllPullOnLoginAsync();
    // Its two halves: the list of careers and the guide, then the rest. They only fetch.
    engine::Task<SyncResult> SyncOnLoginAsync();
    engine::Task<SyncResult> SyncDeferredFilesAsync();
    // The key of what he is to be told, once: that another career lies beside his now, or that he has played on
    // elsewhere meanwhile. None when there is nothing.
    static const char* TakeNews();

    // --- versions
    static std::string BuildFileKey(std::string_view fileId);
    using VersionMap = std::map<std::string, int, std::less<>>;
    static VersionMap BuildCloudVersionMap(const std::vector<CloudStoreApi::KeyVersionItem>& items);
    // What this device last sent or fetched; 0 for nothing.
    static int GetLocalVersion(const std::string& storeKey);

    // Forgets the schedule and what it knows of the store, as a new process does.
    static void Reset();

private:
    using Entry = CloudSaveFileCatalog::Entry;
    std::shared_ptr<void> TakeTurn();
    engine::Task<SyncResult> FetchAsync();
    engine::Task<bool> TryPullIfCloudNewerAsync(const Entry& entry);
    int CloudVersion(const Entry& entry) const;
    bool IsInStore(const Entry& entry) const;
    bool HasPlayedElsewhere() const;
    bool IsStoreAhead() const;
    void PutInPlace();

    CloudStoreApi m_api;
    VersionMap m_cachedCloudVersionMap;
    std::map<const Entry*, std::string> m_pulled;  // not yet in place
    bool m_isGivenUp = false;  // he ended his career elsewhere; the one here goes there when he plays on
    bool m_isBusy = false;
    bool m_isWarned = false;  // that he has played on elsewhere, so that nothing goes there from here
    const char* m_news = nullptr;
};

}  // namespace kickvane
