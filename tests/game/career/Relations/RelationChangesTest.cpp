#include "game/career/Relations/RelationChanges.h"

#include <gtest/gtest.h>

#include "game/career/Match/MatchRating.h"

using namespace kickvane;

TEST(RelationChanges, CountByWhatARelationIsWorth) {
    using Relations = std::array<RelationNow, 3>;
    const Relations fair{{{50}, {50}, {50}}};
    const MatchPerformance hero{.level = 10, .did = {{.goals = 3}, 3}, .result = 1, .homeGoals = 3};
    EXPECT_EQ(RelationChanges(hero, 9.6F, fair), (std::array{5.0F, -2.0F, 5.0F})) << "he never passed";
    EXPECT_EQ(RelationChanges(hero, 9.6F, {{{25}, {50}, {100, true}}})[0], 9) << "a bad relation grows faster";
    EXPECT_EQ(RelationChanges(hero, 9.6F, {{{25}, {50}, {100, true}}})[2], 0) << "a full one doesn't";

    const MatchPerformance passenger{.level = 10, .did = {{}, 3}, .result = -1, .awayGoals = 2};
    EXPECT_EQ(RelationChanges(passenger, 1, {{{75}, {40}, {50}}}), (std::array{-18.0F, -2.0F, -12.0F}));
    // A draw against a much weaker side at home disappoints; the fans of the weaker side are happy.
    MatchPerformance draw{.level = 2, .strengthAhead = 11};
    EXPECT_EQ(RelationChanges(draw, 7, fair)[2], 0);
    draw.strengthAhead = -11;
    EXPECT_EQ(RelationChanges(draw, 7, fair)[2], 2);
}
