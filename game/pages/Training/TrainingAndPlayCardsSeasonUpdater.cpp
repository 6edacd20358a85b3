#include <vector>

#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

// A row of marks for what is left until the next match: drills on an object named "Container_Training_Season", card
// plays on "Container_PlayCards_Season". Its marks are named "Play_01" and "Play_01_Off" and so on.
class TrainingAndPlayCardsSeasonUpdater : public CareerView {
public:
    void Fill() override {
        int total = m_totalAttemptsShow, left = m_totalAttemptsShow;
        const HabilidadesMNG& skills = HabilidadesMNG::Required();

        if (Name() == "Container_Training_Season") {
            total = skills.getTrainingCurrentTotal();
            left = skills.getEntrenamientosMax();
        } else if (Name() == "Container_PlayCards_Season") {
            left = RelacionesMNG::Required().EntrenamientosMax();
        }
        for (int i = 0; i < m_totalAttemptsShow; ++i) {
            const auto place = static_cast<std::size_t>(i);
            m_attemptsPlayOff[place]->SetActive(i < total);
            m_attemptsPlayOn[place]->SetActive(i < left);
        }
    }
    void DescribeFields(engine::FieldList& fields) override { fields("marks", m_totalAttemptsShow); }
    void OnStart() override {
        for (int i = 1; i <= m_totalAttemptsShow; ++i) {
            const std::string name = "Play_0" + std::to_string(i);
            m_attemptsPlayOn.emplace_back(Child(name));
            m_attemptsPlayOff.emplace_back(Child(name + "_Off"));
        }
    }

private:
    int m_totalAttemptsShow = 3;
    std::vector<engine::Ref<engine::SceneObject>> m_attemptsPlayOn, m_attemptsPlayOff;
};
ENGINE_COMPONENT(TrainingAndPlayCardsSeasonUpdater);

}  // namespace kickvane
