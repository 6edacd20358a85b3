/*
 * Shows how a competition ended for the player's side: the place or stage it reached, and his
 * figures in it. Show keeps the competition's ID, fills the panel and connects its two buttons.
 * One hides the panel and hands control back to the helper that made it; the other opens the same
 * competition on the competitions screen, using the kept ID, so Show has to run first.
 */
#include "game/CompetitionScreens/ReviewCompetitionGUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "game/Career/ProgressionMNG.h"
#include "game/CompetitionScreens/CompetitionRows.h"
#include "game/CompetitionScreens/CompetitionsGUI.h"
#include "game/CompetitionScreens/EndCompeSeasonGUIHelper.h"
#include "game/CompetitionScreens/ReviewGrid.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/CompetitionWords.h"
#include "game/CompetitionSystem/FaseEliminatoria.h"
#include "game/CompetitionSystem/UtilsGUI.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/World/Contains.h"
#include "game/World/DataManager.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(ReviewCompetitionGUI);

// Where his side ended, and whether that is the title.
static std::pair<std::string, bool> FinalPlace(const CompeticionBase& competition, int side) {
    // A league is settled by its table, so the place is a number: first gives "1" and true, fourth
    // gives "4" and false.
    if (competition.IsLiga()) {
        const int position = competition.PosicionDe(side);
        return {std::to_string(position), position == 1};
    }
    const CompetitionWords words(competition);
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(&competition);
    // Outside a knockout final there is no champion or runner-up to name, so the stage itself is
    // the place.
    if (!knockout || !words.IsFinal()) return {words.Stage(), false};
    // The side that goes through from the final is its winner.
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
    // The result refers to this CompetitionWords without owning it, and the temporary lives just
    // until the call ends.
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
