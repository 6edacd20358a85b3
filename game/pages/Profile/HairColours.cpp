#include "game/pages/Profile/HairColours.h"

#include "engine/ui/Button.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"

namespace kickvane {

namespace {

ENGINE_COMPONENT(HairColours);

constexpr int Count = 8, OfWinterBeard = 7;

std::string PathOf(int number) { return "Table/Button_Color_0" + std::to_string(number); }

}  // namespace

void HairColours::OnCreated() {
    for (int number = 1; number <= Count; ++number) {
        const engine::SceneObject* button = Child(PathOf(number));
        button->Find<engine::Sprite>("Color")->SetColor(Avatar3DMNG::HairColour(Avatar3DMNG::ColourName(number)));
        button->Require<engine::Button>().Tapped.Add(this, [this, number] { Pick(number); });
    }
}

void HairColours::Show(bool beard) {
    m_isBeard = beard;
    const UserProfileData& look = PlayerMNG::Required().GetUserProfileData();
    Mark(Avatar3DMNG::ColourNumber(beard ? look.FacialHairColor : look.HairColor));
}

void HairColours::Mark(int number) {
    for (int i = 1; i <= Count; ++i) Child(PathOf(i) + "/Color_On")->SetActive(i == number);
}

void HairColours::Pick(int number) {
    if (m_isBeard && m_style.contains("Trevolan")) number = OfWinterBeard;
    Mark(number);
    Picked(Avatar3DMNG::ColourName(number));
}

}  // namespace kickvane
