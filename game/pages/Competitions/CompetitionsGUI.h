#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Scenes.h"

namespace kickvane {

class CompeticionBase;
class Temporada;

// The season that is played, competition by competition, its calendar, and the seasons before. The lists are built
// whenever the season changes; opening the screen only chooses what is seen.
class CompetitionsGUI : public engine::Component, public engine::Single<CompetitionsGUI> {
public:
    enum class Tab { Competitions, Fixtures, Statistics };

    void Init();
    void EnableGUI();
    void OnButtonClose();

    // --- competitions, their stages, one stage
    void OnButtonCompetition(int competitionGroupID);
    void OnButtonStage(int competitionID);
    void OnButtonStageBack();
    void OnButtonCompetitionBack();
    void SetActiveTab(Tab tab);
    void OnButtonCompetitionsTab() { SetActiveTab(Tab::Competitions); }
    void OnButtonFixturesTab() { SetActiveTab(Tab::Fixtures); }
    void OnButtonStatisticsTab() { SetActiveTab(Tab::Statistics); }
    void OnButtonPrevFixture() { PageFixture(-1); }
    void OnButtonNextFixture() { PageFixture(1); }
    void OnButtonPrevGroup() { PageGroup(-1); }
    void OnButtonNextGroup() { PageGroup(1); }

    // --- the calendar of his matches
    void OnButtonCalendar();
    void OnButtonCalendarPostMatch();  // over the season list; no button has it yet
    void OnButtonCalendarBack();

    // --- seasons before
    void OnButtonCompetitionHistory(int year, int competitionID);
    void OnButtonCompetitionHistoryBack();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;

private:
    struct Entry;  // what a button of a competition or stage shows
    void ShowOnly(engine::SceneObject* view);
    void BindButtons();

    void FillSeasons();
    void FillCurrentSeasonCompetitions(engine::SceneObject& list, Temporada& season);
    void FillSeasonsHistory(engine::SceneObject& list, const Temporada& season);
    void FillCompetitionStages(int competitionGroupID);
    void AddButtons(engine::SceneObject& list, const std::string& button, std::vector<Entry> entries);
    void FillPlayerCalendar();
    void CenterCalendarMatch();

    void PageFixture(int step);
    void PageGroup(int step);
    void ShowFixture(int fixture);
    void SetUpFixtureButtons(bool previous, bool next);
    void SetUpStageButtons(int phaseID);
    void SetUpGroupButtons();
    void EnableStatisticsTab(bool enabled);

    engine::Ref<engine::SceneObject> m_panel, m_seasons, m_stages, m_info, m_calendar, m_review;
    engine::Ref<engine::SceneObject> m_dataCompetitions, m_dataFixtures, m_dataStatistics, m_currentCalendarMatch;
    std::shared_ptr<CompeticionBase> m_currentCompetition;
    int m_currentFixture = 0;        // of a league or group phase
    int m_currentPhaseFixtures = 0;  // the knockout stage that the fixtures show
    int m_currentGroup = 0;
    int m_lastCompetitionGroupID = -1;
    bool m_isCalendarAlone = false;  // opened from another screen, to which it returns
    engine::TemplateName m_season, m_competitionButton, m_stageButton, m_calendarWeek, m_calendarMatch;
};

}  // namespace kickvane
