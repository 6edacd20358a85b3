#include "game/career/Match/MatchRating.h"

#include <gtest/gtest.h>

using namespace kickvane;

TEST(MatchRating, CountsWhatHeDid) {
    struct Case {
        const char* what;
        MatchPerformance match;
        float rating;
    };
    using enum MiniGameType;
    const Case cases[]{
        {"nothing at all", {.level = 5}, 1},
        {"a substitute's goal", {.level = 5, .minuteOn = 50, .did = {{.goals = 1}, 1}}, 7.7F},
        {"a beginner starts higher", {.level = 1}, 4},
        {"passes count less at high levels", {.level = 20, .did = {{.passes = 4}, 4}}, 3},
        {"failures cost by their play",
         {.level = 5, .did = {{.goals = 2}, 5, {matchPenalti, matchTiroLibre, matchPase, matchCorner}}},
         3.9F},
        {"never above 10", {.level = 5, .did = {{.goals = 4}, 4}}, 10},
    };
    for (const Case& one : cases) EXPECT_NEAR(one.match.Rate(), one.rating, 0.001F) << one.what;

    EXPECT_FLOAT_EQ(cases[4].match.Wasted(), 3.5F);

    const MatchPerformance wellAbove{.level = 5, .did = {{.goals = 4}, 5}},
        barely{.level = 14, .did = {{.goals = 1, .passes = 5, .assists = 1}, 8}};  // 9.99
    for (const MatchPerformance& match : {wellAbove, barely}) {
        const float rating = match.Rate();
        EXPECT_GE(rating, 9.6F) << "a wasted chance spoils a perfect match";
        EXPECT_LE(rating, 9.9F);
    }
}

TEST(MatchRating, GivesExperienceByResult) {
    MatchPerformance match;
    for (const auto& [result, worst, best] : {std::tuple{1, 5, 25}, {0, 5, 15}, {-1, 1, 5}}) {
        match.result = result;
        EXPECT_EQ(match.Experience(0), worst);
        EXPECT_EQ(match.Experience(10), best);
    }
}
