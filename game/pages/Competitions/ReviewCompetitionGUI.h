#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// What the player did in a competition that has ended. After a season's last one, its awards follow.
class ReviewCompetitionGUI : public engine::Component {
public:
    void Show(int competitionID);
    void OnButtonContinue();
    void OnButtonCompetition();

private:
    engine::SceneObject* View() const;
    int m_competitionID = -1;
};

}  // namespace kickvane
