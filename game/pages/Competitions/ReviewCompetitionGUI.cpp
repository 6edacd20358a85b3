#include "game/pages/Competitions/ReviewCompetitionGUI.h"

#include "engine/ui/Button.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/pages/Competitions/CompetitionsGUI.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Competitions/ReviewGrid.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(ReviewCompetitionGUI);

SceneObject* ReviewCompetitionGUI::View() const {
    return Require<EndCompeSeasonGUIHelper>().CreateEndCompeSeasonPanel()->Child("Container_ReviewCompetition");
}

void ReviewCompetitionGUI::Show(int competitionID) {
    const int year = CompetitionManager::Required().TemporadaActual()->AñoActual();
    const CompetitionHistory* record = DataManager::Required().EndOf(competitionID, year);
    if (!record) return Require<EndCompeSeasonGUIHelper>().GoOn();  // lost with its file
    m_competitionID = competitionID;
    SceneObject& view = *View();
    view.Find<Button>("Button_Continue")->Tapped.Add(this, &ReviewCompetitionGUI::OnButtonContinue);
    view.Find<Button>("Button_Competitions_02")->Tapped.Add(this, &ReviewCompetitionGUI::OnButtonCompetition);
    ReviewGrid::ShowEnded(*view.Child("Grid_Review"), *record);
    view.SetActive(true);
}

void ReviewCompetitionGUI::OnButtonContinue() {
    View()->SetActive(false);
    Require<EndCompeSeasonGUIHelper>().GoOn();
}

void ReviewCompetitionGUI::OnButtonCompetition() {
    CompetitionsGUI& competitions = CompetitionsGUI::Required();
    competitions.EnableGUI();
    competitions.OnButtonStage(m_competitionID);
}

}  // namespace kickvane
