#include <gtest/gtest.h>

#include "game/career/Contracts/HandShakeTalks.h"

namespace kickvane {
namespace {

using Move = HandShakeTalks::Move;
using engine::Curve;

// A club that does what the drawn numbers say, and offers more the further its hand comes down.
class HandShakeTest : public testing::Test {
protected:
    HandShakeTest() {
        m_tuning.normalMovementRange = Curve::Linear(0, 0, 1, 0.2F);
        m_tuning.followMovementRange = Curve::Linear(0, 0, 1, 0.1F);
        m_tuning.followDifficultyRange = Curve::Linear(0, 1, 1, 1);
        m_tuning.cobraProbability = Curve::Linear(0, 0.5F, 1, 0.5F);
        m_tuning.aggressivenessOverTime = Curve::Linear(0, 0.5F, 1, 0.5F);
        m_tuning.salaryIncreaseCurve = Curve::Linear(0, 0, 1, 1);
        m_tuning.playingTime = Curve::Linear(0, 30, 1, 15);
        m_talks.SetConditions({100, 50, 10}, {100, 50, 10}, {200, 100, 20}, 50);
        m_talks.Draw = [this] { return m_drawn; };
    }
    void Reach(float arm, float club) {
        m_talks.Restart();
        m_talks.SetArmY(HandShakeTalks::MIN_Y + arm * HandShakeTalks::Range);
        m_drawn = (club - arm) / 0.2F;
        m_talks.Decide();
        for (int frame = 0; frame < 600; ++frame) m_talks.Advance(1.0F / 60);
        ASSERT_NEAR(m_talks.ClubTarget(), club, 0.001F);
    }

    HandShakeTalks::Tuning m_tuning;
    HandShakeTalks m_talks{m_tuning};
    float m_drawn = 0;
};

TEST_F(HandShakeTest, TheClubFollowsSnapsBackAndLunges) {
    Reach(0.3F, 0.4F);
    EXPECT_EQ(m_talks.Offer(), (ContractTerms{140, 70, 14}));
    EXPECT_FALSE(m_talks.HandsTouch());
    m_drawn = 0.3F;  // below 0.5 * the difficulty of a club of strength 50, 0.7
    EXPECT_EQ(m_talks.Decide(), Move::PullsBack);
    EXPECT_NEAR(m_talks.ClubTarget(), 0.34F, 0.001F);
    EXPECT_EQ(m_talks.Decide(), Move::PullsBack);
    EXPECT_NEAR(m_talks.ClubTarget(), 0.22F, 0.001F) << "twice as far the second time";
    EXPECT_EQ(m_talks.Offer().salary, 122);

    Reach(0.3F, 0.4F);
    m_drawn = 0.9F;
    EXPECT_EQ(m_talks.Decide(), Move::Follows);
    EXPECT_NEAR(m_talks.ClubTarget(), 0.51F, 0.001F);

    Reach(0.3F, 0.4F);
    m_drawn = 0.3F;
    int draws = 0;
    m_talks.Draw = [&] { return ++draws == 1 ? 0.9F : 0.3F; };
    EXPECT_EQ(m_talks.Decide(), Move::Lunges);
    EXPECT_GE(m_talks.ClubTarget(), 0.7F) << "to his hand at least";
    for (int frame = 0; frame < 120 && !m_talks.HandsMeet(); ++frame) m_talks.Advance(1.0F / 60);
    EXPECT_TRUE(m_talks.HandsMeet());
}

TEST_F(HandShakeTest, TimeRunsFasterWithAStrongClub) {
    EXPECT_EQ(m_talks.SecondsLeft(), 22);  // 22.5, halves to even
    m_talks.Advance(21.9F);
    EXPECT_EQ(m_talks.SecondsLeft(), 0);
    EXPECT_FALSE(m_talks.IsTimeOver());
    m_talks.Advance(0.2F);
    EXPECT_TRUE(m_talks.IsTimeOver());
    m_talks.SetConditions({}, {}, {}, 100);
    EXPECT_EQ(m_talks.MaxTime(), 15);
}

}  // namespace
}  // namespace kickvane
