#include "game/career/Match/MatchClock.h"

#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "tests/support/TestFolder.h"

using namespace kickvane;

TEST(MatchClock, CountsMinutesByItsSpeedUntilAPartIsOver) {
    const TestFolder folder;
    MatchClock clock;
    for (const auto& [speed, frames] : {std::pair{0, 10}, {1, 6}, {2, 2}}) {
        MatchClock::SetVelocidad(speed);
        int count = 0;
        do engine::Clock::BeginFrame(0.05);
        while (++count < 100 && !clock.TimeCounter());
        EXPECT_EQ(count, frames) << speed;
    }
    engine::Clock::Reset();
    using enum MatchClock::Part;
    for (const auto& [part, last] :
         {std::pair{FirstHalf, 45}, {SecondHalf, 90}, {FirstExtra, 105}, {SecondExtra, 120}}) {
        clock.Enter(part);
        EXPECT_TRUE(clock.IsDescanso()) << "until he continues";
        clock.SetMinute(last - 1);
        EXPECT_FALSE(clock.IsPartOver()) << part;
        clock.SetMinute(last);
        EXPECT_TRUE(clock.IsPartOver()) << part;
    }
}
