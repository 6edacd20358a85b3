#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// A row of marks for what is left until the next match: drills on an object named "Container_Training_Season", card
// plays on "Container_PlayCards_Season". Its marks are named "Play_01" and "Play_01_Off" and so on.
class TrainingAndPlayCardsSeasonUpdater : public engine::Component {
public:
    void UpdateValuesReferences();
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    int m_totalAttemptsShow = 3;
    std::vector<engine::Ref<engine::SceneObject>> m_attemptsPlayOn, m_attemptsPlayOff;
};

}  // namespace kickvane
