#include "game/pitch/Ball/ShotCurve.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace kickvane;

namespace {

constexpr Vector3 Start{0, 0, 0};

TEST(ShotCurve, LongKicksFlyAndShortOnesRoll) {
    const auto kick = [](float length, bool byUser) {
        return ShotCurve::CreateCurve(Start, {0, 0, -length}, {}, byUser);
    };
    EXPECT_FALSE(kick(49, true).follows);
    EXPECT_TRUE(kick(49, false).follows);
    const ShotCurve shot = kick(100, true);
    EXPECT_TRUE(shot.follows);
    EXPECT_NEAR(shot.height, 10, 0.3F);
    EXPECT_NEAR(shot.path.PointAtLength(shot.path.NearestLength({0, 10, -55})).y, 10, 0.5F);
    EXPECT_NEAR(shot.path.PointAtLength(shot.path.Length()).z, -100, 0.01F);
    EXPECT_EQ(kick(80, true).speed, 75);
    EXPECT_GT(kick(120, true).speed, 85);
    EXPECT_EQ(kick(180, true).speed, 95);
}

TEST(ShotCurve, TheBallBendsToWhereTheFingerBowed) {
    const Vector3 end{0, 0, -90};
    const auto bend = [&](float aside, float technique) {
        const std::vector<Vector3> swipe{{0, 0, -10}, {aside, 0, -45}, {0, 0, -80}};
        const ShotCurve curve =
            ShotCurve::CreateCurve(Start, end, ShotCurve::CalculateCurveEffect(Start, end, swipe, technique), true);
        return curve.path.PointAtLength(curve.path.NearestLength({0, 9, -49})).x;
    };
    EXPECT_NEAR(bend(0, 50), 0, 0.01F);
    EXPECT_GT(bend(2, 0), 1.5F);
    EXPECT_LT(bend(-2, 0), -1.5F);
    EXPECT_NEAR(bend(20, 0), 3, 0.3F);  // a thirtieth of the way at most
    EXPECT_NEAR(bend(20, 100), 7.5F, 0.6F);
    EXPECT_EQ(ShotCurve::CalculateCurveEffect(Start, end, {}, 100).distance, 0);  // nobody swiped
}

}  // namespace
