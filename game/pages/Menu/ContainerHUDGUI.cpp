#include "game/pages/Menu/ContainerHUDGUI.h"

#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Guide/HelpMNG.h"
#include "game/pages/Messages/RatePopupMNG.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Profile/UserProfileGUI.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerHUDGUI);

void ContainerHUDGUI::OnCreated() {
    Find<engine::Button>("Container_Info_Settings/Button_Info")->Tapped.Add(this, &ContainerHUDGUI::ShowHelp);
    if (engine::SceneObject* rate = RateButton()) {
        rate->Require<engine::Button>().Tapped.Add(this, &ContainerHUDGUI::OnRateGameButtonClicked);
    } else {
        engine::LogWarning(
            "[ContainerHUDGUI] 未找到 Button_RateGame，请确认路径: Container_Info_Settings/Button_RateGame");
    }
}

void ContainerHUDGUI::OnEnabled() {
    CareerView::OnEnabled();
    RefreshRatePopupUi();  // it asks the store, and not after every save
}

void ContainerHUDGUI::Fill() {
    Find<engine::Label>("Container_User/Button_User/Label_Name")->SetText(PlayerMNG::Required().getName());
    Child("Container_User/Notification")->SetActive(UserProfileGUI::ShowNotificationIcon());
}

void ContainerHUDGUI::RefreshRatePopupUi() {
    auto* rating = RatePopupMNG::Instance();
    if (!rating) return;
    if (engine::SceneObject* button = RateButton())
        rating->SetRateGameButton(button);
    else
        rating->RefreshRateGameButton();
}

void ContainerHUDGUI::OnRateGameButtonClicked() {
    auto* rating = RatePopupMNG::Instance();
    if (!rating) return;
    if (RatePopupMNG::IsRateCompleted())
        RefreshRatePopupUi();
    else
        rating->ShowRatePopup();
}

void ContainerHUDGUI::ShowHelp() {
    using enum ChallengeFlagsLockerButtons::TYPE_LOCK;
    if (!ChallengeFlagsLockerButtons::IsLockedInterface(GIVING_REWARDS))
        HelpMNG::Required().ShowHelp(MainMenu::Required().CurrentLocation());
}

}  // namespace kickvane
