#include "game/career/Match/MatchRating.h"

#include <gtest/gtest.h>

using namespace kickvane;
using enum MatchPerformance::Outcome;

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

    const float nearlyPerfect = MatchPerformance{.level = 5, .did = {{.goals = 4}, 5}}.Rate();
    EXPECT_GE(nearlyPerfect, 9.6F) << "a wasted chance spoils a perfect match";
    EXPECT_LE(nearlyPerfect, 9.9F);
}

TEST(MatchRating, ChangesRelationsByWhatTheyAreWorth) {
    using Relations = std::array<MatchPerformance::Relation, 3>;
    const Relations fair{{{50}, {50}, {50}}};
    const MatchPerformance hero{.level = 10, .did = {{.goals = 3}, 3}, .outcome = Won, .homeGoals = 3};
    EXPECT_EQ(hero.RelationChanges(9.6F, fair), (std::array{5.0F, -2.0F, 5.0F})) << "he never passed";
    EXPECT_EQ(hero.RelationChanges(9.6F, {{{25}, {50}, {100, true}}})[0], 9) << "a bad relation grows faster";
    EXPECT_EQ(hero.RelationChanges(9.6F, {{{25}, {50}, {100, true}}})[2], 0) << "a full one doesn't";

    const MatchPerformance passenger{.level = 10, .did = {{}, 3}, .outcome = Lost, .awayGoals = 2};
    EXPECT_EQ(passenger.RelationChanges(1, {{{75}, {40}, {50}}}), (std::array{-18.0F, -2.0F, -12.0F}));
    // A draw against a much weaker side at home disappoints; the fans of the weaker side are happy.
    MatchPerformance draw{.level = 2, .outcome = Drawn, .strengthAhead = 11};
    EXPECT_EQ(draw.RelationChanges(7, fair)[2], 0);
    draw.strengthAhead = -11;
    EXPECT_EQ(draw.RelationChanges(7, fair)[2], 2);
}

TEST(MatchRating, GivesExperienceByResult) {
    MatchPerformance match;
    for (const auto& [outcome, worst, best] : {std::tuple{Won, 5, 25}, {Drawn, 5, 15}, {Lost, 1, 5}}) {
        match.outcome = outcome;
        EXPECT_EQ(match.Experience(0), worst);
        EXPECT_EQ(match.Experience(10), best);
    }
}
