#include "game/Match/PartidoMNG.h"

#include <set>
#include "game/Career/PlayerMNG.h"
#include "game/CompetitionSystem/Encuentro.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Match/OvGameEventsMNG.h"
#include "tests/game/Career/CareerTest.h"
#include "tools/career/QuickMatch.h"

using namespace kickvane;

namespace {

class MatchTest : public CareerTest {
protected:
    PartidoMNG& Match() { return The<PartidoMNG>(); }
    Temporada& Season() { return *The<CompetitionManager>().TemporadaActual(); }
};

}  // namespace

TEST_F(MatchTest, LeadsFromKickOffToTheNextMatchday) {
    const int energy = Player().EnergyPieces();
    ASSERT_TRUE(QuickMatch::Play());
    EXPECT_EQ(Match().iMatchMinute, 90);
    EXPECT_EQ(Match().GetRivalTeamGoals(), Match().PlannedScore()[1]);
    const auto fixture = Match().getCurrentEncuentro();
    EXPECT_FALSE(fixture->EncuentroJugado());
    QuickMatch::Leave();

    EXPECT_TRUE(fixture->EncuentroJugado());
    EXPECT_EQ(Player().EnergyPieces(), energy - 4) << "once, however many chances he had";
    EXPECT_NE(Season().GetSiguienteEncuentroJugador(), fixture);
    EXPECT_EQ(The<DataManager>().CurrentSeasonStats().Matches, 1);
    EXPECT_GT(Match().getExperiencia(), 0);
    EXPECT_GT(Match().getCoinsTotal(), 0);
    const int rest = Match().GetEnergyRestDay();
    EXPECT_EQ(rest, Match().GetEnergyRestDay()) << "drawn once";

    Restart();
    EXPECT_EQ(The<DataManager>().CurrentSeasonStats().Matches, 1);
    EXPECT_EQ(Season().PartidosAcumulados(), 1);
}

TEST_F(MatchTest, AnAbandonedMatchStartsAgainAtNil) {
    Player().CheckStatusConvocado();
    Match().StartMatch();
    Match().getCurrentEncuentro()->SetGolesLocal(3);
    CareerGame::Frames(30);
    Restart();
    Player().CheckStatusConvocado();
    Match().StartMatch();
    EXPECT_EQ(Match().getHomeScore() + Match().getAwayScore(), 0);
    EXPECT_EQ(Season().PartidosAcumulados(), 0);
}

TEST_F(MatchTest, ShootOutsHaveAWinnerAndOneKickOfHis) {
    int kicks = 0, goals = 0;
    Match().OnPenaltyLaunchCallback.Add([&](int, bool scored) { ++kicks, goals += scored; });
    Match().DEBUG_PENALTIES = true;
    for (int shootOuts = 0, matches = 0; shootOuts < 5 && matches < 40; ++matches) {
        kicks = goals = 0;
        Player().AddEnergyPieces(20);
        ASSERT_TRUE(QuickMatch::Play());
        if (kicks > 0) {
            ++shootOuts;
            EXPECT_LE(kicks, 10);
            EXPECT_EQ(kicks % 2, 0) << "both sides shoot equally often";
            EXPECT_EQ(goals, Match().PenaltyGoalsHome + Match().PenaltyGoalsVisitor);
            // The goals of the shoot-out are part of the score, so that the fixture knows who won.
            EXPECT_EQ(Match().getHomeScore() - Match().getAwayScore(),
                      Match().PenaltyGoalsHome - Match().PenaltyGoalsVisitor);
        }
        EXPECT_NE(Match().GetGoalsDifference(), 0);
        QuickMatch::Leave();
    }
    EXPECT_GT(kicks, 0) << "forty matches without a shoot-out";
}

TEST_F(MatchTest, PaysOnePlayOnce) {
    Player().CheckStatusConvocado();
    Match().StartMatch();
    Match().SetPlayerAsAttackTeam();
    const int before = Match().GetPlayerTeamGoals();
    Match().SubscribeEvents();  // as a play does that the fans boo away
    Match().PredefinedChanceForPlayer("jugadaarea_0/1");
    EXPECT_TRUE(Match().IsMiniJuegoTime());
    OvGameEventsMNG::Instance().MatchEventResults(OvGameEvents::Gol);
    OvGameEventsMNG::Instance().OnResultCallback(static_cast<int>(OvGameEvents::Gol));
    EXPECT_EQ(Match().GetPlayerTeamGoals(), before + 1);
    EXPECT_EQ(Match().getPlayerGoles(), 1);
    EXPECT_FALSE(Match().IsMiniJuegoTime());
    OvGameEventsMNG::Instance().OnResultCallback(static_cast<int>(OvGameEvents::Gol));
    Match().FinishPlay();
    EXPECT_EQ(Match().getPlayerGoles(), 1);
}

TEST_F(MatchTest, TellsTheMinuteOnce) {
    Player().CheckStatusConvocado();
    Match().StartMatch();
    Match().LimpiarJugada();
    Match().iMatchMinute = 37;
    Match().AgregarJugada("K_PARTIDO_FREEKICK", Match().MiEquipo);
    EXPECT_EQ(Match().MinutoJugada(), "37'");
    EXPECT_NE(Match().TextosJugada()[0].find(The<DataManager>().GetEquipo(Match().MiEquipo).Nombre()),
              std::string::npos);
    Match().AgregarJugada("K_PARTIDO_PLAYERON", -1);
    EXPECT_EQ(Match().MinutoJugada(), "");
    EXPECT_NE(Match().TextosJugada()[1].find("Alex"), std::string::npos);
}

TEST_F(MatchTest, NamesEveryPlayBeforeOneComesAgain) {
    std::set<int> seen;
    for (int i = 0; i < 4; ++i) seen.insert(Match().CheckJugadaRepetida(4, "jugadapase_1"));
    EXPECT_EQ(seen, (std::set{1, 2, 3, 4}));
    EXPECT_EQ(Match().CheckJugadaRepetida(0, "jugadapase_2"), 1);
    EXPECT_EQ(Match().CheckJugadaRepetida(1, "jugadapenalti"), 1);
}

TEST_F(MatchTest, CountsAMissedMatchByItsRealResult) {
    Player().SetEnergyPiecesWithoutSave(0);
    ASSERT_EQ(Player().CheckStatusConvocado(), 0);
    Match().StartMatchNoConvocated();
    const auto fixture = Match().getCurrentEncuentro();
    The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    ASSERT_TRUE(fixture->EncuentroJugado());
    const Statistics& stats = The<DataManager>().CurrentSeasonStats();
    const int lead = Match().GetGoalsDifference();
    EXPECT_EQ(stats.MatchesWon, lead > 0);
    EXPECT_EQ(stats.MatchesDraw, lead == 0);
    EXPECT_EQ(stats.MatchesLost, lead < 0);
    EXPECT_EQ(stats.Matches, 0) << "it isn't one of his";
}
