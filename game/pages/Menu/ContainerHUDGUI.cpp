#include "game/pages/Menu/ContainerHUDGUI.h"

#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Guide/HelpMNG.h"
#include "game/pages/Messages/RatePopupMNG.h"
#include "game/pages/Profile/UserProfileGUI.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerHUDGUI);

void ContainerHUDGUI::OnCreated() {
    Find<engine::Button>("Container_Info_Settings/Button_Info")->Tapped.Add(this, &ContainerHUDGUI::ShowHelp);
}

void ContainerHUDGUI::OnEnabled() {
    if (engine::SceneObject* rate = RateButton()) {
        rate->Require<engine::Button>().Tapped.Clear();
        rate->Require<engine::Button>().Tapped.Add(this, &ContainerHUDGUI::OnRateGameButtonClicked);
    } else {
        engine::LogWarning(
            "[ContainerHUDGUI] 未找到 Button_RateGame，请确认路径: Container_Info_Settings/Button_RateGame");
    }
    RefreshRatePopupUi();
    UpdateHUDData();
    PlayerMNG& player = PlayerMNG::Required();
    player.OnPlayerDataUpdatedCallback.AddOnce(this, &ContainerHUDGUI::UpdateHUDData);
    player.OnLevelUpdatedCallback.AddOnce(this, &ContainerHUDGUI::CheckNotification);
}

void ContainerHUDGUI::OnDisabled() {
    PlayerMNG* player = PlayerMNG::Instance();
    if (!player) return;
    player->OnPlayerDataUpdatedCallback.Remove(this, &ContainerHUDGUI::UpdateHUDData);
    player->OnLevelUpdatedCallback.Remove(this, &ContainerHUDGUI::CheckNotification);
}

void ContainerHUDGUI::UpdateHUDData() {
    Find<engine::Label>("Container_User/Button_User/Label_Name")->SetText(PlayerMNG::Required().getName());
    CheckNotification();
}

void ContainerHUDGUI::CheckNotification() {
    if (UserProfileGUI::ShowNotificationIcon()) Child("Container_User/Notification")->SetActive(true);
}

void ContainerHUDGUI::HideNotification() { Child("Container_User/Notification")->SetActive(false); }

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
    if (!ChallengeFlagsLockerButtons::IsLockedInterface(GIVING_REWARDS)) HelpMNG::Required().ShowHelp();
}

}  // namespace kickvane
