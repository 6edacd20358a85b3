#include "game/pages/Competitions/ButtonCompetition.h"

#include "engine/ui/Button.h"
#include "game/pages/Competitions/CompetitionsGUI.h"

namespace kickvane {

ENGINE_COMPONENT(ButtonCompetition);

void ButtonCompetition::OnCreated() { Require<engine::Button>().Tapped.Add(this, &ButtonCompetition::OnClick); }

void ButtonCompetition::Init(CompetitionsGUI& reference, ButtonType type, int year, int id) {
    m_competitionsGUI = &reference;
    m_buttonType = type;
    m_year = year;
    m_ID = id;
}

void ButtonCompetition::OnClick() {
    switch (m_buttonType) {
        case ButtonType::Competition:
            return m_competitionsGUI->OnButtonCompetition(m_ID);
        case ButtonType::Stage:
            return m_competitionsGUI->OnButtonStage(m_ID);
        case ButtonType::CompetitionHistory:
            return m_competitionsGUI->OnButtonCompetitionHistory(m_year, m_ID);
    }
}

}  // namespace kickvane
