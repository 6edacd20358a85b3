#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/Liga.h"
#include "game/career/World/TeamNames.h"
#include "game/pages/Competitions/CompetitionsDataGUI.h"
#include "game/pages/Competitions/CompetitionsFixturesGUI.h"
#include "game/pages/Competitions/CompetitionsGUI.h"
#include "game/pages/Competitions/CoordinatesToPixels.h"
#include "game/pages/Competitions/EndCompetitionGUI.h"
#include "game/pages/Competitions/PreMatchMapGUI.h"
#include "game/pages/Competitions/ReviewGrid.h"
#include "game/pages/Profile/TrophyCabinet.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/widgets/Parts/Colors.h"
#include "tests/game/CareerTest.h"

namespace {

using namespace kickvane;
using engine::Label;
using engine::SceneObject;

class TablesTest : public CareerTest {
protected:
    TablesTest() {
        engine::Localization::Load();
        m_table = engine::Instantiate("Assets/ArtRes/Prefabs/Competitions/Standings");
        m_fixtures = engine::Instantiate("Assets/ArtRes/Prefabs/Competitions/Fixtures");
        int place = 0;
        for (const auto& [id, team] : The<DataManager>().Equipos())
            if (!team->IsNation() && id != Player().EquipoID() && place < 3)
                m_teams[static_cast<std::size_t>(place++)] = id;
    }
    static std::string Text(const SceneObject& row, const char* label) { return row.Find<Label>(label)->Text(); }
    static bool Has(const SceneObject& row, const char* sprite, std::string_view color) {
        return row.Find<engine::Sprite>(sprite)->GetColor() == Colors::GetColor(color);
    }
    static CompeticionData Data(TipoCompeticion type, FormatoPartidos format, bool started) {
        return {.tipoCompeticion = type,
                .id = 9000,
                .tla = "CUP",
                .nameID = 1,
                .phaseInfo = 107,
                .formatoPartidos = format,
                .jornadaActual = 5,
                .comenzada = started};
    }
    SceneObject *m_table, *m_fixtures;
    std::array<int, 3> m_teams{};
};

TEST_F(TablesTest, ALeagueShowsNumbersMovesAndThePlayersClub) {
    const DatosClasificacion rows[] = {
        {.EquipoID = m_teams[0],
         .PartidosJugados = 4,
         .PartidosGanados = 3,
         .GolesFavor = 9,
         .GolesContra = 2,
         .Puntos = 10,
         .DiferenciaPosicion = 2},
        {.EquipoID = m_teams[1], .PartidosJugados = 4, .GolesFavor = 1, .GolesContra = 3, .DiferenciaPosicion = -1},
        {.EquipoID = Player().EquipoID(), .PartidosJugados = 1, .DiferenciaPosicion = 3},
    };
    Liga league(Data(TipoCompeticion::Liga, FormatoPartidos::IdaVuelta, true), 1, std::nullopt,
                Clasificacion(std::vector(std::begin(rows), std::end(rows))));
    auto* view = m_table->Get<CompetitionsDataGUI>();
    view->Show(league, CompetitionsDataGUI::WholePage, true);
    EXPECT_EQ(Text(*m_table, "Label_Top_01"), "Matchday 4");
    view->Show(league, CompetitionsDataGUI::AboveStatus, false);
    EXPECT_EQ(Text(*m_table, "Label_Top_01"), "Matchday 5");

    const auto shown = m_table->Child("ScrollView/Data_Format_League/Grid")->Children();
    ASSERT_EQ(shown.size(), 3U) << "a fill takes the place of the one before";
    EXPECT_EQ(Text(*shown[0], "Label_Pts"), "10");
    EXPECT_EQ(Text(*shown[0], "Label_DG"), "7");
    EXPECT_TRUE(Has(*shown[0], "Spr_Arrow_Green", Colors::ColorGreen01));
    EXPECT_EQ(Text(*shown[1], "Label_Team_Upgrade"), "-1");
    EXPECT_TRUE(Has(*shown[1], "Spr_Arrow_Green", Colors::ColorRed01));
    EXPECT_TRUE(Has(*shown[1], "Base_Square_Fill_02", Colors::ColorWhite)) << "every second row";
    EXPECT_FALSE(shown[2]->Child("Spr_Arrow_Green")->IsActive()) << "he had no place before his first match";
    EXPECT_TRUE(Has(*shown[2], "Base_Square_Fill_02", Colors::ColorBlue05)) << "his own";
}

TEST_F(TablesTest, TheFirstMatchdayHasATableBeforeItIsPlayed) {
    CompeticionData data = Data(TipoCompeticion::Liga, FormatoPartidos::IdaVuelta, true);
    data.jornadaActual = 1;
    m_table->Get<CompetitionsDataGUI>()->Show(Liga(data, 1, std::nullopt, {}), CompetitionsDataGUI::WholePage, true);
    EXPECT_EQ(Text(*m_table, "Label_Top_01"), "Matchday 1");
}

TEST_F(TablesTest, LongCareersFiguresAreWrittenAsElsewhere) {
    const SceneObject& rows = *engine::Instantiate("Assets/ArtRes/Prefabs/Competitions/FigureRows");
    ReviewGrid::ShowFigures(rows, {.Goals = 2811});
    EXPECT_EQ(Text(rows, "Container_Row_Goals/Label_Goals_Num"), "2,811");
}

TEST_F(TablesTest, AStageWithTwoLegsShowsBothOnceItIsDrawn) {
    const auto first = std::make_shared<Encuentro>(m_teams[0], Player().EquipoID());
    const auto second = std::make_shared<Encuentro>(Player().EquipoID(), m_teams[0]);
    first->SetResultado(2, 1);
    for (const bool started : {false, true}) {
        FaseEliminatoria stage(Data(TipoCompeticion::FaseEliminatoriaNacional, FormatoPartidos::IdaVuelta, started),
                               TipoCalendarioEliminatorio::Aleatorio,
                               Calendario(std::vector<Jornada>{{first}, {second}}), {}, {});
        m_table->Get<CompetitionsDataGUI>()->Show(stage, CompetitionsDataGUI::WholePage, true);
        m_fixtures->Get<CompetitionsFixturesGUI>()->FillQualifying(stage);
        for (SceneObject* view : {m_table, m_fixtures}) {
            const auto ties = view->Child("ScrollView/Data_Format_FirstSecond/Grid")->Children();
            ASSERT_EQ(ties.size(), started ? 1U : 0U);
            if (!started) continue;
            EXPECT_EQ(Text(*ties[0], "Competition_Row_Match_01/Label_Result"), "2-1");
            EXPECT_EQ(Text(*ties[0], "Competition_Row_Match_02/Label_Result"), " - ");
            EXPECT_TRUE(Has(*ties[0], "Competition_Row_Match_02/Base_Square_Fill_02", Colors::ColorBlue05));
        }
    }
}

TEST_F(TablesTest, KicksDecideATieThatIsLevelOverBothLegs) {
    const auto first = std::make_shared<Encuentro>(1, 2), second = std::make_shared<Encuentro>(2, 1);
    const FaseEliminatoria stage(Data(TipoCompeticion::FaseEliminatoriaNacional, FormatoPartidos::IdaVuelta, true),
                                 TipoCalendarioEliminatorio::Aleatorio,
                                 Calendario(std::vector<Jornada>{{first}, {second}}), {}, {});
    first->SetResultado(2, 1);
    second->SetResultado(2, 1);
    EXPECT_FALSE(stage.CheckResultadoEliminatoria(1, 2));
    second->AddShootOut(5, 4);
    EXPECT_TRUE(stage.CheckResultadoEliminatoria(1, 2));
}

TEST_F(TablesTest, ADrawnTieShowsWhoWentOn) {
    const auto match = std::make_shared<Encuentro>(m_teams[0], m_teams[1]);
    match->SetResultado(4, 4);
    FaseEliminatoria stage(Data(TipoCompeticion::FaseEliminatoriaNacional, FormatoPartidos::PartidoUnico, true),
                           TipoCalendarioEliminatorio::Aleatorio, Calendario(std::vector<Jornada>{{match}}),
                           {m_teams[1]}, {m_teams[0]});
    m_table->Get<CompetitionsDataGUI>()->Show(stage, CompetitionsDataGUI::WholePage, true);
    const SceneObject& row = *m_table->Child("ScrollView/Data_Format_Qualifying/Grid")->ChildAt(0);
    EXPECT_FALSE(row.Child("Shirt_01/Through")->IsActive());
    EXPECT_TRUE(row.Child("Shirt_02/Through")->IsActive());
    EXPECT_TRUE(row.Child("Penalties")->IsActive());
}

TEST_F(TablesTest, TwoLevelLegsTellWhatDecided) {
    const auto first = std::make_shared<Encuentro>(m_teams[0], m_teams[1]);
    const auto second = std::make_shared<Encuentro>(m_teams[1], m_teams[0]);
    const FaseEliminatoria stage(Data(TipoCompeticion::FaseEliminatoriaNacional, FormatoPartidos::IdaVuelta, true),
                                 TipoCalendarioEliminatorio::Aleatorio,
                                 Calendario(std::vector<Jornada>{{first}, {second}}), {m_teams[1]}, {m_teams[0]});
    for (const auto& [goals, text] : {std::pair{0, "K_OnAwayGoals"}, {1, "K_OnPenalties"}}) {
        first->SetResultado(1, 1);
        second->SetResultado(goals, goals);
        m_table->Get<CompetitionsDataGUI>()->Show(stage, CompetitionsDataGUI::WholePage, true);
        const SceneObject& tie = *m_table->Child("ScrollView/Data_Format_FirstSecond/Grid")->Children().back();
        EXPECT_TRUE(tie.Child("Competition_Row_Match_02/Penalties")->IsActive());
        EXPECT_EQ(Text(tie, "Competition_Row_Match_02/Penalties/Label"), engine::Localized(text));
    }
}

TEST_F(TablesTest, ListsShowEachMatchInItsOwnKits) {
    const auto match = std::make_shared<Encuentro>(m_teams[0], m_teams[1]);
    const FaseEliminatoria stage(Data(TipoCompeticion::FaseEliminatoriaNacional, FormatoPartidos::PartidoUnico, true),
                                 TipoCalendarioEliminatorio::Aleatorio, Calendario(std::vector<Jornada>{{match}}), {},
                                 {});
    m_table->Get<CompetitionsDataGUI>()->Show(stage, CompetitionsDataGUI::WholePage, true);
    const SceneObject& row = *m_table->Child("ScrollView/Data_Format_Qualifying/Grid")->ChildAt(0);
    const auto shirts = [&row] {
        return std::pair{row.Find<engine::Sprite>("Shirt_01/Base")->GetColor(),
                         row.Find<engine::Sprite>("Shirt_02/Base")->GetColor()};
    };
    const auto before = shirts();
    for (const int choice : {0, 3}) {
        MaterialsMNG::Required().ChangeAllColorsMatTeams(*match, choice);
        EXPECT_EQ(shirts(), before) << "whatever is worn today";
    }
}

TEST_F(TablesTest, GroupsWithoutAMatchdayShowNoFixtures) {
    const auto match = std::make_shared<Encuentro>(m_teams[0], m_teams[1]);
    const auto group = [&](std::vector<Jornada> days) {
        return Grupo({m_teams[0], m_teams[1]}, Calendario(std::move(days)),
                     Clasificacion(std::vector<DatosClasificacion>{}));
    };
    const FaseGrupos phase(Data(TipoCompeticion::FaseGruposNacional, FormatoPartidos::PartidoUnico, true),
                           {group({{match}}), group({{match}, {match}})});
    auto* view = m_fixtures->Get<CompetitionsFixturesGUI>();
    view->FillGroupFixtures(phase, 2);
    const auto blocks = m_fixtures->Child("ScrollView/Data_Format_GroupFixture/Table")->Children();
    ASSERT_EQ(blocks.size(), 1U);
    EXPECT_EQ(Text(*blocks[0], "Base_Label_Season/Label_Season"), "Group 2");
}

TEST_F(TablesTest, CodesBecomeWordsAlsoThoseOfOlderCareers) {
    const std::pair<CompetitionWords, const char*> cases[] = {
        {{"AUT", 10, 101}, "Austrian First Division"},     {{"CHI", 11, 102}, "Chilean Second Division"},
        {{"AUTC", 20, 110}, "Austrian Cup · Final"},       {{"AUT", 20, 107}, "Austrian Cup · Last 16"},
        {{"EURC", 4, 105}, "Cup of Europe · Group stage"}, {{"ASIQ", 1, 104}, "World Cup · Qualifying"},
        {{"ECR", 5, 109}, "European Crown · Semi-finals"}};
    for (const auto& [words, headline] : cases) EXPECT_EQ(words.Headline(), headline);
    EXPECT_EQ(CompetitionWords("ASIQ", 1, 104).Region(), "Asia");
    EXPECT_EQ(CompetitionWords("WLD", 1, 110).Region(), "") << "the title says it";
    EXPECT_EQ(CompetitionWords("EURT", 22, 105).Region(), "");

    const auto won = [](const char* code, int name, int stage, const char* cup) {
        return CompetitionHistory{.TeamName = "Linz",
                                  .CompetitionTLA = code,
                                  .CompetitionNameID = name,
                                  .CompetitionPhaseInfoID = stage,
                                  .CompetitionWon = true,
                                  .CompetitionSpriteName = cup};
    };
    TrophyCabinet::Seasons seasons;
    seasons[1] = {won("AUT", 10, 101, "Item_Cup_07"), won("AUT", 20, 110, "Item_Cup_05")};
    seasons[2] = {won("AUTC", 20, 110, "Item_Cup_05")};
    const auto trophies = TrophyCabinet::Of(seasons, {}, "AUSTRIA");
    ASSERT_EQ(trophies.size(), 2U) << "a double is two trophies";
    ASSERT_EQ(trophies[1].wins.size(), 2U);
    EXPECT_EQ(trophies[1].wins[0].competition, "Austrian Cup");
}

TEST_F(TablesTest, APastSeasonNamesEveryClubHePlayedFor) {
    DataManager& data = The<DataManager>();
    const auto team = [&data](int id) -> const EquipoBase& { return data.GetEquipo(id); };
    const int year = The<CompetitionManager>().TemporadaActual()->AñoActual() - 1;
    for (const int id : {m_teams[0], Player().NacionID(), m_teams[1]}) data.TeamStats(year, team(id).Nombre());
    const auto ended = [](const EquipoBase& side, const std::string& nation) {
        return CompetitionHistory{.TeamName = side.Nombre(),
                                  .TeamNationTLA = nation,
                                  .CompetitionTLA = "AUT",
                                  .CompetitionNameID = 10,
                                  .CompetitionPhaseInfoID = 101};
    };
    const EquipoBase& nation = team(Player().NacionID());
    // The league is filed under his last club. A season whose figures are lost still has its records.
    data.SeasonsHistory()[year] = {ended(nation, nation.TLA()), ended(team(m_teams[1]), "")};
    data.SeasonsHistory()[year - 1] = {ended(team(m_teams[2]), "")};

    const SceneObject* screen = engine::Instantiate("Assets/ArtRes/Prefabs/Competitions/CompetitionsGUI");
    screen->Get<CompetitionsGUI>()->Init();
    const auto cards = screen->Child("Panel_Competitions/Container_Select_Competitions/ScrollView/Table")->Children();
    ASSERT_EQ(cards.size(), 3U);
    EXPECT_EQ(Text(*cards[1], "Label_Club_User_02"),
              team(m_teams[0]).ShownName() + ", " + team(m_teams[1]).ShownName());
    EXPECT_EQ(Text(*cards[2], "Label_Club_User_02"), team(m_teams[2]).ShownName());
}

TEST(PreMatchMap, PlacesTheWorldAndComparesSkills) {
    CoordinatesToPixels::Setup(-180, 180, -80, 80, 4084, 3086);
    const engine::Vector2 middle = CoordinatesToPixels::MapProject(0, 0);
    EXPECT_NEAR(middle.x, 2042, 0.5F);
    EXPECT_NEAR(middle.y, 1543, 0.5F);
    EXPECT_EQ(PreMatchMapGUI::CompareValues(37.5F, 0.375F), 0);
    EXPECT_EQ(PreMatchMapGUI::CompareValues(9, 0.085F), 1) << "18 against 17";
    EXPECT_EQ(PreMatchMapGUI::CompareValues(60, 0.2F), 1);
    EXPECT_EQ(PreMatchMapGUI::CompareValues(10, 0.2F), -1);
}

TEST_F(TablesTest, PlacesAndStoredNationsAreSpokenInTheLanguageShown) {
    engine::Localization::SetLanguage("English");
    for (const auto& [place, sign] : {std::pair{1, "st"}, {12, "th"}, {22, "nd"}})
        EXPECT_EQ(EndCompetitionGUI::GetPositionSign(place), sign);
    EXPECT_FALSE(EndCompetitionGUI::NeedPrefixChange());
    engine::Localization::SetLanguage("Chinese");
    EXPECT_TRUE(EndCompetitionGUI::NeedPrefixChange());
    for (const char* stored : {"CHINA", "China"}) EXPECT_EQ(TeamNames::OfStored(stored), "中国");
    constexpr int France = 71;
    engine::Localization::SetLanguage("French");
    EXPECT_EQ(TeamNames::InText(The<DataManager>().GetEquipo(France)), "l’équipe de France");
    const EquipoBase& club = The<DataManager>().GetEquipo(m_teams[0]);
    EXPECT_EQ(TeamNames::InText(club), club.ShownName());
    engine::Localization::SetLanguage("English");
}

}  // namespace
