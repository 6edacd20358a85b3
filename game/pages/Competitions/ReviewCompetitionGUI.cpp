#include "game/pages/Competitions/ReviewCompetitionGUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Competitions/CompetitionsGUI.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Competitions/ReviewGrid.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(ReviewCompetitionGUI);

// Where his side ended, and whether that is the title.
static std::pair<std::string, bool> FinalPlace(const CompeticionBase& competition, int side) {
    if (competition.IsLiga()) {
        const int position = competition.PosicionDe(side);
        return {std::to_string(position), position == 1};
    }
    const CompetitionWords words(competition);
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(&competition);
    if (!knockout || !words.IsFinal()) return {words.Stage(), false};
    const bool isWon = Contains(knockout->EquiposClasificados(), side);
    return {Localized(isWon ? "K_Champion" : "K_RunnerUp"), isWon};
}

SceneObject* ReviewCompetitionGUI::View() const {
    return Require<EndCompeSeasonGUIHelper>().CreateEndCompeSeasonPanel()->Child("Container_ReviewCompetition");
}

void ReviewCompetitionGUI::Show(int competitionID) {
    m_competitionID = competitionID;
    const CompeticionBase& competition = DataManager::Required().GetCompeticion(competitionID);
    SceneObject& view = *View();
    view.Find<Button>("Button_Continue")->Tapped.Add(this, &ReviewCompetitionGUI::OnButtonContinue);
    view.Find<Button>("Button_Competitions_02")->Tapped.Add(this, &ReviewCompetitionGUI::OnButtonCompetition);

    const SceneObject& grid = *view.Child("Grid_Review");
    const int side = competition.GetPlayerTeam();
    const auto [place, isWon] = FinalPlace(competition, side);
    ReviewGrid::ShowResult(grid, {.competition = CompetitionWords(competition),
                                  .cup = UtilsGUI::CalculateCompetitionSprite(competition),
                                  .team = CompetitionRows::TeamName(side),
                                  .place = place,
                                  .isWon = isWon});
    ReviewGrid::ShowFigures(*grid.Child("Figures"), ReviewGrid::FiguresOf(competition));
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
