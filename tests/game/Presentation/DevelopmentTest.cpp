#include "game/CompetitionSystem/Temporada.h"
#include "game/Presentation/Development/DebugOptions.h"
#include "game/Presentation/Development/TestingDataMNG.h"
#include "tests/game/Career/CareerTest.h"

using namespace kickvane;

TEST_F(CareerTest, TheRecorderCountsBetweenItsRows) {
    auto* recorder = TestingDataMNG::Instance();
    recorder->CaptureData = true;
    Player().AddCoins(250);
    Player().AddCoins(-100);
    for (int result : {1, -1, 0}) {
        recorder->SaveMatchResult(result);
        recorder->CaptureDataSnapshot();
    }
    const auto& first = recorder->CapturedData.front();
    const auto last = recorder->GetCurrentData();
    EXPECT_EQ(first.MonedasIngresadas, 250);
    EXPECT_EQ(first.MonedasGastadas, 100);
    EXPECT_EQ(last.MonedasIngresadas, 0);
    EXPECT_EQ(last.PartidosGanados, 1);
    EXPECT_EQ(last.PartidosPerdidos, 1);
    EXPECT_EQ(last.PartidosEmpatados, 1);
    EXPECT_TRUE(recorder->Csv().starts_with("MonedasIngresadas,MonedasGastadas,"));
    EXPECT_EQ(std::ranges::count(recorder->Csv(), '\n'), 4);
}

TEST_F(CareerTest, ShortcutsLeaveASoundCareer) {
    DebugOptions& options = DebugOptions::Current();
    options.DecreaseLevel();
    EXPECT_EQ(Player().Level(), 1);
    options.IncreaseLevel();
    EXPECT_EQ(Player().Level(), 2);
    options.DecreaseLevel();
    EXPECT_EQ(Player().Level(), 1);

    options.WeekToGo = 12;
    options.GoToWeek();
    const Temporada& season = *The<CompetitionManager>().TemporadaActual();
    EXPECT_GE(season.SemanaActualJugador(), 12);
    options.FinishSeason();
    EXPECT_GE(season.SemanaActualJugador(), season.CalendarioJugador().rbegin()->first);
    Restart();
    EXPECT_EQ(Player().Level(), 1);
}
