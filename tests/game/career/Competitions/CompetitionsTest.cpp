#include <gmock/gmock.h>

#include <map>
#include <set>

#include "game/career/Competitions/CompetitionsGroup.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/Liga.h"
#include "tests/game/career/Competitions/SmallWorld.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;
using testing::ElementsAre;

TEST(Calendario, EverybodyMeetsEverybodyOnceEachWay) {
    const SmallWorld small(std::vector<int>(7, 50));
    for (std::size_t count : {2, 5, 6, 7}) {
        const std::vector<int> teams(small.ids.begin(), small.ids.begin() + static_cast<std::ptrdiff_t>(count));
        const Calendario calendar(teams, FormatoPartidos::IdaVuelta);
        EXPECT_EQ(calendar.JornadasTotales(), 2 * (static_cast<int>(count) - (count % 2 == 0)));
        std::map<std::pair<int, int>, int> met;
        for (const Jornada& matchday : calendar.Encuentros()) {
            std::set<int> playing;
            for (const auto& match : matchday) {
                ++met[{match->EquipoLocalID(), match->EquipoVisitanteID()}];
                EXPECT_TRUE(playing.insert(match->EquipoLocalID()).second &&
                            playing.insert(match->EquipoVisitanteID()).second);
            }
            EXPECT_EQ(matchday.size(), count / 2);
        }
        EXPECT_EQ(met.size(), count * (count - 1));
        for (const auto& [pair, times] : met) EXPECT_EQ(times, 1);
    }
}

static Jornada Played(std::initializer_list<std::array<int, 4>> matches) {
    Jornada matchday;
    for (const auto& [home, away, homeGoals, awayGoals] : matches) {
        matchday.push_back(std::make_shared<Encuentro>(home, away));
        if (homeGoals >= 0) matchday.back()->SetResultado(homeGoals, awayGoals);
    }
    return matchday;
}

static std::vector<int> Order(const Clasificacion& table) {
    std::vector<int> order;
    for (const DatosClasificacion& row : table.DatosClasificacion()) order.push_back(row.EquipoID);
    return order;
}

