#include "game/career/Match/PenaltyShootOut.h"

#include <gtest/gtest.h>

#include "engine/core/Random.h"

using namespace kickvane;

TEST(PenaltyShootOut, HasAWinnerAndLeavesOneKickToHim) {
    for (unsigned seed = 0; seed < 300; ++seed) {
        engine::Random::Seed(seed);
        const bool isOnPitch = seed % 3 > 0;
        bool isOwn = seed % 2 > 0;
        int his = 0;
        PenaltyShootOut kicks;
        while (!kicks.IsDecided()) {
            isOwn = !isOwn;
            const std::optional<bool> goal = kicks.LaunchPenalty(isOwn, !isOwn, isOnPitch);
            his += !goal;
            kicks.CountPenalty(!isOwn, goal.value_or(seed % 5 > 0), !goal);
        }
        SCOPED_TRACE(seed);
        EXPECT_EQ(his, isOnPitch);
        EXPECT_LE(kicks.PenaltyCount, 10);
        EXPECT_NE(kicks.PenaltyGoalsHome, kicks.PenaltyGoalsVisitor);
    }
}

TEST(PenaltyShootOut, EndsOnceNobodyCanCatchUp) {
    PenaltyShootOut kicks;
    for (int kick = 0; kick < 6; ++kick) {
        EXPECT_FALSE(kicks.IsDecided()) << kick;
        kicks.CountPenalty(kick % 2 == 0, kick % 2 == 0, false);
    }
    EXPECT_TRUE(kicks.IsDecided()) << "3:0 with two kicks left";
}
