#include "game/pages/Match/OvMatch.h"

#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "engine/scene/Runtime.h"

using namespace kickvane;

namespace {

MatchResult Play(OvMatch& match) {
    match.StartMatch();
    for (int step = 0; step < 100000 && !match.MatchEnd(); ++step) engine::Runtime::Step(0.1);
    return match.CurrentResult();
}

}  // namespace

TEST(MatchResult, KeepsTheGoalDifference) {
    EXPECT_EQ((MatchResult{1, 0} - MatchResult{2, 0}), (MatchResult{0, 1}));
    EXPECT_EQ((MatchResult{3, 1} - MatchResult{0, 2}), (MatchResult{4, 0}));
    EXPECT_EQ((MatchResult{0, 0} - MatchResult{2, 3}), (MatchResult{1, 0}));
    EXPECT_EQ(MatchResult::Rest({1, 3}, {2, 1}), (MatchResult{0, 2}));
}

TEST(OvMatch, SteersTowardsTheWishedResult) {
    engine::Runtime::Reset();
    engine::Random::Seed(4);
    int homeWins = 0, awayWins = 0;
    for (int i = 0; i < 20; ++i) {
        OvMatch match;
        match.SetDesiredResult(i % 2 ? 0 : 3, i % 2 ? 3 : 0);
        const MatchResult result = Play(match);
        EXPECT_EQ(match.CurrentMinute(), 91);
        (i % 2 ? awayWins : homeWins) += i % 2 ? result.IsAwayWin() : result.IsHomeWin();
    }
    EXPECT_GE(homeWins, 8);
    EXPECT_GE(awayWins, 8);
    engine::Runtime::Reset();
}

TEST(OvMatch, PlaysThePlannedChances) {
    engine::Runtime::Reset();
    OvMatch match;
    match.SetDesiredResult(1, 0);
    match.AddChance(80, std::make_shared<NarratorChance_Goal>())->SetTeam(0);
    EXPECT_THROW(match.AddChance(81, std::make_shared<NarratorChance_Goal>()), std::invalid_argument);
    EXPECT_GE(Play(match).HomeGoals, 1);
    engine::Runtime::Reset();
}
