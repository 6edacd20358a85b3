#include "game/pages/Training/TrainingSkillsPopupController.h"

#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Training/HabilidadesMNG.h"

namespace kickvane {

ENGINE_COMPONENT(TrainingSkillsPopupController);

std::vector<SharePointsPopup::Row> TrainingSkillsPopupController::Rows() const {
    auto& trained = HabilidadesMNG::Required();
    std::vector<Row> rows;
    for (const auto& [skill, name] : FourSkills) {
        const float value = trained.GetSkillWithoutItem(skill);
        rows.push_back({.container = engine::format("Container_Skill_{}", name),
                        .percent = engine::RoundToEven(value / HabilidadesMNG::MAX_SKILL * 100),
                        .isFull = value >= static_cast<float>(trained.GetMaxSkillsAtCurrentLevel()),
                        .raise = [this, &trained, skill] {
                            const Temporada* season = CurrentSeason();
                            trained.IncrementarHabilidad(skill, season->SemanasTotales(), m_currentDrink);
                            if (m_trainingLevels && static_cast<int>(m_currentSkillType) == static_cast<int>(skill))
                                m_trainingLevels->PopulateLevels(m_currentSkillType);
                        }});
    }
    return rows;
}

}  // namespace kickvane