TEST(Clasificacion, RanksByPointsThenMeetingsThenGoalsThenStrength) {
    const SmallWorld small({50, 60, 70, 80});
    struct Case {
        const char* what;
        std::vector<Jornada> matchdays;
        std::vector<int> order;
    };
    const Case cases[] = {
        {"points", {Played({{101, 102, 0, 1}, {103, 104, 2, 2}})}, {102, 104, 103, 101}},
        {"their meeting beats a better goal difference",
         {Played({{101, 102, 1, 0}}), Played({{102, 103, 5, 0}, {101, 104, 0, 4}}), Played({{104, 103, 1, 0}})},
         {104, 101, 102, 103}},
        {"all their goals for the first place, when each has beaten another",
         {Played({{101, 102, 1, 0}}), Played({{102, 103, 2, 0}}), Played({{103, 101, 4, 0}})},
         {103, 101, 102, 104}},
        {"their meeting, also with another between them",
         {Played({{102, 101, 1, 0}}), Played({{101, 104, 5, 0}}), Played({{103, 104, 2, 0}})},
         {103, 102, 101, 104}},
        {"goal difference, then goals", {Played({{101, 103, 2, 0}, {102, 104, 3, 1}})}, {102, 101, 104, 103}},
        {"strength", {Played({{101, 102, 1, 1}, {103, 104, 1, 1}})}, {104, 103, 102, 101}},
        {"an unplayed match changes nothing", {Played({{101, 104, -1, 0}})}, {104, 103, 102, 101}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        const Calendario calendar(one.matchdays);
        Clasificacion table(small.ids, 1);
        for (const Jornada& matchday : one.matchdays) table.UpdateClasificacion(matchday, calendar);
        EXPECT_EQ(Order(table), one.order);
    }
}

TEST(Clasificacion, TellsMovesAndNeighbours) {
    const SmallWorld small({50, 60, 70});
    const std::vector<Jornada> matchdays{Played({{103, 102, 1, 0}}), Played({{101, 103, 3, 0}})};
    const Calendario calendar(matchdays);
    Clasificacion table(small.ids, 1);
    for (const Jornada& matchday : matchdays) table.UpdateClasificacion(matchday, calendar);
    EXPECT_THAT(Order(table), ElementsAre(101, 103, 102));
    EXPECT_EQ(table.DatosClasificacion()[0].DiferenciaPosicion, 1);
    EXPECT_EQ(table.DatosClasificacion()[1].DiferenciaPosicion, -1);
    EXPECT_EQ(table.GetRivalDirecto(101), 103);
    EXPECT_EQ(table.GetRivalDirecto(102), 103);
    EXPECT_EQ(table.GetClasificationPosition(999), -1);
}

static CompeticionData Data(TipoCompeticion kind, FormatoPartidos format, std::vector<int> teams = {}) {
    return {.tipoCompeticion = kind,
            .id = 7,
            .nacionID = 1,
            .equipos = std::move(teams),
            .formatoPartidos = format,
            .semanaInicio = 3};
}

TEST(Liga, LeavesTheUsersMatchToHim) {
    SmallWorld small({50, 50, 50, 50});
    small.career.side = {.equipoID = 102, .nacionID = 1};
    const auto playOnce = [&](bool himself) {
        Liga league(Data(TipoCompeticion::Liga, FormatoPartidos::IdaVuelta, small.ids), 1);
        league.GenerarCalendario();
        const auto own = league.GetSiguienteEncuentroJugador();
        if (himself) own->SetResultado(17, 17);
        league.SimularSiguienteJornada();
        for (const auto& match : league.Calendario()->EncuentrosDe(1)) EXPECT_TRUE(match->EncuentroJugado());
        return own;
    };
    EXPECT_EQ(playOnce(true)->GolesLocal(), 17);
    EXPECT_LT(playOnce(false)->GolesLocal(), 17) << "without him";

    small.career.side.winMatch = true;
    EXPECT_EQ(playOnce(true)->GetWinningTeam(), 102);
    small.career.side.winMatch = false;
    small.career.side.loseMatch = true;
    EXPECT_EQ(playOnce(false)->GetLooserTeam(), 102);
}

TEST(Liga, RunsFromItsFirstWeekToItsEndAndStartsAgain) {
    const SmallWorld small({50, 50, 50, 50});
    Liga league(Data(TipoCompeticion::Liga, FormatoPartidos::IdaVuelta, small.ids), 1);
    league.GenerarCalendario();
    EXPECT_EQ(league.GetFixtureFromGlobalWeek(2), -1);
    EXPECT_EQ(league.GetFixtureFromGlobalWeek(3), 1);
    EXPECT_EQ(league.GetFixtureFromGlobalWeek(8), 6);
    EXPECT_EQ(league.GetFixtureFromGlobalWeek(9), -1);
    for (int matchday = 1; matchday <= 7; ++matchday) league.SimularSiguienteJornada();  // one too many
    EXPECT_TRUE(league.CompeticionFinalizada());
    EXPECT_EQ(league.Clasificacion()->DatosClasificacion()[0].PartidosJugados, 6);
    league.Clear();
    EXPECT_FALSE(league.Calendario() || league.Clasificacion() || league.CompeticionComenzada());
    EXPECT_EQ(league.EquiposCompeticion().size(), 4U);

    Liga empty(Data(TipoCompeticion::Liga, FormatoPartidos::IdaVuelta), 1);
    ExpectedLog warning("no tiene equipos asignados");
    empty.GenerarCalendario();
}

TEST(CompeticionBase, ColoursPositionsByWhereTheyLead) {
    const SmallWorld small({50});
    for (const int league : {1, 2}) {
        CompeticionData data = Data(TipoCompeticion::Liga, FormatoPartidos::IdaVuelta);
        data.id = league;
        (*small.world.SharedCompeticiones())[league] = std::make_shared<Liga>(data, league);
    }
    struct Case {
        std::vector<std::array<int, 2>> rules;  // position, destination
        std::string colours;                    // of the positions from 1
    };
    const Case cases[] = {
        {{{1, 350}, {2, 350}, {3, 350}, {4, 350}, {5, 360}, {6, 360}, {18, 2}, {19, 2}, {20, 2}},
         "111122...........333"},
        {{{1, 350}, {2, 360}, {3, 380}, {4, 2}, {5, 2}}, "12233"},
        {{{9, 2}, {10, 2}}, ".........."},
        {{{10, 2}, {2, 1}, {1, 1}, {100, 5}}, "11.......3"},
    };
    for (const Case& one : cases) {
        Liga league(Data(TipoCompeticion::Liga, FormatoPartidos::IdaVuelta), 1);
        for (const auto& [position, destination] : one.rules)
            league.AddPromocionAlFinalizar(std::make_shared<Promocion>(7, position, destination));
        std::string colours;
        for (int position = 1; position <= static_cast<int>(one.colours.size()); ++position)
            colours += "123."[static_cast<int>(league.GetPromotionColor(position))];
        EXPECT_EQ(colours, one.colours);
    }
}

TEST(FaseGrupos, SpreadsPotsOfStrengthOverTheGroups) {
    const SmallWorld small({90, 10, 80, 20, 70, 30, 60});
    FaseGrupos phase(Data(TipoCompeticion::FaseGruposNacional, FormatoPartidos::PartidoUnico, small.ids), 2);
    phase.GenerarCalendario();
    for (const auto [first, second] : {std::pair{101, 103}, {105, 107}, {106, 104}})
        EXPECT_NE(phase.BuscarGrupoDeEquipo(first), phase.BuscarGrupoDeEquipo(second));
    EXPECT_EQ(phase.JornadasTotales(), 3);
    while (!phase.CompeticionFinalizada()) phase.SimularSiguienteJornada();
    for (const Grupo& group : phase.Grupos())
        EXPECT_EQ(group.Clasificacion()->DatosClasificacion()[0].PartidosJugados,
                  static_cast<int>(group.Equipos().size()) - 1);
}

TEST(FaseGrupos, SendsNotAllOfEuropesRunnersUpToTheWorldCup) {
    const SmallWorld small({50, 50});
    CompeticionData data = Data(TipoCompeticion::FaseGruposNacional, FormatoPartidos::PartidoUnico);
    data.id = CompetitionId::WorldGroups;
    const auto finals = std::make_shared<FaseGrupos>(data, 1);
    (*small.world.SharedCompeticiones())[data.id] = finals;
    FaseGrupos qualifying(Data(TipoCompeticion::FaseGruposNacional, FormatoPartidos::PartidoUnico, small.ids), 1);
    qualifying.AddPromocionAlFinalizar(std::make_shared<Promocion>(7, 2, CompetitionId::EuropesRunnersUp));
    qualifying.GenerarCalendario();
    qualifying.SimularSiguienteJornada();
    const int second = qualifying.PosicionDe(101) == 2 ? 101 : 102;
    EXPECT_FALSE(qualifying.DestinoDe(second));
    finals->AddEquipo(second);
    EXPECT_EQ(qualifying.DestinoDe(second), finals.get());
}

TEST(FaseEliminatoria, DecidesATieByGoalsThenGoalsAway) {
    const SmallWorld small({50, 50});
    struct Case {
        std::array<int, 2> first, second;  // home and away goals of the legs; 102 is at home in the second
        bool decided;
    };
    for (const Case& one : {Case{{2, 0}, {1, 0}, true},
                            {{2, 1}, {1, 0}, true},
                            {{1, 1}, {1, 1}, false},
                            {{0, 0}, {0, 0}, false},
                            {{1, 1}, {0, 0}, true}}) {
        const Calendario calendar(
            {Played({{101, 102, one.first[0], one.first[1]}}), Played({{102, 101, one.second[0], one.second[1]}})});
        const FaseEliminatoria tie(
            Data(TipoCompeticion::FaseEliminatoriaNacional, FormatoPartidos::IdaVuelta, small.ids),
            TipoCalendarioEliminatorio::Aleatorio, calendar, {}, {});
        EXPECT_EQ(tie.CheckResultadoEliminatoria(101, 102), one.decided);
    }
}

TEST(FaseEliminatoria, SendsOnWinnersAndWhoHadNoMatch) {
    const SmallWorld small({50, 50, 50, 50, 50});
    for (const FormatoPartidos format : {FormatoPartidos::PartidoUnico, FormatoPartidos::IdaVuelta})
        for (int round = 0; round < 50; ++round) {
            FaseEliminatoria cup(Data(TipoCompeticion::FaseEliminatoriaNacional, format, small.ids),
                                 TipoCalendarioEliminatorio::Aleatorio);
            cup.GenerarCalendario();
            EXPECT_EQ(cup.Ronda(), RondaFaseEliminatoria::Cuartos);
            EXPECT_EQ(cup.CanFinishInDraw(), format == FormatoPartidos::IdaVuelta);
            while (!cup.CompeticionFinalizada()) cup.SimularSiguienteJornada();
            EXPECT_FALSE(cup.CanFinishInDraw());
            ASSERT_EQ(cup.EquiposClasificados().size(), 3U);
            for (std::size_t i = 0; i < 2; ++i) {
                int goals = 0;  // of the winner minus those of the loser
                for (const Jornada& leg : cup.Calendario()->Encuentros()) {
                    const int difference = leg[i]->GolesLocal() - leg[i]->GolesVisitante();
                    goals += leg[i]->EquipoLocalID() == cup.EquiposClasificados()[i] ? difference : -difference;
                }
                EXPECT_GE(goals, 0);
                const Encuentro& last = *cup.Calendario()->Encuentros().back()[i];
                if (goals == 0 && (format == FormatoPartidos::PartidoUnico || last.HasShootOut()))
                    EXPECT_EQ(last.GetWinningTeam(), cup.EquiposClasificados()[i]) << "on penalties";
            }
            for (const auto& match : cup.Calendario()->EncuentrosDe(1))
                EXPECT_FALSE(match->Plays(cup.EquiposClasificados()[2]));
        }
}

TEST(CompetitionsGroup, CountsTheStagesAheadOfATeam) {
    const SmallWorld small({50, 50});
    auto& competitions = *small.world.SharedCompeticiones();
    for (const auto& [id, week, stage, team] :
         {std::array{1, 20, 3, 0}, {2, 5, 1, 101}, {3, 10, 2, 0}, {4, 10, 2, 0}}) {
        CompeticionData data =
            Data(TipoCompeticion::FaseEliminatoriaNacional, FormatoPartidos::PartidoUnico, small.ids);
        data.id = id;
        data.semanaInicio = week;
        data.phaseID = stage;
        if (!team) data.equipos = {102};
        competitions[id] = std::make_shared<FaseEliminatoria>(data, TipoCalendarioEliminatorio::Aleatorio);
        competitions[id]->GenerarCalendario();
    }
    CompetitionsGroup cup(20);
    for (int id : {1, 2, 3, 4}) cup.AddPhase(id);
    EXPECT_THAT(cup.CompetitionPhases(), ElementsAre(2, 3, 4, 1));
    EXPECT_EQ(cup.CalculateStagesCount(), 3);
    EXPECT_EQ(cup.CalculateStartingPhase(101), 2);
    EXPECT_EQ(cup.CalculateMatchesToFinish(101), 2);  // one of the two in week 10, and the final
}

TEST(Statistics, CountOnlyWhatHePlayed) {
    Statistics career;
    career.UpdateStatistics({{3, 5, 1, 30, 12}, 2, Statistics::MATCH_WON, 10});
    career.UpdateStatistics({{0, 2, 0, 0, 40}, 1, Statistics::MATCH_DRAW, 5});
    career.UpdateStatistics({.result = Statistics::MATCH_LOST});
    EXPECT_EQ(career, (Statistics{.Matches = 2,
                                  .Goals = 3,
                                  .Hattricks = 1,
                                  .Passes = 7,
                                  .Assists = 1,
                                  .Starman = 1,
                                  .CumulativeScore = 15,
                                  .BestGoal = 30,
                                  .BestPass = 40,
                                  .MatchesWon = 1,
                                  .MatchesDraw = 1,
                                  .MatchesLost = 1}));
    EXPECT_EQ(career.AverageScore(), 7.5F);

    CompetitionStatistics cup;
    cup.UpdateStatistics({{.goals = 1}, CompetitionStatistics::StartingPlayer, Statistics::MATCH_WON, 7});
    cup.UpdateStatistics({.statusConvocado = CompetitionStatistics::NotCalled});
    EXPECT_EQ(cup.Matches, 2);
    EXPECT_EQ(cup.AverageScore(), 7);
}
