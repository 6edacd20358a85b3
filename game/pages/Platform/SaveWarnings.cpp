#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/scene/Component.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/ui/Localization.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/system/Content/LocalizationEarlyLoader.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

namespace {

bool MayInterrupt() {
    if (!LocalizationEarlyLoader::IsLoaded() || OvPopUpMNG::Required().IsActivePopUp()) return false;
    const SceneDirector* director = SceneDirector::Instance();  // none before the login
    return !director ||
           (!director->IsMatch() && !director->IsTraining() && !LoadingScreenHelper::Required().IsLoading());
}

void WarnOf(const char* key) {
    OvPopUpMNG::Required().ShowPopUpWarningOk(engine::Localized(key), engine::Localized("K_Warning"),
                                              engine::Localized("K_Ok"),
                                              [](PopUpButtons) { OvPopUpMNG::Required().DismissPopUp(); });
}

}  // namespace

// Tells the player, every few minutes, that his progress can't be saved, and once that a part of it was lost. It waits
// until he is neither on the pitch nor behind another popup.
class SaveWarnings : public engine::Component {
public:
    void OnStart() override { Every(0, 0.25F, &SaveWarnings::Check); }

private:
    void Check() {
        const std::error_code error = engine::Files::SaveError();
        if (!error) m_tellsOfDiskAt = 0;
        if (error && engine::Clock::RealTime() >= m_tellsOfDiskAt && MayInterrupt()) {
            constexpr double SecondsUntilNext = 5 * 60;  // a disk that came loose never takes a file again
            m_tellsOfDiskAt = engine::Clock::RealTime() + SecondsUntilNext;
            const bool isFull = error == std::errc::no_space_on_device || error.value() == EDQUOT;
            return WarnOf(isFull ? "K_CantSave_DiskFull" : "K_CantSave_Folder");
        }
        std::vector<std::string>& losses = engine::BackedFile::Losses();
        const PlayerMNG* player = PlayerMNG::Instance();
        if (!player || !MayInterrupt()) return;
        // On other pages he may be about to kick off.
        const bool isAtHome = MenuNews::IsHomePageFree() && !engine::Input::IsPressed();
        if (const char* news = isAtHome ? CloudSaveService::TakeNews() : nullptr) return WarnOf(news);
        if (losses.empty()) return;
        losses.clear();
        if (!player->CorruptedData) WarnOf("K_DataLost");  // that one the menu tells him
    }

    double m_tellsOfDiskAt = 0;  // in real time
};
ENGINE_LASTING(SaveWarnings);

}  // namespace kickvane
