#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/Persistence/CloudSaveFileCatalog.h"
#include "game/Persistence/CloudStoreApi.h"

namespace kickvane {

// Keeps the career's files in step with the account's store. Each file has a version there; this device remembers the
// one that it last saw, and what it held. At login newer files are fetched before the game reads them; later, files
// that differ are sent a few seconds after the last save, unless the store has a newer copy that this device never got.
// It always works on the career with the index 0. One that came from somebody else neither replaces what the account
// has in the store nor is replaced by it.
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
    bool IsPushing() const { return m_pushRunning; }

    // --- the pull at login. Ending the flow that waits for it ends it; nothing is written after that.
    enum class SyncResult { Success, Failed, NoCloudData };
    engine::Task<SyncResult> SyncAllPullOnLoginAsync();
    engine::Task<SyncResult> SyncOnLoginAsync();        // the list of careers and the tutorial
    engine::Task<SyncResult> SyncDeferredFilesAsync();  // all others

    // --- one file
    static std::string BuildFileKey(std::string_view fileId);
    using VersionMap = std::map<std::string, int, std::less<>>;
    static VersionMap BuildCloudVersionMap(const std::vector<CloudStoreApi::KeyVersionItem>& items);
    // The last one that this player's game here exchanged with the store; 0 when the settings name another.
    static int GetLocalVersion(const std::string& storeKey);

    // Whether the store's newer copy has replaced a career that was further on. Says so once.
    static bool TakeSetback();

    // The player has deleted it: it is not fetched as one that got lost.
    static void NoteRemoved(std::string_view fileId);

    // Whether this player's game left the career as it lies here. Who unpacks somebody else's over it still has his own
    // login, but the store must not get that one.
    static bool HasOwnCareer();
    // Takes what lies here for his own, and saves that.
    static void SignCareer();
    // Whether there is no career here yet. Then nothing counts that the folder tells of the store.
    static bool BeginsAfresh();

    // Forgets the schedule and what it knows of the store, as a new process does.
    static void Reset();

private:
    using Entry = CloudSaveFileCatalog::Entry;
    engine::Task<std::string> FetchCloudVersions();
    void TakeOver() const;
    void RecogniseOwnUploads() const;
    static void ForgetVersionsOfMissingFiles();
    int CloudVersion(const std::string& storeKey) const;
    enum class Step { Keep, Pull, Push };
    Step NextStep(const Entry& entry) const;
    bool BeginSending(const std::string& fileId) const;
    engine::Task<bool> UploadAsync(std::string fileId);
    bool HasDeletedCareer() const;
    engine::Task<bool> TryPullIfCloudNewerAsync(const Entry& entry);
    static bool TryPullFile(const Entry& entry, const std::string& storeValue);

    CloudStoreApi m_api;
    std::optional<VersionMap> m_cloudVersions;  // as last heard from the store
    bool m_pushRunning = false, m_deferredSyncRunning = false;
};

}  // namespace kickvane
