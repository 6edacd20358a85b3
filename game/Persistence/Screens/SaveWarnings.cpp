/*
 * Shows at most one warning per check, in a fixed order: a save error first, then a career
 * replaced from the store, then lost data. What can't be shown yet stays pending for a later
 * check. A save error that was already told doesn't hold back the others.
 */
#include "game/Persistence/Screens/SaveWarnings.h"

#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/ui/Localization.h"
#include "game/Career/PlayerMNG.h"
#include "game/Framework/LocalizationEarlyLoader.h"
#include "game/Framework/OvGameManager.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Persistence/CloudSaveService.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(SaveWarnings);

// Without a game manager there is no match, training or loading to disturb, so the texts being
// loaded and no popup being open are enough.
bool MayInterrupt() {
    if (!LocalizationEarlyLoader::IsLoaded() || OvPopUpMNG::Required().IsActivePopUp()) return false;
    const OvGameManager* director = OvGameManager::Instance();  // none before the login
    return !director ||
           (!director->IsMatch() && !director->IsTraining() && !LoadingScreenHelper::Required().IsLoading());
}

void WarnOf(const char* key) {
    OvPopUpMNG::Required().ShowPopUpWarningOk(engine::Localized(key), engine::Localized("K_Warning"),
                                              engine::Localized("K_Ok"),
                                              [](PopUpButtons) { OvPopUpMNG::Required().DismissPopUp(); });
}

}  // namespace

void SaveWarnings::Check() {
    const std::error_code error = engine::Files::SaveError();
    // Once saving works again the flag is cleared, so a later failure is told anew.
    if (!error) m_hasToldOfDisk = false;
    if (error && !m_hasToldOfDisk && MayInterrupt()) {
        m_hasToldOfDisk = true;
        // A used-up quota counts as a full disk. It is compared by number because std::errc has no
        // name for it.
        const bool isFull = error == std::errc::no_space_on_device || error.value() == EDQUOT;
        return WarnOf(isFull ? "K_CantSave_DiskFull" : "K_CantSave_Folder");
    }
    std::vector<std::string>& losses = engine::BackedFile::Losses();
    const PlayerMNG* player = PlayerMNG::Instance();
    if (!player || !MayInterrupt()) return;
    // Asking uses the notice up. It must therefore come after MayInterrupt, or the notice would be
    // lost during a match without being shown.
    if (CloudSaveService::TakeSetback()) return WarnOf("K_OnlineCopyTaken");
    if (losses.empty()) return;
    // The list is a reference to the shared one, and clearing it keeps the next check from telling
    // the same loss again. It is cleared even when the warning is left to the menu.
    losses.clear();
    if (!player->CorruptedData) WarnOf("K_DataLost");  // that one the menu tells him
}

}  // namespace kickvane
