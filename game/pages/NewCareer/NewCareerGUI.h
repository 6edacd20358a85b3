#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"

namespace engine {
class CentreOnChild;
class ScrollView;
}  // namespace engine

namespace kickvane {

class ButtonLeague;
class NationPicker;

// The screen on which a new footballer chooses the club of his first contract: a continent, one of its nations, and one
// of the clubs that would take a beginner. Accepting creates the career.
class NewCareerGUI : public engine::Component {
public:
    void Show();
    void Hide();
    void OnButtonTeamClick(int clubId, engine::SceneObject* row);
    void NewCareer_AcceptClick();
    void NewCareer_CancelClick();
    // No button is bound to these yet.
    void NewCareerClick();
    void NotFirstPlay();
    static void StartSocialServices();

    int Team = 42;

    void DescribeFields(engine::FieldList& fields) override;

private:
    void GrabReferences();
    void ShowNations();
    void FillClubs();
    void SetAcceptEnabled(bool enabled);
    engine::Task<> StartNewProfile();

    engine::TemplateName m_clubTemplate, m_noTeamsTemplate, m_leagueTemplate;
    engine::Ref<engine::SceneObject> m_panel, m_container, m_careers;
    engine::Ref<NationPicker> m_nations;
    engine::Ref<engine::Layout> m_clubs;
    engine::Ref<engine::ScrollView> m_clubsScroll;
    engine::Ref<engine::Button> m_accept, m_cancel, m_acceptCentred;
    engine::Ref<ButtonLeague> m_selectedTeam;
    bool m_bound = false, m_isCreating = false;
};

}  // namespace kickvane
