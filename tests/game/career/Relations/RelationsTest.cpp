#include "game/career/Competitions/Temporada.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/World/CompetitionIds.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

using RelationsTest = CareerTest;

TEST_F(RelationsTest, ValuesStayWithinTheirBounds) {
    RelacionesMNG& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::COACH, 100);
    relations.IncrementarRelacion(RelacionesMNG::SPONSORS, 30);
    relations.IncrementarRelacion(RelacionesMNG::SPONSORS, -100);
    EXPECT_EQ(relations.Entrenador(), 75);
    EXPECT_EQ(relations.getPatrocinadores(), 0);
    EXPECT_EQ(relations.GetMaxRelationship(), RelacionesMNG::COACH);
    EXPECT_EQ(relations.getListRelacionesEnabled().size(), 3U);
    // Not in the national squad: its relations count nothing.
    EXPECT_EQ(relations.getFansSeleccion(), 0);
    EXPECT_EQ(relations.getFansSeleccionWithoutBonus(), 50);
}

TEST_F(RelationsTest, LuxuryLiftsThemAboveTheirTop) {
    RelacionesMNG& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::FANS, 100);
    for (const auto& [name, good] : The<LujoMNG>().getLuxuryItems()) The<LujoMNG>().RegalarItem(name);
    EXPECT_GT(relations.getFansClub(), 75);
    EXPECT_EQ(relations.getFansClubWithoutBonus(), 75);
}

TEST_F(RelationsTest, ADefaultAverageCountsFivePeople) {
    RelacionesMNG& relations = The<RelacionesMNG>();
    for (const char* key : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS, RelacionesMNG::SPONSORS})
        relations.IncrementarRelacion(key, 100);
    EXPECT_EQ(relations.GetPromedioRelacionesClub(), 65);
    EXPECT_EQ(relations.ShownAverage(), 100) << "as his pages tell it";
    EXPECT_FALSE(relations.CouldBeLikedBetter());
    Player().SetConvocadoSeleccion(true);
    EXPECT_TRUE(relations.CouldBeLikedBetter()) << "by his country";
    EXPECT_TRUE(relations.HasMaxRelationShips()) << "at his club, for which he plays next";
    relations.IncrementarRelacion(RelacionesMNG::SPONSORS, -50);
    EXPECT_FALSE(relations.HasMaxRelationShips());
}

TEST_F(RelationsTest, NobodyIsLikedBySponsorsThatStayedOnAnotherDevice) {
    The<RelacionesMNG>().IncrementarRelacion(RelacionesMNG::SPONSORS, 50);
    Restart();
    EXPECT_EQ(The<RelacionesMNG>().getPatrocinadores(), 0);
}

TEST_F(RelationsTest, PagesTellAChangeAsTheBarsWillMove) {
    const std::tuple<const char*, float, int> cases[] = {
        {RelacionesMNG::COACH, -20, -26},  // 66 to 40
        {RelacionesMNG::COACH, 5, 7},
        {RelacionesMNG::COACH, 100, 34},
        {RelacionesMNG::SPONSORS, 15, 15},
    };
    for (const auto& [key, points, change] : cases) {
        RelacionesMNG& relations = The<RelacionesMNG>();
        relations.LoadData(0);
        const int before = relations.ShownPercent(key);
        EXPECT_EQ(relations.ShownChange(key, points), change) << key << points;
        relations.IncrementarRelacion(key, points);
        EXPECT_EQ(relations.ShownPercent(key) - before, change) << key << points;
        relations.ResetData();
    }
}

