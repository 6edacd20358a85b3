#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/system/Platform/CloudSaveFileCatalog.h"
#include "game/system/Platform/CloudStoreApi.h"

namespace kickvane {

// Keeps the career in step with the account's store. It is one whole: what has changed here is sent together, a few
// seconds after the last save, and a newer copy replaces it at login, before the game reads it, once all of that has
// come. Each file has a version there, and this device remembers which one it last exchanged. Until it has got what is
// newer there, it sends nothing.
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
    // What a newer copy has replaced here. Says so once. Older is what the store had before, as whenever he has played
    // on another device; Further is what it never had, or a higher level. Neither: the career here is another one.
    enum class Replaced { Nothing, Older, Further, Neither };
    static Replaced TakeReplaced();

    // --- one file
    static std::string BuildFileKey(std::string_view fileId);
    using VersionMap = std::map<std::string, int, std::less<>>;
    static VersionMap BuildCloudVersionMap(const std::vector<CloudStoreApi::KeyVersionItem>& items);

    // The player has deleted it: it is not fetched as one that got lost.
    static void NoteRemoved(std::string_view fileId);

    // Forgets the schedule and what it knows of the store, as a new process does.
    static void Reset();

private:
    using Entry = CloudSaveFileCatalog::Entry;
    engine::Task<std::string> FetchCloudVersions();
    void CorrectVersions() const;
    int CloudVersion(const std::string& storeKey) const;
    enum class Step { Keep, Pull, Push };
    Step NextStep() const;
    bool IsInStore(const Entry& entry) const;
    engine::Task<> UploadAsync();
    engine::Task<bool> PullAsync();
    static std::string TakeFile(const Entry& entry, const std::string& storeValue);
    static bool HasOwnCareer();
    static void SignCareer();

    CloudStoreApi m_api;
    std::optional<VersionMap> m_cloudVersions;  // as last heard from the store
    bool m_pushRunning = false;
    bool m_isHis = false;  // this player's game left the career as the login found it
};

}  // namespace kickvane
