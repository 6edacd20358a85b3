#include <gtest/gtest.h>

#include "engine/core/Text.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;

namespace {

constexpr const char* Kit = "7,#102030,#FFFFFF,#000000,white,#11223344";

WorldTables Tables() {
    return {
        .clubs = engine::format("id,name\r\n200,North,NOR,70,1.5,-2.25,{0},10,5,0\r\n201,South,SOU,40,0,0,{0},10,5,6\n"
                                "200,Twice,TWI,1,0,0,{0},10,5,0\n202,Nowhere,NOW,50,0,0,{0},10,999,0\n",
                                Kit),
        .clubsChallenges = engine::format("300,Rival,RIV,50,0,0,{},10,0,0", Kit),
        .nations = engine::format("10,Home,HOME,60,0,0,{0},Homely,2,HO\r\n11,Away,AWAY,60,0,0,{0},Awayish,7,AW", Kit),
        .continents = "id\n2,Two,TWO,,,,50",
        .competitions =
            "id\n"
            "5,LEA,0,,10,0,1,1,0,0,,,1,3,1,,2,10,1,101\n"
            "6,CUP,0,,10,1,1,8,0,0,,,1,1,3,,0,20,1,106\n"
            "120,ASI,1,,2,1,1,10,0,4,,,4,1,1,,0,1,1,104\n"
            "7,CON,1,,2,1,1,2,0,1,,,1,1,2,,0,21,1,110\n"
            "8,OFF,1,,2,3,1,2,0,4,,,1,1,2,,0,4,1,110",
        .promotionPlaces = "parentid\n5,1,6\n5,104,7"};
}

}  // namespace

TEST(WorldTables, BecomeRecords) {
    FootballWorld world;
    world.SetTables(Tables());
    world.LoadAllCSVData();
    // Who plays in no competition is not there, and the first of two rows with one id counts.
    EXPECT_EQ(world.Equipos().Size(), 3);
    const auto& north = dynamic_cast<const Equipo&>(world.GetEquipo(200));
    EXPECT_EQ(north.Nombre(), "North");
    EXPECT_EQ(north.NacionID(), 10);
    EXPECT_EQ(north.ContinenteID(), 2);
    EXPECT_EQ(north.EstadioLatitud(), -2.25);
    EXPECT_EQ(north.TipoEquipacion(), TipoEquipacion::Lisa);
    EXPECT_EQ(north.GetLeague(), &world.GetCompeticion(5));
    EXPECT_EQ(world.GetEquipo(10).CompeticionesID(), (std::vector{10158, 120}));
    EXPECT_TRUE(dynamic_cast<const Equipo&>(**world.TeamsChallenge().Find(300)).IsChallengeTeam());
    EXPECT_EQ(world.FindTeamsByNation(10).size(), 2U);

    struct Case {
        int id;
        TipoCompeticion kind;
        FormatoPartidos format;
        std::size_t teams;
    };
    for (const Case& one :
         {Case{5, TipoCompeticion::Liga, FormatoPartidos::TresRondas, 2},
          {6, TipoCompeticion::FaseEliminatoriaNacional, FormatoPartidos::PartidoUnico, 1},
          {120, TipoCompeticion::FaseGruposInternacionalSelecciones, FormatoPartidos::PartidoUnico, 1},
          {7, TipoCompeticion::FaseEliminatoriaInternacionalClubs, FormatoPartidos::IdaVuelta, 0},
          {8, TipoCompeticion::FaseEliminatoriaInternacionalSelecciones, FormatoPartidos::NoSeJuega, 0}}) {
        const CompeticionBase& competition = world.GetCompeticion(one.id);
        EXPECT_EQ(competition.TipoCompeticion(), one.kind) << one.id;
        EXPECT_EQ(competition.FormatoPartidos(), one.format) << one.id;
        EXPECT_EQ(competition.EquiposCompeticion().size(), one.teams) << one.id;
    }
    const auto& rules = world.GetCompeticion(5).PromocionesAlFinalizar();
    ASSERT_EQ(rules.size(), 2U);
    EXPECT_EQ(rules[1]->TipoPromocion(), TipoPromocion::TodosPerdedores);
    EXPECT_EQ(rules[0], world.GetCompeticion(6).PromocionesParaComenzar()[0]);  // one record for both ends

    const auto continent = *world.Continentes().Find(2);
    world.LoadAllCSVData();
    EXPECT_EQ(*world.Continentes().Find(2), continent);
    EXPECT_NE(&world.GetEquipo(200), &north);
}

TEST(WorldTables, LeaveOutRowsThatCannotBeRead) {
    FootballWorld world;
    WorldTables tables = Tables();
    tables.clubs += "203,Short,SHO\n\n204,Word,WOR,strong,0,0," + std::string(Kit) + ",10,5,0\n";
    tables.promotionPlaces += "\n5,x,6";
    world.SetTables(tables);
    ExpectedLog missing("column 3 is missing"), empty("Clubs, line 7"), word("\"strong\" in column 3"),
        place("PromotionPlaces, line 4");
    world.LoadAllCSVData();
    EXPECT_EQ(world.Equipos().Size(), 3);
}

TEST(EquipoBase, HasStarsForItsStrength) {
    for (const auto [strength, stars] :
         {std::pair{-5, 2}, {34, 2}, {35, 3}, {44, 3}, {45, 4}, {50, 5}, {64, 6}, {65, 7}, {84, 8}, {90, 9}, {91, 10}})
        EXPECT_EQ(EquipoBase::EvaluateStarsByStrength(strength), stars) << strength;
}

TEST(OvValues, PriceMissingCoinsInGems) {
    for (const auto [coins, ratio] :
         {std::pair{-1, 0.06F}, {1000, 0.06F}, {1001, 0.05F}, {10000, 0.05F}, {10001, 0.045F}})
        EXPECT_EQ(OvValues::GetGemRatio(coins), ratio) << coins;
}
