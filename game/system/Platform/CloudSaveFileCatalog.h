#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace kickvane {

// The files that the cloud save keeps, in the order in which they are fetched. All others stay on the device.
class CloudSaveFileCatalog {
public:
    struct Entry {
        std::string FileId, RelativePath;
        bool UnderProfile = true;      // in the career's folder
        bool IsLoginOnlyPull = false;  // fetched before the rest
    };
    static const std::vector<Entry>& CloudSyncEntries();
    static bool IsCloudSyncFile(std::string_view fileId) { return TryGetCloudSyncEntry(fileId) != nullptr; }
    static const Entry* TryGetCloudSyncEntry(std::string_view fileId);  // none for other files
    static std::string GetAbsolutePath(int profileId, const Entry& entry);
};

}  // namespace kickvane
