#include "game/CompetitionScreens/ReviewCompetitionGUI.h"

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/Career/ProgressionMNG.h"
#include "game/CompetitionScreens/CompetitionRows.h"
#include "game/CompetitionScreens/CompetitionsGUI.h"
#include "game/CompetitionScreens/EndCompeSeasonGUIHelper.h"
#include "game/CompetitionScreens/PlayerAwardsGUI.h"
#include "game/CompetitionScreens/ReviewFigures.h"
#include "game/CompetitionScreens/Wording.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Liga.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/World/DataManager.h"

namespace kickvane {

ENGINE_COMPONENT(ReviewCompetitionGUI);

using engine::Button;
using engine::Localized;

engine::SceneObject* ReviewCompetitionGUI::View() const {
    return Get<EndCompeSeasonGUIHelper>()->CreateEndCompeSeasonPanel()->Child("Container_ReviewCompetition");
}

void ReviewCompetitionGUI::Show(int competitionID) {
    m_competitionID = competitionID;
    const CompeticionBase& competition = DataManager::Required().GetCompeticion(competitionID);
    engine::SceneObject& view = *View();
    view.Find<Button>("Button_Continue")->Tapped.Add(this, &ReviewCompetitionGUI::OnButtonContinue);
    view.Find<Button>("Button_Competitions_02")->Tapped.Add(this, &ReviewCompetitionGUI::OnButtonCompetition);

    const auto* group =
        CompetitionManager::Required().TemporadaActual()->CompetitionGroups().Find(competition.NameID());
    const CompetitionStatistics none;
    const CompetitionStatistics& figures = group ? (*group)->Statistics() : none;
    const int side = CompetitionRows::PlayerSide(competition);
    const auto* league = dynamic_cast<const Liga*>(&competition);
    const std::string stage = Named(competition.PhaseInfo());
    const std::pair<const char*, std::string> rows[] = {
        {"Container_Row_Club/Label_Club_User", CompetitionRows::TeamName(side)},
        {"Container_Row_League/Label_League", Named(competition.NameID())},
        {"Container_Row_League/Label_League_User", (league ? stage + " " : "") + competition.TLA()},
        {"Container_Row_Position/Label_Position_User",
         league && league->Clasificacion() ? std::to_string(league->Clasificacion()->GetClasificationPosition(side))
                                           : stage},
    };
    for (const auto& [label, text] : rows) view.Find<engine::Label>(std::string("Grid_Review/") + label)->SetText(text);
    ShowReviewFigures(view, figures.StartingMatches + figures.SubstituteMatches, figures);
    view.SetActive(true);
}

void ReviewCompetitionGUI::OnButtonContinue() {
    View()->SetActive(false);
    if (ProgressionMNG::Required().IsEndSeason()) return Get<PlayerAwardsGUI>()->Show();
    Get<EndCompeSeasonGUIHelper>()->DestroyEndCompeSeasonPanel();
    Menu_Production_LS::Required().ShowMainNavPanel(true);
}

void ReviewCompetitionGUI::OnButtonCompetition() {
    auto* competitions = CompetitionsGUI::Instance();
    if (!competitions) return;
    competitions->EnableGUI();
    competitions->OnButtonStage(m_competitionID);
}

}  // namespace kickvane
