#include "game/pages/Competitions/CompetitionsGUI.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Touch.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/Liga.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Competitions/CompetitionStatisticsGUI.h"
#include "game/pages/Competitions/CompetitionsDataGUI.h"
#include "game/pages/Competitions/CompetitionsFixturesGUI.h"
#include "game/pages/Competitions/ReviewGrid.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CompetitionsGUI);

void CompetitionsGUI::DescribeFields(FieldList& fields) {
    fields("season", m_season);
    fields("competitionButton", m_competitionButton);
    fields("stageButton", m_stageButton);
    fields("calendarWeek", m_calendarWeek);
    fields("calendarMatch", m_calendarMatch);
}

void CompetitionsGUI::OnCreated() {
    m_panel = Child("Panel_Competitions");
    m_seasons = m_panel->Child("Container_Select_Competitions");
    m_stages = m_panel->Child("Container_Select_Stage");
    m_info = m_panel->Child("Container_Info_Competition");
    m_calendar = m_panel->Child("Container_Calendar");
    m_review = m_panel->Child("Container_ReviewCompetition");
    m_dataCompetitions = m_info->Child("Data_Competitions");
    m_dataFixtures = m_info->Child("Data_Fixtures");
    m_dataStatistics = m_info->Child("Data_Statistics");
    BindButtons();
}

void CompetitionsGUI::BindButtons() {
    const auto bind = [this](SceneObject* view, const char* path, void (CompetitionsGUI::*handler)()) {
        view->Find<Button>(path)->Tapped.Add(this, handler);
    };
    bind(m_panel, "Button_Close", &CompetitionsGUI::OnButtonClose);
    bind(m_stages, "Button_Back", &CompetitionsGUI::OnButtonStageBack);
    bind(m_info, "Button_Back", &CompetitionsGUI::OnButtonCompetitionBack);
    bind(m_calendar, "Button_Back", &CompetitionsGUI::OnButtonCalendarBack);
    bind(m_review, "Button_Back", &CompetitionsGUI::OnButtonCompetitionHistoryBack);
    bind(m_dataFixtures, "Button_Top_Prev", &CompetitionsGUI::OnButtonPrevFixture);
    bind(m_dataFixtures, "Button_Top_Next", &CompetitionsGUI::OnButtonNextFixture);
    bind(m_dataCompetitions, "Container_Group_Header/Button_Prev", &CompetitionsGUI::OnButtonPrevGroup);
    bind(m_dataCompetitions, "Container_Group_Header/Button_Next", &CompetitionsGUI::OnButtonNextGroup);
    bind(m_info, "Tab_Competitions", &CompetitionsGUI::OnButtonCompetitionsTab);
    bind(m_info, "Tab_Fixtures", &CompetitionsGUI::OnButtonFixturesTab);
    bind(m_info, "Tab_Statistics", &CompetitionsGUI::OnButtonStatisticsTab);
}

void CompetitionsGUI::OnStart() {
    CompetitionManager::Required().OnTemporadaReplaced.AddOnce(this, &CompetitionsGUI::Init);
    Init();
}

void CompetitionsGUI::Init() {
    if (!CompetitionManager::Required().TemporadaActual()) return;
    // What isn't shown can't be laid out.
    m_panel->SetActive(true);
    ShowOnly(m_seasons);
    m_calendar->SetActive(true);
    FillSeasons();
    FillPlayerCalendar();
    OnButtonClose();
}

// --- what is seen

void CompetitionsGUI::ShowOnly(SceneObject* view) {
    for (SceneObject* other : {m_seasons.Get(), m_stages.Get(), m_info.Get(), m_calendar.Get(), m_review.Get()})
        other->SetActive(other == view);
    m_panel->Child("Container_Label_Competition")->SetActive(view == m_info);
    m_panel->Child("Label_Title")->SetActive(view != m_info);
    if (view == m_seasons) m_panel->Find<Label>("Label_Title")->SetKey("K_Competitions");
}

