#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class CompetitionsGUI;

// A button of the competitions screen that opens a competition, a stage, or a competition of a past season.
class ButtonCompetition : public engine::Component {
public:
    enum class ButtonType { Competition, Stage, CompetitionHistory };

    // Only the history needs the year.
    void Init(CompetitionsGUI& reference, ButtonType type, int year, int id);
    void OnClick();

    void OnCreated() override;

private:
    engine::Ref<CompetitionsGUI> m_competitionsGUI;
    ButtonType m_buttonType = ButtonType::Competition;
    int m_ID = 0, m_year = 0;
};

}  // namespace kickvane
