#include "engine/core/Clock.h"
#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/scene/Component.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Touch.h"
#include "game/pages/Menu/Menu_Production_LS.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/NewCareer/LoadCareerGUI.h"
#include "game/system/Services/Services.h"
#include "game/system/Services/UISystem.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

// It taps what leads back on any page of the menu's scene. Where nothing does, the main menu asks whether he leaves the
// game, and talks or bets that run against the clock stand still meanwhile.
class BackKey : public engine::Component {
public:
    void OnDestroyed() override { engine::Clock::Hold(false); }
    void OnFrame() override {
        engine::Clock::Hold(m_question && m_question->IsActive());  // another question may have come before it
        if (!engine::Input::BackPressed() || engine::Clock::IsHeld()) return;
        // It counts where a tap would.
        if (engine::Input::IsPressed() || LockScreen::Locked() || LoadingScreenHelper::Required().IsCovering()) return;
        if (Services::UI && Services::UI->TakeBack()) return;
        if (engine::Touch::GoBack() || OvPopUpMNG::Required().WaitsForAnswer()) return;
        const auto* menu = MainNavigationGUI::Instance();  // none until he has seen it, as after a match
        if (menu && menu->Object().IsActive()) AskToQuit();
    }

private:
    void AskToQuit() {
        if (auto* careers = Menu_Production_LS::Required().Object().GetInChildren<LoadCareerGUI>(true))
            careers->LockButtons(0.5F);
        auto* question = OvPopUpMNG::Required().ShowPopUpOkAndCancelOnUpperLayer(
            engine::Localized("K_Quit_Game"), "", engine::Localized("K_Ok"), engine::Localized("K_Cancel"),
            [](PopUpButtons answer) {
                OvPopUpMNG::Required().DismissPopUp();
                if (answer == PopUpButtons::BT_OK) engine::Host::Quit();
            });
        if (!question) return;
        question->PreferCancel();
        m_question = &question->Object();
    }

    engine::Ref<engine::SceneObject> m_question;
};
ENGINE_COMPONENT(BackKey);

}  // namespace kickvane