void CompetitionsGUI::EnableGUI() {
    m_panel->SetActive(true);
    ShowOnly(m_seasons);
    m_seasons->Find<ScrollView>("ScrollView")->ResetPosition();
}

void CompetitionsGUI::OnButtonClose() {
    m_panel->SetActive(false);
    m_lastCompetitionGroupID = -1;
}

void CompetitionsGUI::OnButtonCompetition(int competitionGroupID) {
    ShowOnly(m_stages);
    FillCompetitionStages(competitionGroupID);
    m_lastCompetitionGroupID = competitionGroupID;
}

void CompetitionsGUI::OnButtonStageBack() {
    ShowOnly(m_seasons);
    m_lastCompetitionGroupID = -1;
}

void CompetitionsGUI::OnButtonCompetitionBack() {
    if (m_lastCompetitionGroupID != -1) return OnButtonCompetition(m_lastCompetitionGroupID);
    ShowOnly(m_seasons);
}

// --- one stage

void CompetitionsGUI::OnButtonStage(int competitionID) {
    const auto* competition = DataManager::Required().Competiciones().Find(competitionID);
    if (!competition) return;
    ShowOnly(m_info);
    m_currentCompetition = *competition;
    CompeticionBase& stage = *m_currentCompetition;
    SceneObject& heading = *m_panel->Child("Container_Label_Competition");
    const CompetitionWords words(stage);
    heading.Find<Label>("Label_Cup")->SetText(words.Title());
    CompetitionRows::ShowLine(*heading.Child("Line"), {{"Label_Stage", stage.IsLiga() ? words.Kind() : words.Stage()},
                                                       {"Label_Cup_Code", words.Region()}});
    for (auto* tab : m_info->Child("Tab_Competitions")->GetAllInChildren<Label>(true))
        tab->SetKey(stage.IsFaseEliminatoria() ? "K_Competitions_Draw" : "K_Table");

    m_dataCompetitions->Require<CompetitionsDataGUI>().Show(stage, CompetitionsDataGUI::WholePage, true);
    if (const auto* groups = dynamic_cast<const FaseGrupos*>(&stage)) {
        m_currentGroup = std::max(groups->BuscarGrupoDeEquipo(stage.GetPlayerTeam()), 0);
        SetUpGroupButtons();
    }
    const std::string_view shown = stage.IsLiga()         ? "Data_Format_LeagueSeason"
                                   : stage.IsFaseGrupos() ? "Data_Format_GroupFixture"
                                                          : CompetitionRows::TiesFormat(stage);
    for (SceneObject* format : m_dataFixtures->Child("ScrollView")->Children())
        format->SetActive(format->Name() == shown);
    m_currentPhaseFixtures = stage.ID();
    ShowFixture(stage.JornadaActual());
    SetActiveTab(Tab::Competitions);

    const auto& groups = CompetitionManager::Required().TemporadaActual()->CompetitionGroups();
    const auto* group = groups.Find(stage.NameID());
    const bool takesPart = stage.IsLiga() ? stage.JugadorParticipa() : group && (*group)->PlayerParticipates();
    EnableStatisticsTab(takesPart);
    if (takesPart) m_dataStatistics->Require<CompetitionStatisticsGUI>().FillStatistics(stage);
}

void CompetitionsGUI::SetActiveTab(Tab tab) {
    struct Page {
        const char* name;
        SceneObject* view;
    };
    const Page pages[] = {
        {"Competitions", m_dataCompetitions}, {"Fixtures", m_dataFixtures}, {"Statistics", m_dataStatistics}};
    for (const Page& page : pages) {
        const bool isShown = &page - pages == static_cast<int>(tab);
        SceneObject& button = *m_info->Child(std::string("Tab_") + page.name);
        button.ShowEither(std::string("Tab_On_") + page.name, std::string("Tab_Off_") + page.name, isShown);
        page.view->SetActive(isShown);
    }
}

