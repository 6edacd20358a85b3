#include "game/career/Match/PlayChoice.h"

#include <set>

#include "tests/game/CareerTest.h"

using namespace kickvane;

using PlayChoiceTest = CareerTest;

TEST_F(PlayChoiceTest, PlaysGetHarderWithHisLevel) {
    const auto levelsAt = [](int level) {
        Player().SetLevel(level);
        std::array<int, 4> counts{};
        for (int play = 0; play < 200; ++play)
            ++counts.at(static_cast<std::size_t>(PlayChoice::Of({.asked = MiniGameType::matchPase}).level));
        return counts;
    };
    const auto beginner = levelsAt(1), growing = levelsAt(4), star = levelsAt(15);
    EXPECT_EQ(beginner[2] + beginner[3], 0);
    EXPECT_GT(growing[2], 80);
    EXPECT_EQ(growing[3], 0);
    EXPECT_GT(star[3], 120);
}

TEST_F(PlayChoiceTest, NobodyPassesInExtraTime) {
    std::set<MiniGameType> plays;
    for (int play = 0; play < 200; ++play)
        plays.insert(PlayChoice::Of({.asked = MiniGameType::matchPase, .isExtraTime = true}).play);
    EXPECT_TRUE(plays.contains(MiniGameType::matchPorteria));
    EXPECT_FALSE(plays.contains(MiniGameType::matchPase));
}

TEST(RecentPlays, NameEveryPlayBeforeOneComesAgain) {
    RecentPlays seen;
    std::set<int> numbers;
    for (int i = 0; i < 4; ++i) numbers.insert(seen.CheckJugadaRepetida(4, "jugadapase_1"));
    EXPECT_EQ(numbers, (std::set{1, 2, 3, 4}));
    std::vector<int> plays;
    for (int i = 0; i < 60; ++i) plays.push_back(seen.CheckJugadaRepetida(10, "jugadacorner_1"));
    for (std::size_t i = 5; i < plays.size(); ++i)
        EXPECT_EQ(std::count(plays.begin() + i - 5, plays.begin() + i, plays[i]), 0) << "again so soon at " << i;
    EXPECT_EQ(seen.CheckJugadaRepetida(0, "jugadapase_2"), 1);
    EXPECT_EQ(seen.CheckJugadaRepetida(1, "jugadapenalti"), 1);

    seen.Note("JugadaTL_1/2");  // as a tactic brings it
    for (int i = 0; i < 3; ++i) EXPECT_NE(seen.CheckJugadaRepetida(4, "jugadatl_1"), 2);
}
