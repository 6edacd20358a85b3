#include "engine/scene/Template.h"
#include "game/career/Player/EnergyOverTimeMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/LujoMNG.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;
using engine::Clock;
using engine::TimeSpan;

namespace {

class EnergyTest : public CareerTest {
protected:
    EnergyTest() { Player().AddEnergyPieces(20); }
    static EnergyOverTimeMNG& Energy() { return The<EnergyOverTimeMNG>(); }
    static void Wait(double minutes) { CareerGame::PassTime(TimeSpan::Minutes(minutes)); }
};

}  // namespace

TEST_F(EnergyTest, ItComesBackInWholeIntervals) {
    Player().AddEnergyPieces(-12);
    Wait(95);
    EXPECT_EQ(Player().EnergyPieces(), 20);
    Player().AddEnergyPieces(-14);
    EXPECT_NEAR(Energy().GetSecondsUntilEnergyFull(), 4 * 1800, 310);
}

TEST_F(EnergyTest, PartOfAnIntervalIsKept) {
    Player().AddEnergyPieces(-20);
    Wait(45);
    EXPECT_EQ(Player().EnergyPieces(), 4);
    EXPECT_NEAR(Energy().RemainingSeconds(), 15 * 60, 5);
    Wait(15);
    EXPECT_EQ(Player().EnergyPieces(), 8);
}

TEST_F(EnergyTest, ItComesBackWhileTheGameIsClosed) {
    Player().AddEnergyPieces(-20);
    const engine::DateTime later = Clock::Now() + TimeSpan::Minutes(61);
    m_game.reset();
    m_folder.Enter();
    m_game = std::make_unique<CareerGame>(".", 1, later);
    m_game->LoadCareer();
    Energy().CheckRecovery();
    EXPECT_EQ(Player().EnergyPieces(), 8);
}

// Another time zone gives and takes nothing; a clock that was wrong costs no more than one interval.
TEST_F(EnergyTest, ClocksThatJump) {
    Player().AddEnergyPieces(-20);
    The<RewardsMNG>().QuickReward = false;
    const engine::DateTime utc = Clock::UtcNow();
    for (const int zone : {9, -8}) {
        Clock::SetNow(utc + TimeSpan::Hours(zone), TimeSpan::Hours(zone));
        Energy().CheckRecovery();
        EXPECT_EQ(Player().EnergyPieces(), 0) << "zone " << zone;
        EXPECT_NEAR(Energy().RemainingSeconds(), 1800, 5) << "zone " << zone;
    }
    Clock::SetNow(utc + TimeSpan::Days(365));
    Energy().CheckRecovery();
    EXPECT_EQ(Player().EnergyPieces(), 20);
    Player().AddEnergyPieces(-20);
    Clock::SetNow(utc);
    EXPECT_NEAR(Energy().RemainingSeconds(), 1800, 5);
    Wait(31);
    EXPECT_EQ(Player().EnergyPieces(), 4);
}

TEST_F(EnergyTest, LuxuryShortensTheWait) {
    const auto good =
        std::ranges::find_if(Shop().GetLuxury(), [](const auto& one) { return one.second->Energy() > 0; });
    Player().AddCoins(good->second->Price());
    ASSERT_TRUE(The<LujoMNG>().ComprarItem(good->first));
    Player().AddEnergyPieces(-20);
    Wait(30.1 - good->second->Energy());
    EXPECT_EQ(Player().EnergyPieces(), 4);
}

TEST_F(EnergyTest, UnlimitedEnergyEndsOnTime) {
    DrinksManager& drinks = The<DrinksManager>();
    Player().AddEnergyPieces(-5);
    drinks.RewardInfiniteEnergy(60);
    drinks.RewardInfiniteEnergy(30);
    Player().AddEnergyPieces(-4);
    EXPECT_EQ(Player().EnergyPieces(), 20);
    Wait(89);
    EXPECT_TRUE(drinks.EnergyBuffActive());
    Restart();
    EXPECT_TRUE(The<DrinksManager>().EnergyBuffActive());  // the clock is back at noon
    Wait(91);
    EXPECT_FALSE(The<DrinksManager>().EnergyBuffActive());
    Player().AddEnergyPieces(-4);
    EXPECT_EQ(Player().EnergyPieces(), 16);
}

TEST_F(EnergyTest, AWrongClockNeitherStretchesNorEndsUnlimitedEnergy) {
    const engine::DateTime utc = Clock::UtcNow();
    Clock::SetNow(utc + TimeSpan::Days(365));
    The<DrinksManager>().RewardInfiniteEnergy(60);
    Restart();  // on a clock that is right again
    DrinksManager& drinks = The<DrinksManager>();
    EXPECT_TRUE(drinks.EnergyBuffActive());
    Wait(61);
    EXPECT_FALSE(drinks.EnergyBuffActive());

    const engine::DateTime bought = Clock::UtcNow();
    drinks.RewardInfiniteEnergy(60);
    for (const int minutes : {-365 * 24 * 60, 59}) {
        Clock::SetNow(bought + TimeSpan::Minutes(minutes));
        drinks.LoadData(0);
        CareerGame::Frames(120);
        EXPECT_TRUE(drinks.EnergyBuffActive()) << minutes;
    }
}

TEST_F(EnergyTest, TheOlderCounterOnlyKeepsItsFile) {
    engine::Template::FromText("<template><EnergyRecoveryMNG/></template>")->Instantiate();
    CareerGame::Frames(2);
    The<ProfileManager>().OnProfileLoadedCallback(0);
    EXPECT_TRUE(engine::Files::Exists(PathOf("EnergyRecovery")));
}
