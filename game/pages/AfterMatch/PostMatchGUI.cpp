#include "game/pages/AfterMatch/PostMatchGUI.h"

#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/pages/AfterMatch/PostMatchEarningsPage.h"
#include "game/pages/AfterMatch/PostMatchLevelPage.h"
#include "game/pages/Competitions/CompetitionsDataGUI.h"
#include "game/pages/Competitions/CompetitionsGUI.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Competitions/PreMatchClasificationGUI.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Newspaper/NewsPaperGUI.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(PostMatchGUI);

void PostMatchGUI::OnCreated() {
    SceneObject& panel = *Child("Panel_PostMatch");
    m_header = Get<HeaderMatchGUI>();
    m_containerClasification = panel.Child("Container_Post_Clasification");
    m_level = panel.Find<PostMatchLevelPage>("Container_Post_Level");
    m_earnings = panel.Find<PostMatchEarningsPage>("Container_Post_Earnings");
    m_level->Completed.Add(this, &PostMatchGUI::Complete);
    m_earnings->Completed.Add(this, &PostMatchGUI::Complete);
    m_containerClasification->Find<Button>("Button_Continue")->Tapped.Add(this, &PostMatchGUI::ShowLevel);
    m_containerClasification->Find<Button>("Button_Calendar")->Tapped.Add(this, &PostMatchGUI::ShowCalendar);
    m_level->Find<Button>("Button_Continue")->Tapped.Add(this, &PostMatchGUI::ShowEarnings);
    m_earnings->Find<Button>("Button_Continue")->Tapped.Add(this, &PostMatchGUI::ShowNewspaper);
}

void PostMatchGUI::OnFrame() {
    if (Input::PressBegan()) m_pressedAt = Clock::FrameNumber();
}

void PostMatchGUI::Begin() { m_completeSince.reset(); }
void PostMatchGUI::Complete() {
    if (!m_completeSince) m_completeSince = Clock::FrameNumber();
}

bool PostMatchGUI::MayLeave() {
    const auto pressedAt = std::exchange(m_pressedAt, std::nullopt);
    return m_completeSince && (!pressedAt || *m_completeSince < *pressedAt);
}

// --- the table

void PostMatchGUI::ShowClasification(bool played) {
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::MainMenu);
    m_matchPlayed = played;
    std::shared_ptr<CompeticionBase> competition = PartidoMNG::Required().getCurrentCompetition();
    const TutorialManager& tutorial = TutorialManager::Required();
    if (!competition && tutorial.PlayingTutorial()) competition = tutorial.TutorialCompetition;
    if (!competition) competition = NextCompetition();
    Routine(FlowOnNextMatch(played, competition));
}

Task<> PostMatchGUI::FlowOnNextMatch(bool played, std::shared_ptr<CompeticionBase> competition) {
    if (!played) {
        LoadingScreen::ShowSavingLS();
        co_await NextFrame();
        CompetitionManager& competitions = CompetitionManager::Required();
        co_await competitions.SimularSiguienteJornada();
        competitions.InitCurrentTemporadaGUI();
        PreMatchClasificationGUI::Required().PanelPreMatch()->SetActive(false);
        LoadingScreen::HideLS();
    }
    Child("Panel_PostMatch")->SetActive(true);
    m_header->SetShown(true);
    m_header->GetDataHeader();
    m_containerClasification->SetActive(true);
    if (competition) FillCompetitionData(*competition);
}

void PostMatchGUI::FillCompetitionData(const CompeticionBase& competition) {
    m_containerClasification->Find<CompetitionsDataGUI>("Data_Competitions")
        ->Show(competition, CompetitionsDataGUI::WholePage, true);
}

void PostMatchGUI::ShowCalendar() { CompetitionsGUI::Required().OnButtonCalendar(); }

// --- from page to page

void PostMatchGUI::ShowLevel() {
    m_containerClasification->SetActive(false);
    if (!m_matchPlayed) return Leave();
    Begin();
    m_level->Begin();
}

void PostMatchGUI::ShowEarnings() {
    if (MayLeave()) {
        m_level->Leave();
        Begin();
        m_earnings->Begin();
    } else if (!WantToContinue() && m_level->ShowPerformanceValuesWithNoWait()) {
        Complete();
    }
}

void PostMatchGUI::ShowNewspaper() {
    if (MayLeave()) {
        m_earnings->Leave();
        m_header->SetShown(false);
        Require<NewsPaperGUI>().ShowNewspaper();
    } else if (!WantToContinue()) {
        m_earnings->ShowEarningValuesWithNoWait();
        m_earnings->SetEnergyValuesWithNoWait();
    }
}

void PostMatchGUI::Leave() {
    m_header->SetShown(false);
    Child("Panel_PostMatch")->SetActive(false);
    if (!EndCompeSeasonGUIHelper::Required().ShowNextPage()) MenuScene::Required().ShowMainNavPanel(true);
}

}  // namespace kickvane
