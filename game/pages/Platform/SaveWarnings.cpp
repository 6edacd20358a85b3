#include <utility>

#include "engine/core/Clock.h"
#include "engine/scene/Component.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Files.h"
#include "engine/ui/Localization.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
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

// Why what he plays now would not be there next time; none when it will.
const char* Trouble() {
    const std::error_code error = engine::Files::SaveError();
    if (error == std::errc::no_space_on_device || error.value() == EDQUOT) return "K_CantSave_DiskFull";
    if (error) return "K_CantSave_Folder";
    const bool isBehind = PlayerMNG::Instance() && CloudSaveService::Instance().IsBehind();  // the next login asks anew
    return isBehind ? "K_OnlineCopyAhead" : nullptr;
}

void WarnOf(const char* key) {
    OvPopUpMNG::Required().ShowPopUpWarningOk(engine::Localized(key), engine::Localized("K_Warning"),
                                              engine::Localized("K_Ok"),
                                              [](PopUpButtons) { OvPopUpMNG::Required().DismissPopUp(); });
}

}  // namespace

// Tells the player, every few minutes, that his progress can't be saved or falls behind another device's, and once that
// a part of it was lost. It waits until he is neither on the pitch nor behind another popup.
class SaveWarnings : public engine::Component {
public:
    void OnStart() override { Every(0, 0.25F, &SaveWarnings::Check); }

private:
    void Check() {
        const char* trouble = Trouble();
        if (std::exchange(m_trouble, trouble) != trouble) m_tellsOfTroubleAt = 0;
        if (trouble && engine::Clock::RealTime() >= m_tellsOfTroubleAt && MayInterrupt()) {
            constexpr double SecondsUntilNext = 5 * 60;  // a disk that came loose never takes a file again
            m_tellsOfTroubleAt = engine::Clock::RealTime() + SecondsUntilNext;
            return WarnOf(trouble);
        }
        std::vector<std::string>& losses = engine::BackedFile::Losses();
        const PlayerMNG* player = PlayerMNG::Instance();
        if (!player || !MayInterrupt()) return;
        if (CloudSaveService::TakeReplaced()) return WarnOf("K_OnlineCopyTaken");
        if (losses.empty()) return;
        losses.clear();
        if (!player->CorruptedData) WarnOf("K_DataLost");  // that one the menu tells him
    }

    const char* m_trouble = nullptr;
    double m_tellsOfTroubleAt = 0;  // in real time
};
ENGINE_LASTING(SaveWarnings);

}  // namespace kickvane
