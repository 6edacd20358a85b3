/*
 * Turns and frames the avatar on the AvatarStage for the chosen kind of item. The stage must
 * already hold an avatar when tattoos are chosen, since it is undressed in place.
 */
#include "game/Avatar/Screens/AppearanceShopGUI.h"

#include <algorithm>
#include <array>
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Avatar/Screens/AvatarStage.h"

namespace kickvane {

ENGINE_COMPONENT(AppearanceShopGUI);

void AppearanceShopGUI::SpawnButtons(AppearanceElement element) {
    using enum AppearanceElement;
    // From where each part is looked at.
    struct View {
        AppearanceElement element;
        float height, distance;
    };
    // Each element passed to SpawnButtons needs a row here, because the result of the search is
    // used directly. Small parts are seen from close by, such as shoes from 5.4 at height 1.15,
    // and whole shirts from 15.4.
    constexpr std::array Views{View{HairStyle, 7, 5},     View{FacialFeatures, 6.95F, 4.6F},
                               View{Tattoo, 4.9F, 11.5F}, View{Number, 4, 15.4F},
                               View{Shirt, 4, 15.4F},     View{Trousers, 2.7F, 10.5F},
                               View{Shoes, 1.15F, 5.4F},  View{Accesories, 7.1F, 5.6F}};
    AvatarStage& stage = *Find<AvatarStage>("Container_Player3D");
    if (element == Tattoo) {
        Avatar3DMNG::Required().UpdateAvatarNoClothes(*stage.Avatar());
        Avatar3DMNG::Required().ChangePants(*stage.Avatar(), "CalzonCorto01");
    }
    // The number is on the back, so it is the one element that turns the avatar round.
    stage.TurnTo(element == Number);
    const View& view = *std::ranges::find(Views, element, &View::element);
    stage.LookAt(view.height, view.distance);
}

}  // namespace kickvane