TEST_F(RelationsTest, SponsorsComeEveryTenMatchesAndLeaveWithTheFans) {
    PatrocinadoresMNG& sponsors = The<PatrocinadoresMNG>();
    RelacionesMNG& relations = The<RelacionesMNG>();
    Player().SetLevel(5);
    EXPECT_EQ(sponsors.CheckSponsors(), 0);  // too early in the career
    TemporadaData data = The<CompetitionManager>().TemporadaActual()->Data();
    const auto playMatches = [&](int count) {
        for (int i = 0; i < count; ++i) The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    };
    playMatches(10);
    ASSERT_GE(The<CompetitionManager>().TemporadaActual()->PartidosAcumulados(), 10);
    EXPECT_EQ(sponsors.CheckSponsors(), 1);
    EXPECT_EQ(relations.getPatrocinadores(), 50);
    EXPECT_EQ(sponsors.getTotalBonus(), 25);
    EXPECT_EQ(sponsors.CheckSponsors(), 0);
    playMatches(10);
    EXPECT_EQ(sponsors.CheckSponsors(), 1);
    relations.IncrementarRelacion(RelacionesMNG::SPONSORS, -100);
    EXPECT_EQ(relations.getPatrocinadores(), 1) << "he can win back those who still pay him";
    relations.IncrementarRelacion(RelacionesMNG::FANS, -100);
    EXPECT_EQ(sponsors.CheckSponsors(), -1);
    EXPECT_EQ(sponsors.CheckSponsors(), -1);
    EXPECT_EQ(sponsors.getTotalDesbloqueados(), 0);
    EXPECT_EQ(relations.getPatrocinadores(), 0);
}

// Three sponsors stay with whom his club loves, whatever his country thinks, and one leaves as he was warned.
TEST_F(RelationsTest, SponsorsListenToTheFansOfHisClub) {
    PatrocinadoresMNG& sponsors = The<PatrocinadoresMNG>();
    RelacionesMNG& relations = The<RelacionesMNG>();
    Player().SetLevel(5);
    relations.IncrementarRelacion(RelacionesMNG::FANS, 100);
    while (sponsors.getTotalDesbloqueados() < 3) {
        for (const auto& [name, good] : Shop().GetLuxury()) The<LujoMNG>().RegalarItem(name);
        ASSERT_FALSE(The<CompetitionManager>().TemporadaActual()->TemporadaJugadorFinalizada());
        The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
        sponsors.CheckSponsors();
    }
    Player().SetConvocadoSeleccion(true);
    relations.IncrementarRelacion(RelacionesMNG::NAT_FANS, -100);
    while (!The<CompetitionManager>().TemporadaActual()->TemporadaJugadorFinalizada())
        The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    The<PartidoMNG>().SetCompeticionYEncuentro(*The<DataManager>().Competiciones().Find(CompetitionId::WorldGroups),
                                               nullptr);
    ASSERT_LT(relations.getFansValue(), 30);
    const struct {
        float fans;
        int level;
        bool leaves;
    } cases[] = {
        {75, 5, false},
        {75, 3, false},  // at which they expect more than anybody can be loved
        {50, 8, false},
        {53, 5, true},
    };
    for (const auto& [fans, level, leaves] : cases) {
        for (const auto& [name, good] : Shop().GetLuxury()) good->ResetDurRest();
        Player().SetLevel(level);
        relations.IncrementarRelacion(RelacionesMNG::FANS, fans - relations.Fans());
        EXPECT_EQ(sponsors.IsOneLeaving(), leaves) << fans << " at level " << level;
        EXPECT_EQ(sponsors.CheckSponsors() == -1, leaves) << fans << " at level " << level;
    }
    sponsors.ResetLastJornadaCambioEquipoSponsorCheck();
    relations.IncrementarRelacion(RelacionesMNG::FANS, -100);
    EXPECT_FALSE(sponsors.IsOneLeaving()) << "they give him time at a new club";
}

TEST_F(RelationsTest, AfterTheSeasonsLastMatchThoseOfThatMatchCount) {
    RelacionesMNG& relations = The<RelacionesMNG>();
    CompetitionManager& competitions = The<CompetitionManager>();
    relations.IncrementarRelacion(RelacionesMNG::NAT_FANS, 20);
    Player().SetConvocadoSeleccion(true);
    for (const auto& [id, competition] : The<DataManager>().Competiciones())
        if (competition->IsCompeticionSelecciones()) The<PartidoMNG>().SetCompeticionYEncuentro(competition, nullptr);
    ASSERT_TRUE(The<PartidoMNG>().getCurrentCompetition());
    EXPECT_EQ(relations.getFansValue(), 50) << "his club plays next";
    while (!competitions.TemporadaActual()->TemporadaJugadorFinalizada())
        competitions.SimularSiguienteJornadaWithoutSave();
    EXPECT_EQ(relations.getFansValue(), 70);
}
