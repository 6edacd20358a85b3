#include "game/pages/Training/TrainingAttempsGUI.h"

#include "engine/scene/SceneObject.h"

namespace kickvane {

ENGINE_COMPONENT(TrainingAttempsGUI);

void TrainingAttempsGUI::SetAttempts(int left) {
    for (int ball = 1; ball <= 3; ++ball) Child("Icon_BallOn_0" + std::to_string(ball))->SetActive(left >= ball);
}

}  // namespace kickvane
