#include "game/pages/Training/TrainingButtonData.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"
#include "game/pages/Training/TrainingLevelsGUI.h"

namespace kickvane {

ENGINE_COMPONENT(TrainingButtonData);

void TrainingButtonData::SetButtonLevel(int stars) {
    m_levelStars = stars;
    const bool isOpen = stars != Unreachable;
    Child("Base_Off")->SetActive(!isOpen);
    Child("Base_Done")->SetActive(false);
    engine::SceneObject& on = *Child("Base_On");
    on.SetActive(isOpen);
    on.Child("New")->SetActive(stars == 0);
    for (int star = 1; star <= 3; ++star) on.Child("Star_0" + std::to_string(star))->SetActive(stars >= star);
    for (const char* look : {"Base_On/Label_Level_Num", "Base_Done/Label_Level_Num"})
        Find<engine::Label>(look)->SetNumber(LEVEL + 1);
    Require<engine::TapArea>().SetEnabled(isOpen);
    Require<engine::Button>().Tapped.AddOnce(this, &TrainingButtonData::OnLabelClicked);
}

void TrainingButtonData::SetDone() {
    Child("Base_On")->SetActive(false);
    Child("Base_Done")->SetActive(true);
    Require<engine::TapArea>().SetEnabled(false);
}

void TrainingButtonData::OnLabelClicked() { levelsGUI->OnButtonTraining(LEVEL, m_levelStars); }

}  // namespace kickvane
