#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class TrainingLevelsGUI;

// The button of one level: out of reach, to be played, or done.
class TrainingButtonData : public engine::Component {
public:
    static constexpr int Unreachable = -1;
    engine::Ref<TrainingLevelsGUI> levelsGUI;
    int LEVEL = 0;  // from 0

    void SetButtonLevel(int stars);
    void SetDone();
    void OnLabelClicked();

private:
    int m_levelStars = Unreachable;
};

}  // namespace kickvane
