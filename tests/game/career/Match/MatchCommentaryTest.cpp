#include "game/career/Match/MatchCommentary.h"

#include "tests/game/CareerTest.h"

using namespace kickvane;

using MatchCommentaryTest = CareerTest;

TEST_F(MatchCommentaryTest, TellsTheMinuteOnceAndWhoItIsAbout) {
    MatchClock clock;
    MatchCommentary commentary(clock);
    std::string heard;
    commentary.OnSoundCallback.Add([&](MatchSound sound) { heard += sound == MatchSound::Boos ? "boo" : "?"; });
    clock.SetMinute(37);
    const int club = Player().EquipoID();
    commentary.AgregarJugada("K_PARTIDO_FREEKICK", club);
    EXPECT_EQ(commentary.MinutoJugada(), "37'");
    EXPECT_TRUE(commentary.TextosJugada()[0].contains(The<DataManager>().GetEquipo(club).Nombre()));
    commentary.AgregarJugada("K_PARTIDO_PLAYERON", -1, Comment::Boo);
    EXPECT_EQ(commentary.MinutoJugada(), "");
    EXPECT_TRUE(commentary.TextosJugada()[1].contains("Alex"));
    EXPECT_EQ(heard, "boo");

    clock.SetMinute(120);
    clock.Enter(MatchClock::ShootOut);
    commentary.AgregarJugada("K_PARTIDO_PLAYERON", -1);
    EXPECT_EQ(commentary.MinutoJugada(), "") << "kicks have none";
}
