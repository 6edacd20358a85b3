#include "game/pages/Navigation/MenuCover.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Touch.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

bool IsMenuCovered() {
    if (OvPopUpMNG::Required().IsActivePopUp()) return true;
    const engine::Vector2 middle{static_cast<float>(engine::Screen::Width()) / 2,
                                 static_cast<float>(engine::Screen::Height()) / 2};
    const engine::SceneObject* top = engine::Touch::ObjectAt(middle);
    return (top && !top->IsBelow(MainMenu::Required().Child("Panel_MainNav"))) ||
           RewardsMNG::Required().NextOwedBox() != RewardsMNG::OwedBox::None;  // which opens at any moment
}

bool IsMenuFree() {
    const auto* menu = MainMenu::Instance();
    return menu && menu->Child("Panel_MainNav")->IsActive() && !IsMenuCovered();
}

bool IsHomePageFree() {
    if (!IsMenuFree()) return false;
    // Events, achievements and drills lie within the menu.
    const MainMenu& menu = MainMenu::Required();
    if (ChallengeFlagsLockerButtons::IsLockedInterface() || menu.CurrentLocation != MainMenu::GUILocation::OTHER)
        return false;
    const auto page = menu.CurrentSelectedContainer();
    return page == MainNavContainer::None || page == MainNavContainer::HOME;
}

}  // namespace kickvane
