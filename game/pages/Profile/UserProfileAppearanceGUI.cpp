#include "game/pages/Profile/UserProfileAppearanceGUI.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/ui/Button.h"
#include "game/career/Shop/ComprableApperance.h"
#include "game/pages/Profile/AvatarStage.h"
#include "game/pages/Profile/HairColours.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"

namespace kickvane {

using engine::SceneObject;

// Shows the part of the footballer that a tab of the profile is about. It lists no items: those are bought in the
// shop's PersonalizationPanelGUI.
class AppearanceShopGUI : public engine::Component {
public:
    void SpawnButtons(AppearanceElement element) {
        using enum AppearanceElement;
        // From where each part is looked at.
        struct View {
            AppearanceElement element;
            float height, distance;
        };
        constexpr std::array Views{View{HairStyle, 7, 5},     View{FacialFeatures, 6.95F, 4.6F},
                                   View{Tattoo, 4.9F, 11.5F}, View{Number, 4, 15.4F},
                                   View{Shirt, 4, 15.4F},     View{Trousers, 2.7F, 10.5F},
                                   View{Shoes, 1.15F, 5.4F},  View{Accesories, 7.1F, 5.6F}};
        AvatarStage& stage = *Find<AvatarStage>("Container_Player3D");
        if (element == Tattoo) {
            Avatar3DMNG::Required().UpdateAvatarNoClothes(*stage.Avatar());
            Avatar3DMNG::Required().ChangePants(*stage.Avatar(), "CalzonCorto01");
        }
        stage.TurnTo(element == Number);
        const View& view = *std::ranges::find(Views, element, &View::element);
        stage.LookAt(view.height, view.distance);
    }
};

ENGINE_COMPONENT(AppearanceShopGUI);
ENGINE_COMPONENT(UserProfileAppearanceGUI);

namespace {

constexpr const char *Street = "Container_Tabs_Street", *Soccer = "Container_Tabs_Soccer";

void MarkTab(const SceneObject& selected) {
    for (const SceneObject* tab : selected.Parent()->Children()) tab->ShowEither("On", "Off", tab == &selected);
}

AppearanceElement ElementOf(const SceneObject& tab) {
    using enum AppearanceElement;
    const std::map<std::string, AppearanceElement> elements{
        {"Tab_Hair", HairStyle}, {"Tab_FacialFeatures", FacialFeatures},
        {"Tab_Tattoos", Tattoo}, {"Tab_Number", Number},
        {"Tab_Tshirt", Shirt},   {"Tab_Trousers", Trousers},
        {"Tab_Shoes", Shoes},    {"Tab_Accesories", Accesories}};
    return elements.at(tab.Name());
}

}  // namespace

AvatarStage& UserProfileAppearanceGUI::Stage() const { return *Find<AvatarStage>("Container_Player3D"); }

void UserProfileAppearanceGUI::OnCreated() {
    Find<engine::Button>("Toggle_SoccerStreet")->Tapped.Add(this, &UserProfileAppearanceGUI::Toggle);
    for (const SceneObject* tab : Child(Street)->Children())
        tab->Require<engine::Button>().Tapped.Add(this, [this, tab] { TabStreet(*tab); });
    for (const SceneObject* tab : Child(Soccer)->Children())
        tab->Require<engine::Button>().Tapped.Add(this, [this, tab] { TabSoccer(*tab); });
    Find<HairColours>("Panel_Color")->Picked.Add(this, &UserProfileAppearanceGUI::ColorSoccer);
}

void UserProfileAppearanceGUI::ShowOutfit(bool soccer) {
    m_wearsKit = soccer;
    const SceneObject& toggle = *Child("Toggle_SoccerStreet");
    toggle.ShowEither("OutfitSoccer_On", "OutfitStreet_On", soccer);
    ShowEither(Soccer, Street, soccer);
    soccer ? TabSoccer(*Child(Soccer)->ChildAt(0)) : TabStreet(*Child(Street)->ChildAt(0));
}

void UserProfileAppearanceGUI::TabSoccer(const SceneObject& tab) {
    MarkTab(tab);
    const AppearanceElement element = ElementOf(tab);
    m_isBeard = element == AppearanceElement::FacialFeatures;
    const bool hasColours = m_isBeard || element == AppearanceElement::HairStyle;
    Child("Panel_Color")->SetActive(hasColours);
    if (hasColours) Find<HairColours>("Panel_Color")->Show(m_isBeard);
    Stage().ResetAvatar(true);
    Require<AppearanceShopGUI>().SpawnButtons(element);
}

void UserProfileAppearanceGUI::TabStreet(const SceneObject& tab) {
    MarkTab(tab);
    Child("Panel_Color")->SetActive(false);
    Stage().ResetAvatar(false);
    Require<AppearanceShopGUI>().SpawnButtons(ElementOf(tab));
}

void UserProfileAppearanceGUI::ColorSoccer(const std::string& color) {
    Avatar3DMNG& avatars = Avatar3DMNG::Required();
    m_isBeard ? avatars.ChageUserFacialHairColor(*Stage().Avatar(), color)
              : avatars.ChageUserHairColor(*Stage().Avatar(), color);
}

}  // namespace kickvane
