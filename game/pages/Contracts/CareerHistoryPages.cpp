#include "game/pages/Contracts/CareerHistoryPages.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/World/Liga.h"
#include "game/career/World/TeamNames.h"
#include "game/pages/Competitions/ListCard.h"
#include "game/pages/Competitions/ReviewGrid.h"
#include "game/pages/Profile/TrophyCabinet.h"
#include "game/pitch/Kits/TeamShirt.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CareerHistoryPages);

namespace {

constexpr std::array Pages{std::pair{"Grid_TeamCareer", "K_TeamCareer"}, std::pair{"Grid_TeamSummary", "K_TeamSummary"},
                           std::pair{"Grid_Statistics", "K_Statistics"}};

// A club by its name; national teams go by their short names.
const EquipoBase* TeamCalled(const std::string& name, const EquipoMap& teams) {
    for (const auto& [id, team] : teams)
        if (team->Nombre() == name || (team->IsNation() && team->TLA() == name)) return team.get();
    return nullptr;
}

}  // namespace

void CareerHistoryPages::DescribeFields(FieldList& fields) {
    fields("club", m_club);
    fields("competition", m_competition);
    fields("award", m_award);
}

void CareerHistoryPages::OnCreated() {
    Require<ListCard>().SetRoom({0, -52, 1040, 1280});
    Find<Button>("Button_Next")->Tapped.Add(this, [this] { Turn(1); });
    Find<Button>("Button_Prev")->Tapped.Add(this, [this] { Turn(-1); });
}

void CareerHistoryPages::Turn(int pages) {
    const int page = std::clamp(static_cast<int>(m_currentProfileData) + pages, 0, static_cast<int>(Pages.size()) - 1);
    m_currentProfileData = static_cast<ProfileData>(page);
    UpdateProfile();
}

void CareerHistoryPages::UpdateProfile() {
    const auto page = static_cast<std::size_t>(m_currentProfileData);
    Find<Label>("Label_Top")->SetKey(Pages[page].second);
    for (const auto& [grid, key] : Pages)
        Child(std::string("ScrollView/") + grid)->SetActive(grid == Pages[page].first);
    SceneObject& grid = *Child(std::string("ScrollView/") + Pages[page].first);
    switch (m_currentProfileData) {
        case ProfileData::TeamCareer:
            FillProfileTeamCareer(grid);
            break;
        case ProfileData::TeamSummary:
            FillProfileTeamSummary(grid);
            break;
        case ProfileData::Statistics:
            FillProfileStats(grid);
            break;
    }
    grid.Require<Layout>().Reposition();
    ShowRoom(grid);
    Find<Button>("Button_Next")->SetInteractive(m_currentProfileData != ProfileData::Statistics);
    Find<Button>("Button_Prev")->SetInteractive(m_currentProfileData != ProfileData::TeamCareer);
    Find<ScrollView>("ScrollView")->ResetPosition();
}

// Below a short list stands the cup that he plays for.
void CareerHistoryPages::ShowRoom(const SceneObject& grid) const {
    const bool isEmpty = grid.ChildCount() == 0;
    auto* text = Find<Label>("Empty");
    text->Object().SetActive(isEmpty);
    text->SetKey(m_currentProfileData == ProfileData::TeamSummary ? "K_Career_NoTitles" : "K_Career_Empty");
    const Liga* league = CurrentSeason() ? CurrentSeason()->LigaDe(PlayerMNG::Required().EquipoID()) : nullptr;
    Require<ListCard>().SetContent(isEmpty ? 180 : BoundsOf(grid, grid).height,
                                   league ? UtilsGUI::CalculateCompetitionSprite(*league) : "Item_Cup_07");
}

// --- the pages

SceneObject* CareerHistoryPages::AddRow(const TemplateName& row, SceneObject& grid, int season) const {
    SceneObject* made = Instantiate(row, &grid);
    made->Find<Label>("Label_Year")->SetText(std::to_string(TrophyCabinet::YearOf(season)));
    return made;
}

void CareerHistoryPages::FillProfileTeamCareer(SceneObject& grid) {
    grid.DestroyChildren();
    EquipoMap allClubs;  // once he has left a country, the season no longer holds its clubs
    for (const DataManager::TeamYear& entry : DataManager::Required().TeamsHistoryStats()) {
        const SceneObject* row = AddRow(m_club, grid, entry.year);
        const EquipoBase* team = TeamCalled(entry.team, DataManager::Required().Equipos());
        if (!team && allClubs.Size() == 0) allClubs = DataManager::Required().ReadAllClubs();
        if (!team) team = TeamCalled(entry.team, allClubs);
        const bool isNation = team && team->IsNation();
        row->Find<Label>("Label_Team")->SetText(TeamNames::OfStored(entry.team));
        row->Child("Flag")->SetActive(isNation);
        row->Child("Shirt")->SetActive(team && !isNation);
        if (isNation)
            row->Find<Sprite>("Flag")->SetSprite(std::to_string(team->ID()));
        else if (team)
            row->Find<TeamShirt>("Shirt")->Show(*team);
        row->Find<Label>("Label_Matches")->SetNumber(entry.statistics.Matches);
        row->Find<Label>("Label_Goals")->SetNumber(entry.statistics.Goals);
        row->Find<Label>("Label_Assists")->SetNumber(entry.statistics.Assists);
        row->Find<Label>("Label_Starman")->SetNumber(entry.statistics.Starman);
    }
}

void CareerHistoryPages::FillProfileTeamSummary(SceneObject& grid) {
    grid.DestroyChildren();
    DataManager& data = DataManager::Required();
    for (const auto& [season, records] : data.SeasonsHistory()) {
        for (const CompetitionHistory& record : records) {
            const SceneObject* row = AddRow(m_competition, grid, season);
            row->Find<Label>("Label_Team")->SetText(TeamNames::OfStored(record.TeamName));
            row->Find<Label>("Label_Competition")->SetText(CompetitionWords(record).Title());
            row->Find<Label>("Label_Position")->SetText(CompetitionWords::ResultOf(record));
            row->Find<Sprite>("Award_Off")->SetSprite(record.CompetitionSpriteName);
            row->ShowEither("Container_Award_Won", "Award_Off", record.CompetitionWon);
            if (record.CompetitionWon)
                row->Find<Sprite>("Container_Award_Won/Award")->SetSprite(record.CompetitionSpriteName);
        }
        const auto* awards = data.PlayerAwards().Find(season);
        if (!awards) continue;
        for (const PlayerAward award : *awards) {
            const SceneObject* row = AddRow(m_award, grid, season);
            row->Find<Label>("Label_Competition")->SetText(Localized(TrophyCabinet::KeyOf(award)));
            row->Find<Sprite>("Container_Award_Won/Award")->SetSprite(UtilsGUI::CalculateAwardSpriteName(award));
        }
    }
}

void CareerHistoryPages::FillProfileStats(SceneObject& grid) {
    DataManager& data = DataManager::Required();
    ReviewGrid::ShowFigures(grid, data.CurrentSeasonStats(), "Season");
    ReviewGrid::ShowFigures(grid, data.ClubCareerStats(), "Career");
    ReviewGrid::ShowFigures(grid, data.NationCareerStats(), "International");
}

}  // namespace kickvane
