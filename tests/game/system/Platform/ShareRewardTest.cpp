#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "game/system/Platform/TTShareRewardData.h"

namespace kickvane {

TEST(ShareRewardTest, EachDayStartsAnew) {
    engine::Clock::SetNow(engine::DateTime::Of(2026, 3, 2, 12));
    TTShareRewardData shares;
    EXPECT_TRUE(shares.CheckInviteNameValid("a"));
    EXPECT_EQ(shares.ShareTimesToday(), 0);
    EXPECT_FALSE(shares.CheckInviteNameValid("a")) << "counted or not, it is worth coins only once";
    shares.SetShareTimesToday(3);

    TTShareRewardData loaded;
    engine::ReadBinary(engine::WriteBinary(&shares), loaded);
    EXPECT_EQ(loaded.ShareTimesToday(), 3);
    EXPECT_FALSE(loaded.CheckInviteNameValid("a"));
    engine::Clock::SetNow(engine::DateTime::Of(2026, 3, 3, 0, 1));
    EXPECT_EQ(loaded.ShareTimesToday(), 0);
    EXPECT_TRUE(loaded.CheckInviteNameValid("a"));
    engine::Clock::SetNow({});
}

}  // namespace kickvane
