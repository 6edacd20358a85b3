#include "game/career/Competitions/Temporada.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Testing/DebugOptions.h"
#include "game/pages/Testing/LifeTestingMNG.h"
#include "game/pages/Testing/TestingDataMNG.h"
#include "game/system/Device/QualityMNG.h"
#include "tests/game/CareerTest.h"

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
    const int lastWeek = season.CalendarioJugador().rbegin()->first;  // winning a cup's round adds further ones
    options.FinishSeason();
    EXPECT_GE(season.SemanaActualJugador(), lastWeek);
    Restart();
    EXPECT_EQ(Player().Level(), 1);
}

TEST_F(CareerTest, TheScriptedPlayerTrainsShopsAndRests) {
    auto& life = LifeTestingMNG::Required();
    const auto input = life.SetProfile(LifeTestingMNG::ProfileType::PERFIL1);
    const float power = The<HabilidadesMNG>().GetPowerWithoutItems();
    Player().AddCoins(-Player().Coins());
    Player().AddEnergyPieces(10 - Player().EnergyPieces());
    EXPECT_EQ(life.SimulateLife(input), "");
    EXPECT_GT(The<HabilidadesMNG>().GetPowerWithoutItems(), power);
    EXPECT_EQ(Player().EnergyPieces(), 9);  // a drill, a relation, and one back

    Player().AddCoins(100000);
    Player().AddGems(100);
    Player().AddEnergyPieces(-8);
    EXPECT_TRUE(life.SimulateLife(input).starts_with("Compramos un escudo de energia\n"));
    EXPECT_EQ(The<LujoMNG>().GetOwnedLuxury().size(), 1U);
}

TEST(Quality, MachinesAreRatedByMemoryProcessorAndWish) {
    const QualityMNG::Values strong{"", 3072, 8, 16000, 2048}, middling{"", 1500, 3, 6000, 512},
        weak{"", 1024, 2, 3000, 256};
    const auto tier = [](const auto& device, bool wish) { return QualityMNG::TierOf(QualityMNG::Score(device, wish)); };
    EXPECT_EQ(QualityMNG::Score(middling, true), 6);
    EXPECT_EQ(tier(strong, true), DeviceQuality::High);
    EXPECT_EQ(tier(middling, true), DeviceQuality::Medium);
    EXPECT_EQ(tier(weak, true), DeviceQuality::Low);
    EXPECT_EQ(tier(strong, false), DeviceQuality::Low);
}
