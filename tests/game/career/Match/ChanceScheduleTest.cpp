#include "game/career/Match/ChanceSchedule.h"

#include <gtest/gtest.h>

#include "engine/core/Random.h"

namespace kickvane {
namespace {

int Count(const ChanceSchedule& schedule, int cell, int from = 0) {
    int count = 0;
    for (int place = from; place < 90; ++place) count += schedule.At(place) == cell;
    return count;
}

TEST(ChanceScheduleTest, EveryPlannedGoalHasItsMinute) {
    engine::Random::Seed(1);
    for (int match = 0; match < 2000; ++match) {
        const ChanceSchedule::Plan plan{.ownGoals = match % 7,
                                        .rivalGoals = match / 7 % 7,
                                        .ordinaryChances = match % 5,
                                        .minuteOn = match % 3 == 0 ? 46 + match % 10 : 0,
                                        .singleTie = match % 2 == 0};
        ChanceSchedule schedule;
        schedule.Generate(plan);
        SCOPED_TRACE(match);
        ASSERT_EQ(Count(schedule, ChanceSchedule::RivalGoal), plan.rivalGoals);
        ASSERT_EQ(Count(schedule, ChanceSchedule::Goal), plan.ownGoals);
        const int worthy =
            Count(schedule, ChanceSchedule::Sure, plan.minuteOn) + Count(schedule, ChanceSchedule::Goal, plan.minuteOn);
        ASSERT_GE(worthy, plan.minuteOn > 0 ? 3 : 2);
    }
}

TEST(ChanceScheduleTest, ExtraTimeMeansOneGoalMoreForEitherSide) {
    for (unsigned seed = 0; seed < 100; ++seed) {
        engine::Random::Seed(seed);
        ChanceSchedule schedule;
        schedule.GeneraExtraTimeChances(2, 2);
        const auto [own, rival] = schedule.PlannedScore();
        EXPECT_EQ(own + rival, 5) << seed;
        EXPECT_TRUE(schedule.HasChance(90, ChanceSchedule::Minutes)) << seed;
        schedule.AddOportunity(10, 11);
        schedule.AddOportunity(10, 11);  // there is no room for it
        EXPECT_EQ(schedule.At(10), ChanceSchedule::Sure);
    }
}

}  // namespace
}  // namespace kickvane
