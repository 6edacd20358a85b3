#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/CentreOnChild.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/World/Calendario.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Competitions/CompetitionsGUI.h"
#include "game/widgets/Parts/Colors.h"

// The calendar of the competitions screen: the season of his country and his present club, also from before he came.
namespace kickvane {

using namespace engine;

namespace {

std::string_view OutcomeColor(const Encuentro& match) {
    if (match.Lead() == 0) return Colors::ColorOrange02;
    return (match.Lead() > 0) == match.PlayerIsLocal() ? Colors::ColorGreen04 : Colors::ColorRed02;
}

void FillMatch(SceneObject& row, const CompeticionBase& competition, const Encuentro& match, bool isNext) {
    const CompetitionWords words(competition);
    row.Find<Label>("Base_Label_Season/Label_Competition")->SetText(words.Headline());
    row.Find<Label>("Base_Label_Season/Label_Tla")->SetText(words.Region());
    CompetitionRows::FillFixture(row, match, -1);
    auto* base = row.Find<Sprite>("Competition_Row_Match/Base_Square_Fill_02");
    if (match.EncuentroJugado()) base->SetColor(Colors::GetColor(OutcomeColor(match)));
    if (isNext) base->SetColor(Colors::GetColor(Colors::ColorBlue05));
}

}  // namespace

void CompetitionsGUI::FillPlayerCalendar() {
    auto* weeks = m_calendar->Find<Layout>("ScrollView/Table");
    CompetitionRows::Clear(weeks->Object());
    const Temporada& season = *CompetitionManager::Required().TemporadaActual();
    for (const auto& [week, competitions] : season.CalendarioJugador()) {
        SceneObject* row = Instantiate(m_calendarWeek, &weeks->Object());
        row->Find<Label>("Label_Fixture")->SetText(Localized("K_WeekNumber", std::to_string(week)));
        auto* matches = row->Find<Layout>("Grid");
        for (std::size_t place = 0; place < competitions.size(); ++place) {
            const CompeticionBase& competition = DataManager::Required().GetCompeticion(competitions[place]);
            const Calendario* calendar = competition.CalendarioDe(competition.GetPlayerTeam());
            const auto match =
                calendar ? calendar->GetEncuentroJugadorJornada(competition.GetFixtureFromGlobalWeek(week)) : nullptr;
            SceneObject* matchRow = match ? Instantiate(m_calendarMatch, &matches->Object()) : nullptr;
            if (!matchRow) continue;
            const bool isNext = week == season.SemanaActualJugador() &&
                                static_cast<int>(place) == season.IndiceSiguienteCompeticionJugador();
            FillMatch(*matchRow, competition, *match, isNext);
            if (isNext) m_currentCalendarMatch = row;
        }
        if (matches->Object().ChildCount() == 0)
            row->Destroy();
        else
            matches->Reposition();
    }
    weeks->Reposition();
}

void CompetitionsGUI::OnButtonCalendar() {
    m_isCalendarAlone = !m_panel->IsActiveSelf();
    m_panel->SetActive(true);
    ShowOnly(m_calendar);
    m_panel->Find<Label>("Label_Title")->SetKey("K_Calendar");
    const int year =
        CompetitionManager::Required().TemporadaActual()->AñoActual() + CompetitionRows::YearBeforeTheCareer;
    m_calendar->Find<Label>("ScrollView/Table/Label_Season")
        ->SetText(format("{} {}/{}", Localized("K_Season"), year, year + 1));
    After(0.1F, &CompetitionsGUI::CenterCalendarMatch);
}

void CompetitionsGUI::OnButtonCalendarPostMatch() {
    EnableGUI();
    OnButtonCalendar();
}

void CompetitionsGUI::CenterCalendarMatch() {
    constexpr int FirstToCentre = 4;
    if (!m_currentCalendarMatch || m_currentCalendarMatch->SiblingIndex() < FirstToCentre)
        m_calendar->Find<ScrollView>("ScrollView")->ResetPosition();
    else
        m_calendar->Find<CentreOnChild>("ScrollView/Table")->CentreOn(m_currentCalendarMatch);
}

void CompetitionsGUI::OnButtonCalendarBack() {
    if (m_isCalendarAlone) return OnButtonClose();
    ShowOnly(m_seasons);
}

}  // namespace kickvane
