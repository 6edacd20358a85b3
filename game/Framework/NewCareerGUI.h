#pragma once

#include "engine/scene/Scenes.h"

namespace engine {
class Button;
class CentreOnChild;
class Label;
class Layout;
class ScrollView;
}  // namespace engine

namespace kickvane {

class ButtonLeague;
class ButtonNation;

// The screen on which a new footballer chooses the club of his first contract: a continent, one of its nations, and one of
// the clubs that would take a beginner. Accepting creates the career.
class NewCareerGUI : public engine::Component {
public:
    void Show();
    void Hide();
    void BtNationClick(int nationId, engine::SceneObject* button);
    void OnButtonTeamClick(int clubId, engine::SceneObject* row);
    void NextContinentClick();
    void PrevContinentClick();
    void NewCareer_AcceptClick();
    void NewCareer_CancelClick();

    int Continent = 1;
    int Nation = 42;
    int Team = 42;

    void DescribeFields(engine::FieldList& fields) override;

private:
    void GrabReferences();
    void TakePlayersNation();
    void ShowContinent();
    void TurnContinent(int step);
    void FillNations(bool selectPresent);
    void PostFillNations();
    void FillClubs();
    void GridNationsOnCenter(engine::SceneObject* centred);
    void GridNationsOnFinished();
    void OnNationsDragged();
    void SetAcceptEnabled(bool enabled);
    engine::Task<> StartNewProfile();
    void CreateCareer();

    engine::TemplateName m_nationTemplate, m_clubTemplate, m_noTeamsTemplate, m_leagueTemplate;
    engine::Ref<engine::SceneObject> m_panel, m_container, m_careers;
    engine::Ref<engine::Layout> m_nations, m_clubs;
    engine::Ref<engine::CentreOnChild> m_nationsCentre;
    engine::Ref<engine::ScrollView> m_clubsScroll;
    engine::Ref<engine::Button> m_next, m_previous, m_accept, m_cancel, m_acceptCentred;
    engine::Ref<engine::Label> m_continentLabel;
    engine::Ref<engine::SceneObject> m_initNation;
    engine::Ref<ButtonNation> m_selectedNation;
    engine::Ref<ButtonLeague> m_selectedTeam;
    bool m_bound = false, m_isCreating = false;
};

}  // namespace kickvane
