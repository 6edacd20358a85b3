#include "game/widgets/Parts/SelectionLook.h"

#include <array>

#include "engine/core/EnumTable.h"
#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"

namespace kickvane {

using engine::SceneObject;

struct Why {
    const char *key, *explanation;
};
static const Why& WhyNow() {
    static constexpr engine::EnumTable<PlayerMNG::Reason, Why> Reasons{
        {{"K_StartingPLayer", "K_TopForm_Popup"},
         {"K_PoorForm", "K_PoorForm_Popup"},
         {"K_CoachNotSatisfied", "K_CoachNotSatisfied_Popup"},
         {"K_LowEnergy", "K_LowEnergy_Popup"}}};
    return Reasons[PlayerMNG::Required().CaseSwitch()];
}

const char* SelectionLook::Explanation() { return WhyNow().explanation; }

// A name for each status, from 0.
using Names = std::array<const char*, 3>;

static SceneObject& ShowOneOf(const SceneObject& parent, const Names& names, int status) {
    const char* shown = names.at(static_cast<std::size_t>(status));
    for (const char* name : names) parent.Child(name)->SetActive(name == shown);
    return *parent.Child(shown);
}

void SelectionLook::Colour(const SceneObject& button, int status) {
    ShowOneOf(button, {"Base_Red", "Base_Orange", "Base_Green"}, status);
}

SceneObject& SelectionLook::ShowState(const SceneObject& parent, int status) {
    return ShowOneOf(parent, {"DownState", "MiddleState", "UpState"}, status);
}

void SelectionLook::Show(const SceneObject& banner, const SceneObject& labels, const SceneObject& button) {
    constexpr Names Places{"K_NotPicked", "K_Sub", "K_TopForm"};
    const int status = PlayerMNG::Required().CheckStatusConvocado();
    ShowState(*banner.Child("Soccer_State_Arrow"), status);
    Colour(button, status);
    labels.Find<engine::Label>("Label_Form")->SetKey(Places.at(static_cast<std::size_t>(status)));
    labels.Find<engine::Label>("Label_State")->SetKey(WhyNow().key);
}

}  // namespace kickvane
