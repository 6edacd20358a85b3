#pragma once

#include "game/career/Training/MiniGameType.h"
#include "game/pages/Training/TrainingLevelsGUI.h"
#include "game/widgets/Parts/SharePointsPopup.h"

namespace kickvane {

// Shares out the points of a skill drink.
class TrainingSkillsPopupController : public SharePointsPopup {
public:
    void SetTrainingSkillAmount(int points) { m_points = points; }
    // A list of levels that follows the points of the skill it shows. Nobody gives it one yet.
    void SetTrainingLevels(TrainingLevelsGUI* list, MiniGameType kind) {
        m_trainingLevels = list;
        m_currentSkillType = kind;
    }
    void SetCurrentDrink(const std::string& name) { m_currentDrink = name; }

protected:
    std::vector<Row> Rows() const override;

private:
    std::string m_currentDrink;
    engine::Ref<TrainingLevelsGUI> m_trainingLevels;
    MiniGameType m_currentSkillType = MiniGameType::skillPotencia;
};

}  // namespace kickvane
