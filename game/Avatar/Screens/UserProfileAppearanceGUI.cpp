/*
 * Runs the wardrobe tabs of the profile, with one row of tabs for street clothes and one for the
 * kit. ShowOutfit switches rows and selects the first tab of the new one. SelectTab then resets
 * the avatar on the AvatarStage, turns him and moves the camera to the part in question. The
 * fields m_wearsKit and m_isBeard carry the current choice over to later tab changes and colour
 * picks.
 */
#include "game/Avatar/Screens/UserProfileAppearanceGUI.h"

#include <algorithm>
#include <array>

#include "engine/ui/Button.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Avatar/Screens/AvatarStage.h"
#include "game/Avatar/Screens/HairColours.h"

namespace kickvane {

using engine::SceneObject;

namespace {

ENGINE_COMPONENT(UserProfileAppearanceGUI);

constexpr const char *Street = "Container_Tabs_Street", *Soccer = "Container_Tabs_Soccer";

// From where each part is looked at.
struct Part {
    const char* tab;
    float height, distance;
};
// The names must match those of the tab objects in the scene, since SelectTab looks up its row by
// name.
constexpr std::array Parts{Part{"Tab_Hair", 7.2F, 7},        Part{"Tab_FacialFeatures", 7, 6.2F},
                           Part{"Tab_Tattoos", 4.9F, 11.5F}, Part{"Tab_Number", 4.2F, 14.4F},
                           Part{"Tab_Tshirt", 4.2F, 14.4F},  Part{"Tab_Trousers", 2.7F, 10.5F},
                           Part{"Tab_Shoes", 1, 7.5F},       Part{"Tab_Accesories", 7.2F, 7.5F}};

}  // namespace

AvatarStage& UserProfileAppearanceGUI::Stage() const { return *Find<AvatarStage>("Container_Player3D"); }

void UserProfileAppearanceGUI::OnCreated() {
    Find<engine::Button>("Toggle_SoccerStreet")->Tapped.Add(this, &UserProfileAppearanceGUI::Toggle);
    for (const char* tabs : {Street, Soccer})
        for (const SceneObject* tab : Child(tabs)->Children())
            tab->Get<engine::Button>()->Tapped.Add(this, [this, tab] { SelectTab(*tab); });
    // One colour panel serves both hair and beard; m_isBeard, set by the last selected tab,
    // decides which of them a pick changes. A pick made before there is an avatar is dropped.
    Find<HairColours>("Panel_Color")->Picked.Add(this, [this](const std::string& color) {
        SceneObject* avatar = Stage().Avatar();
        if (!avatar) return;
        Avatar3DMNG& avatars = Avatar3DMNG::Required();
        m_isBeard ? avatars.ChangeFacialHairColor(*avatar, color) : avatars.ChangeHairColor(*avatar, color);
    });
}

void UserProfileAppearanceGUI::ShowOutfit(bool soccer) {
    // Has to be set before SelectTab below, which dresses the avatar by it.
    m_wearsKit = soccer;
    const SceneObject& toggle = *Child("Toggle_SoccerStreet");
    toggle.Child("OutfitSoccer_On")->SetActive(soccer);
    toggle.Child("OutfitStreet_On")->SetActive(!soccer);
    Child(Soccer)->SetActive(soccer);
    Child(Street)->SetActive(!soccer);
    SelectTab(*Child(soccer ? Soccer : Street)->ChildAt(0));
}

void UserProfileAppearanceGUI::SelectTab(const SceneObject& selected) {
    for (const SceneObject* tab : selected.Parent()->Children()) {
        // A tab's first child is its selected look and the second its unselected one, so their
        // order in the scene matters.
        tab->ChildAt(0)->SetActive(tab == &selected);
        tab->ChildAt(1)->SetActive(tab != &selected);
    }
    const std::string& name = selected.Name();
    m_isBeard = name == "Tab_FacialFeatures";
    const bool hasColours = m_isBeard || name == "Tab_Hair";
    Child("Panel_Color")->SetActive(hasColours);
    if (hasColours) Find<HairColours>("Panel_Color")->Show(m_isBeard);
    // Comes before the tattoo step, because on the first selection it is this call that puts an
    // avatar on the stage.
    Stage().ResetAvatar(m_wearsKit);
    // Tattoos are shown on an avatar without clothes but with shorts; for other tabs the pointer
    // is null and he stays dressed.
    if (SceneObject* avatar = name == "Tab_Tattoos" ? Stage().Avatar() : nullptr) {
        Avatar3DMNG::Required().UpdateAvatarNoClothes(*avatar);
        Avatar3DMNG::Required().ChangePants(*avatar, "CalzonCorto01");
    }
    Stage().TurnTo(name == "Tab_Number");
    const auto* part = std::ranges::find(Parts, name, &Part::tab);
    // A tab without a row leaves the camera where it is.
    if (part != Parts.end()) Stage().LookAt(part->height, part->distance);
}

}  // namespace kickvane