void CompetitionsGUI::EnableStatisticsTab(bool enabled) {
    SceneObject& tab = *m_info->Child("Tab_Statistics");
    tab.Require<TapArea>().SetEnabled(enabled);
    tab.ShowEither("Tab_Off_Statistics/Label", "Tab_Off_Statistics/Lock", enabled);
    tab.Find<Widget>("Tab_Off_Statistics/Base_Tab")
        ->SetColor(Colors::GetColor(enabled ? Colors::ColorBlue02 : Colors::ColorBlue01));
}

void CompetitionsGUI::ShowFixture(int fixture) {
    auto& view = m_dataFixtures->Require<CompetitionsFixturesGUI>();
    m_currentFixture = fixture;
    if (m_currentCompetition->IsFaseEliminatoria()) {
        const auto& shown = DataManager::Required().GetCompeticion(m_currentPhaseFixtures);
        view.FillQualifying(dynamic_cast<const FaseEliminatoria&>(shown));
        return SetUpStageButtons(m_currentPhaseFixtures);
    }
    if (const auto* league = dynamic_cast<const Liga*>(m_currentCompetition.get()))
        view.FillLeagueFixtures(*league, fixture);
    else
        view.FillGroupFixtures(dynamic_cast<const FaseGrupos&>(*m_currentCompetition), fixture);
    SetUpFixtureButtons(fixture > 1, fixture < m_currentCompetition->JornadasTotales());
}

void CompetitionsGUI::PageFixture(int step) {
    if (m_currentCompetition->IsFaseEliminatoria()) {
        const auto& shown =
            dynamic_cast<const FaseEliminatoria&>(DataManager::Required().GetCompeticion(m_currentPhaseFixtures));
        const int phase = step < 0 ? shown.GetPreviousPhase() : shown.GetNextPhase();
        if (phase == -1) return;
        m_currentPhaseFixtures = phase;
    }
    ShowFixture(m_currentFixture + step);
}

void CompetitionsGUI::SetUpFixtureButtons(bool previous, bool next) {
    m_dataFixtures->Find<Button>("Button_Top_Prev")->SetInteractive(previous);
    m_dataFixtures->Find<Button>("Button_Top_Next")->SetInteractive(next);
}

void CompetitionsGUI::SetUpStageButtons(int phaseID) {
    const DataManager& world = DataManager::Required();
    const auto& stage = dynamic_cast<const FaseEliminatoria&>(world.GetCompeticion(phaseID));
    const auto hasStarted = [&world](int phase) {
        return phase != -1 && world.GetCompeticion(phase).CompeticionComenzada();
    };
    SetUpFixtureButtons(hasStarted(stage.GetPreviousPhase()), hasStarted(stage.GetNextPhase()));
}

void CompetitionsGUI::PageGroup(int step) {
    m_currentGroup += step;
    m_dataCompetitions->Require<CompetitionsDataGUI>().FillGroupPhaseData(
        dynamic_cast<FaseGrupos&>(*m_currentCompetition), m_currentGroup, true);
    SetUpGroupButtons();
}

void CompetitionsGUI::SetUpGroupButtons() {
    const int groups = dynamic_cast<const FaseGrupos&>(*m_currentCompetition).NumeroGrupos();
    m_dataCompetitions->Find<Button>("Container_Group_Header/Button_Prev")->SetInteractive(m_currentGroup > 0);
    m_dataCompetitions->Find<Button>("Container_Group_Header/Button_Next")->SetInteractive(m_currentGroup < groups - 1);
}

// --- a competition of a past season

void CompetitionsGUI::OnButtonCompetitionHistory(int year, int competitionID) {
    const CompetitionHistory* record = DataManager::Required().EndOf(competitionID, year);
    if (!record) return;
    ShowOnly(m_review);
    m_panel->Find<Label>("Label_Title")->SetText(CompetitionWords::Season(year));
    ReviewGrid::ShowEnded(*m_review->Child("Grid_Review"), *record);
}

void CompetitionsGUI::OnButtonCompetitionHistoryBack() { ShowOnly(m_seasons); }

}  // namespace kickvane
