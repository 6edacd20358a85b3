/*
 * Packs the saves into one archive inside the data folder, and unpacks that archive into a
 * subfolder beside them. CompressSaves has to run first, since it sets the path that CopyFromZip
 * reads. RestorePlayerData shows the loading screen and leaves it to a delayed call to hide it
 * again.
 */
#include "game/Persistence/BackupRestoreMNG.h"

#include "engine/core/Log.h"
#include "engine/storage/Zip.h"
#include "game/Framework/LoadingScreen.h"
#include "game/Persistence/PersistentDataPathSystem.h"
#include "game/World/DataManager.h"

namespace kickvane {

ENGINE_COMPONENT(BackupRestoreMNG);

void BackupRestoreMNG::CompressSaves() {
    const std::string& root = PersistentDataPathSystem::GetPersistentDataPath();
    m_zipFile = root + "/" + ZIP_FILENAME;
    if (DataManager* data = DataManager::Instance()) data->SavePlayerPrefs();
    engine::ZipFolder(root, m_zipFile, [](const std::string& path) {
        // Only what belongs to the careers: no earlier archive, no fetched content, no key of this machine.
        return path != ZIP_FILENAME && !path.starts_with(std::string(TEMP_SAVE_FOLDER) + "/") &&
               !path.starts_with("packages/") && !path.starts_with("Services/") && !path.starts_with("secrets.");
    });
}

void BackupRestoreMNG::CopyFromZip() {
    if (m_zipFile.empty()) {
        engine::LogError("there is no archive to unpack yet");
        return;
    }
    // Unpacks beside the live saves, not over them. CompressSaves skips this folder, so the
    // unpacked files don't get into the next archive.
    engine::UnzipInto(m_zipFile, PersistentDataPathSystem::GetPersistentDataPath() + "/" + TEMP_SAVE_FOLDER);
}

void BackupRestoreMNG::RestorePlayerData() {
    LoadingScreen::ShowLS();
    After(1, &BackupRestoreMNG::LoadFromBackend);
}
void BackupRestoreMNG::LoadFromBackend() { LoadingScreen::HideLS(); }

}  // namespace kickvane
