#include "game/pages/Competitions/CompetitionsFixturesGUI.h"

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/Liga.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Competitions/ListCard.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CompetitionsFixturesGUI);

void CompetitionsFixturesGUI::DescribeFields(FieldList& fields) {
    fields("matchRow", m_rows.match);
    fields("groupFixture", m_groupFixture);
    fields("firstSecondRow", m_rows.tie);
    fields("finalRow", m_rows.final);
}

void CompetitionsFixturesGUI::FillLeagueFixtures(const Liga& competition, int fixture) {
    const Calendario* calendar = competition.Calendario();
    if (calendar && !calendar->EncuentrosDe(fixture).empty()) {
        Find<Label>("Label_Top_01")->SetText(CompetitionWords::Matchday(fixture));
        auto* list = Find<Layout>("ScrollView/Data_Format_LeagueSeason/Grid");
        CompetitionRows::Clear(list->Object());
        CompetitionRows::AddFixtures(list->Object(), m_rows.match, calendar->EncuentrosDe(fixture),
                                     PlayerMNG::Required().EquipoID());
        list->Reposition();
        Require<ListCard>().SetContent(CompetitionRows::HeightOf(list->Object()),
                                       UtilsGUI::CalculateCompetitionSprite(competition));
    }
    Find<ScrollView>("ScrollView")->ResetPosition();
}

void CompetitionsFixturesGUI::FillGroupFixtures(const FaseGrupos& competition, int fixture) {
    Find<Label>("Label_Top_01")->SetText(CompetitionWords::Matchday(fixture));
    auto* blocks = Find<Layout>("ScrollView/Data_Format_GroupFixture/Table");
    CompetitionRows::Clear(blocks->Object());
    float height = 0;
    for (int group = 0; group < competition.NumeroGrupos(); ++group) {
        const Calendario* calendar = competition.Grupos()[static_cast<std::size_t>(group)].Calendario();
        if (!calendar || calendar->EncuentrosDe(fixture).empty()) continue;
        SceneObject* block = Instantiate(m_groupFixture, &blocks->Object());
        block->Find<Label>("Base_Label_Season/Label_Season")->SetText(CompetitionWords::Group(group + 1));
        CompetitionRows::AddFixtures(*block, m_rows.match, calendar->EncuentrosDe(fixture),
                                     competition.GetPlayerTeam());
        block->Require<Layout>().Reposition();
        height += CompetitionRows::HeightOf(*block);
    }
    blocks->Reposition();
    Require<ListCard>().SetContent(height, UtilsGUI::CalculateCompetitionSprite(competition));
    Find<ScrollView>("ScrollView")->ResetPosition();
}

void CompetitionsFixturesGUI::FillQualifying(const FaseEliminatoria& competition) {
    const std::string_view shown = CompetitionRows::TiesFormat(competition);
    for (const char* format : {"Data_Format_FirstSecond", "Data_Format_Qualifying"})
        Child("ScrollView")->Child(format)->SetActive(format == shown);
    CompetitionRows::FillTies(Object(), competition, m_rows);
}

}  // namespace kickvane
