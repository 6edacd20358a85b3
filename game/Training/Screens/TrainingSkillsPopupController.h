#pragma once

#include "game/Shop/Screens/SharePointsPopup.h"

namespace kickvane {

// Shares out the points of a skill drink.
class TrainingSkillsPopupController : public SharePointsPopup {
public:
    void SetTrainingSkillAmount(int points) { m_points = points; }
    void SetCurrentDrink(const std::string& name) { m_currentDrink = name; }

protected:
    std::vector<Row> Rows() const override;

private:
    std::string m_currentDrink;
};

}  // namespace kickvane
