#include "engine/storage/Json.h"
#include "game/career/Achievements/LogrosMNG.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/World/JsonSerializer.h"
#include "tests/game/CareerTest.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;

namespace {

class AchievementsTest : public CareerTest {
protected:
    static LogrosMNG& All() { return The<LogrosMNG>(); }
    static Achievement& First(AchievementTypes type) {
        for (Achievement* achievement : All().AchievementList())
            if (achievement->Type() == type) return *achievement;
        throw std::runtime_error("the table has no such achievement");
    }
};

}  // namespace

TEST_F(AchievementsTest, AStepIsReachedPaidOnceAndRemembered) {
    The<DataManager>().ClubCareerStats().Goals = 12;
    All().MatchAchievementsCheck();
    All().MatchAchievementsCheck();
    CareerGame::Frames(40);
    Achievement& goals = First(AchievementTypes::Goals);
    EXPECT_EQ(All().TakeNews(), std::vector<const Achievement*>{&goals});
    EXPECT_EQ(goals.GetProgressText(), "3 / 3");
    EXPECT_TRUE(All().CheckLogrosPendientes());

    const int coins = Player().Coins();
    All().CollectReward(goals);
    All().CollectReward(goals);
    CareerGame::Frames(30);
    EXPECT_EQ(Player().Coins(), coins + 100);
    EXPECT_EQ(Player().Experience(), 8);
    Restart();
    EXPECT_EQ(First(AchievementTypes::Goals).CurrentStep(), 1);
    m_game->NewCareer("Bea", ClubOfStrength(45));
    EXPECT_EQ(All().GetCompletedAchievementCount(), 0);
}

TEST_F(AchievementsTest, WhatHeHasntBeenToldIsStillNewsAfterARestart) {
    The<DataManager>().ClubCareerStats().Goals = 12;
    All().MatchAchievementsCheck();
    for (const std::size_t news : {1, 0}) {
        Restart();
        EXPECT_EQ(All().TakeNews().size(), news);
    }
}

TEST_F(AchievementsTest, ManagersReportWhatIsReached) {
    for (const auto& [name, good] : The<LujoMNG>().getLuxuryItems())
        if (good->Category() == LuxuryType::GADGET) The<LujoMNG>().RegalarItem(name);
    EXPECT_TRUE(First(AchievementTypes::LuxuryPurchase).Completed());
    for (const char* key : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS})
        The<RelacionesMNG>().IncrementarRelacion(key, 75);
    EXPECT_TRUE(First(AchievementTypes::SocialMaxed).Completed());
}

TEST_F(AchievementsTest, FriendsInHisNationalTeamAreThoseWhomHeHasMet) {
    const Achievement& friends = *All().GetAchievementById(38);
    The<RelacionesMNG>().IncrementarRelacion(RelacionesMNG::NAT_TEAM, 75);
    EXPECT_FALSE(friends.Completed());
    The<DataManager>().NationCareerStats().Matches = 8;
    All().SocialAchievementsCheck();
    EXPECT_EQ(friends.GetProgressText(), "80 / 80");
    EXPECT_TRUE(friends.Completed());
}

// Careers remember the number of a step, and lists have become shorter.
TEST_F(AchievementsTest, WhoWasPastTheEndOfAListIsDoneWithIt) {
    Achievement& goals = First(AchievementTypes::Goals);
    The<DataManager>().ClubCareerStats().Goals = 3000;
    for (const bool isWaiting : {false, true}) {
        goals.SetProgress({.CurrentStep = 21, .Completed = isWaiting});
        EXPECT_EQ(goals.Completed(), isWaiting) << "what he has reached is paid";
        All().CollectReward(goals);
        All().MatchAchievementsCheck();
        EXPECT_TRUE(goals.Finished() && !goals.Completed()) << "once";
    }
}

TEST_F(AchievementsTest, WhatASeasonBringsIsNoticed) {
    Temporada& season = *The<CompetitionManager>().TemporadaActual();
    season.OnTeamAscension();
    EXPECT_TRUE(First(AchievementTypes::TeamAscension).Completed());
    The<DataManager>().CurrentSeasonStats().MatchesLost = 1;
    season.OnSeasonFinished();
    EXPECT_FALSE(First(AchievementTypes::Invictus).Completed());
    Restart();  // with a new season object
    The<DataManager>().CurrentSeasonStats().MatchesLost = 0;
    The<CompetitionManager>().TemporadaActual()->OnSeasonFinished();
    EXPECT_TRUE(First(AchievementTypes::Invictus).Completed());
}

TEST_F(AchievementsTest, RowsWithoutSenseAreLeftOut) {
    const ExpectedLog leftOut("left out");
    const auto make = [](const char* row) {
        return JsonSerializer::DeserializeAchievement(engine::Json::ParseOrThrow(row));
    };
    EXPECT_FALSE(make(R"({"ID": 1, "Type": "Dancing", "MaxSteps": 1})"));
    EXPECT_FALSE(make(R"({"ID": 2, "Type": "Goals", "MaxSteps": 2, "Steps": [1], "ExpReward": [1], "CoinReward": [1],
                          "EnergyReward": [1], "GemsReward": [1]})"));
    const std::string sound = R"(, "Type": "Goals", "MaxSteps": 1, "Steps": [1], "ExpReward": [1], "CoinReward": [1],
                                 "EnergyReward": [1], "GemsReward": [1]})";
    for (const int id : {15, 16, 25})  // two numbers are no longer in use
        EXPECT_EQ(make((R"({"ID": )" + std::to_string(id) + sound).c_str()) != nullptr, id == 15) << id;
}
