#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"

#include "engine/scene/Template.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/pages/Competitions/PlayerAwardsGUI.h"
#include "game/pages/Competitions/ReviewCompetitionGUI.h"
#include "game/pages/Navigation/MenuScene.h"

namespace kickvane {

ENGINE_COMPONENT(EndCompeSeasonGUIHelper);

engine::SceneObject* EndCompeSeasonGUIHelper::CreateEndCompeSeasonPanel() {
    if (!m_panel) m_panel = engine::Instantiate(m_template, &Object());
    return m_panel;
}

void EndCompeSeasonGUIHelper::DestroyEndCompeSeasonPanel() {
    if (m_panel) m_panel->Destroy();
}

void EndCompeSeasonGUIHelper::GoOn() {
    ProgressionMNG::SetNextEndPage(ProgressionMNG::EndPage::None);
    if (ShowNextPage()) return;
    DestroyEndCompeSeasonPanel();
    MenuScene::Required().ShowMainNavPanel(true);
}

bool EndCompeSeasonGUIHelper::ShowNextPage() {
    const ProgressionMNG& progression = ProgressionMNG::Required();
    const auto page = progression.NextEndPage();
    using enum ProgressionMNG::EndPage;
    if (page == None) return false;
    auto& menu = MenuScene::Required();
    menu.DeactivateMainNavPanel();
    if (page == Result)
        menu.ShowEndCompetitionGUI(progression.EndedCompetition(), progression.LastMatchCompetitionWon());
    if (page == Review) Require<ReviewCompetitionGUI>().Show(progression.EndedCompetition());
    if (page == Awards) Require<PlayerAwardsGUI>().Show();
    if (page == Transfers) menu.ShowTransferGUI(false);
    return true;
}

}  // namespace kickvane
