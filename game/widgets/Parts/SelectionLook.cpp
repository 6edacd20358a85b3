#include "game/widgets/Parts/SelectionLook.h"

#include <array>

#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"

namespace kickvane {

using engine::SceneObject;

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
    constexpr std::array Reasons{"K_StartingPLayer", "K_PoorForm", "K_CoachNotSatisfied", "K_LowEnergy"};
    const PlayerMNG& player = PlayerMNG::Required();
    const int status = player.CheckStatusConvocado();
    ShowState(*banner.Child("Soccer_State_Arrow"), status);
    Colour(button, status);
    labels.Find<engine::Label>("Label_Form")->SetKey(Places.at(static_cast<std::size_t>(status)));
    labels.Find<engine::Label>("Label_State")->SetKey(Reasons.at(static_cast<std::size_t>(player.CaseSwitch())));
}

}  // namespace kickvane
