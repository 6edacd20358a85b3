#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// Packs all careers with the settings into one archive beside them, and unpacks it into a folder of its own.
class BackupRestoreMNG : public engine::Component, public engine::Single<BackupRestoreMNG> {
public:
    void CompressSaves();
    void CopyFromZip();  // after CompressSaves only
    // There is no remote backup to fetch: shows the overlay for a second.
    void RestorePlayerData();

    static constexpr const char* ZIP_FILENAME = "GameBackup.zip";
    static constexpr const char* TEMP_SAVE_FOLDER = "tempfolder";

private:
    std::string m_zipFile;
};

}  // namespace kickvane
