#include "game/pages/Platform/BackupRestoreMNG.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/storage/Zip.h"
#include "game/career/Competitions/DataManager.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/system/Saving/PersistentDataPathSystem.h"

namespace kickvane {

ENGINE_LASTING(BackupRestoreMNG);

void BackupRestoreMNG::CompressSaves() {
    const std::string& root = PersistentDataPathSystem::GetPersistentDataPath();
    m_zipFile = root + "/" + ZIP_FILENAME;
    DataManager::Required().SavePlayerPrefs();
    const bool isPacked = engine::ZipFolder(root, m_zipFile, [](const std::string& path) {
        // Only what belongs to the careers: no earlier archive, no fetched content, no key of the installation.
        return path != ZIP_FILENAME && !path.starts_with(std::string(TEMP_SAVE_FOLDER) + "/") &&
               !path.starts_with("packages/") && !path.starts_with("Services/") && !path.starts_with("secrets.");
    });
    if (!isPacked) throw std::runtime_error(m_zipFile + " can't be written");
}

void BackupRestoreMNG::CopyFromZip() {
    if (m_zipFile.empty()) {
        engine::LogError("there is no archive to unpack yet");
        return;
    }
    if (!engine::UnzipInto(m_zipFile, PersistentDataPathSystem::GetPersistentDataPath() + "/" + TEMP_SAVE_FOLDER))
        throw std::runtime_error(m_zipFile + " can't be unpacked");
}

void BackupRestoreMNG::RestorePlayerData() { LoadingScreen::ShowLS(1); }

}  // namespace kickvane
