#include "game/pages/Navigation/MenuCover.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Touch.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/pages/Menu/ContainerHomeGUI.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

bool IsMenuCovered() {
    if (OvPopUpMNG::Required().IsActivePopUp()) return true;
    const engine::Vector2 middle{static_cast<float>(engine::Screen::Width()) / 2,
                                 static_cast<float>(engine::Screen::Height()) / 2};
    const engine::SceneObject* top = engine::Touch::ObjectAt(middle);
    return (top && !top->IsBelow(MainNavigationGUI::Required().Child("Panel_MainNav"))) ||
           RewardsMNG::Required().NextOwedBox() != RewardsMNG::OwedBox::None;  // which opens at any moment
}

bool IsMenuFree() {
    const auto* menu = MainNavigationGUI::Instance();
    return menu && menu->Child("Panel_MainNav")->IsActive() && !IsMenuCovered();
}

bool IsHomePageFree() {
    if (!IsMenuFree()) return false;
    // Events, achievements and drills lie within the menu.
    const MainNavigationGUI& menu = MainNavigationGUI::Required();
    if (ChallengeFlagsLockerButtons::IsLockedInterface() ||
        menu.GetContainerHomeGUI()->CurrentLocation != ContainerHomeGUI::GUILocation::OTHER)
        return false;
    const auto page = menu.CurrentSelectedContainer();
    return page == MainNavContainer::None || page == MainNavContainer::HOME;
}

}  // namespace kickvane
