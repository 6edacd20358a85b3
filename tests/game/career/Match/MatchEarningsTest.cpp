#include "game/career/Match/MatchEarnings.h"

#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

using MatchEarningsTest = CareerTest;

TEST_F(MatchEarningsTest, HoldTheTermsOfTheirMatch) {
    The<AgentePersonalMNG>().RegalarAgente("AgentPro", 1);
    const auto& contract = *The<ProgressionMNG>().GetContract();
    MatchEarnings earnings;
    earnings.Count({.goals = 2, .assists = 1});
    const int coins = contract.CurrentSalary + 2 * contract.CurrentGoalsBonus + contract.CurrentAssistsBonus,
              agents = earnings.getCoinsTotalAgente();
    EXPECT_EQ(earnings.getCoinsTotal(), coins) << "no sponsor pays a beginner";
    EXPECT_GT(agents, 0);
    The<AgentePersonalMNG>().RestarJornada();
    ASSERT_FALSE(The<AgentePersonalMNG>().hasAgente());
    EXPECT_EQ(earnings.getCoinsTotalAgente(), agents) << "whose last match it was";
    const int rest = earnings.GetEnergyRestDay();
    EXPECT_EQ(rest, earnings.GetEnergyRestDay()) << "drawn once";
}
