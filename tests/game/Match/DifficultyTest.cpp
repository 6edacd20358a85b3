#include "game/Match/DifficultyMNG.h"

#include "game/Career/PlayerMNG.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Training/HabilidadesMNG.h"
#include "tests/game/Career/CareerTest.h"

using namespace kickvane;

namespace {

class DifficultyTest : public CareerTest {
protected:
    // Of many next matches: goals of his side and of the rival.
    std::array<float, 2> Average(int level, float skill) {
        Player().SetLevel(level);
        for (int i = 0; i < 4; ++i) The<HabilidadesMNG>().SetHability(static_cast<SkillTypes>(i), skill);
        constexpr int Matches = 400;
        std::array<float, 2> sums{};
        for (int i = 0; i < Matches; ++i) {
            const auto [own, rival] = DifficultyMNG::Instance()->CalculateResult();
            EXPECT_GE(own, level <= 2 ? 1 : 0);
            EXPECT_GE(rival, 0);
            sums[0] += static_cast<float>(own) / Matches;
            sums[1] += static_cast<float>(rival) / Matches;
        }
        return sums;
    }
};

}  // namespace

TEST_F(DifficultyTest, TrainingPays) {
    const auto [weak, strongerRival] = Average(10, 5);
    const auto [strong, weakerRival] = Average(10, 50);
    EXPECT_GT(strong - weakerRival, weak - strongerRival + 1);
    EXPECT_GT(strong, weakerRival);
    EXPECT_LT(weak, strongerRival);
}

TEST_F(DifficultyTest, ARivalKeepsItsCharacter) {
    const DifficultyMNG& difficulty = *DifficultyMNG::Instance();
    DifficultyMNG::Instance()->Calculate();
    const float sum = difficulty.RivalSkillsSum();
    EXPECT_GT(sum, 0.2F);
    DifficultyMNG::Instance()->Calculate();
    EXPECT_EQ(difficulty.RivalSkillsSum(), sum);
    Player().SetLevel(15);
    DifficultyMNG::Instance()->Calculate();
    EXPECT_GT(difficulty.RivalSkillsSum(), sum) << "he faces more of it as he gets better";
}

TEST(Difficulty, ComparesBothWays) {
    EXPECT_FLOAT_EQ(DifficultyMNG::GetRatio(80, 40), 0.5F);
    EXPECT_FLOAT_EQ(DifficultyMNG::GetRatio(40, 80), -0.5F);
    EXPECT_NEAR(DifficultyMNG::GetRatio(0, 50), -1, 0.001F);
    EXPECT_EQ(DifficultyMNG::GetRatio(0, 0), 0);
}
