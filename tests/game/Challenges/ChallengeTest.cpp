#include "engine/storage/Json.h"
#include "game/Challenges/ChallengeMNG.h"
#include "tests/game/Career/CareerTest.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;

namespace {

class ChallengeTest : public CareerTest {
protected:
    static ChallengeInfoState& State() { return The<ChallengeMNG>().State(); }
    static ChallengePlayerData& Run() { return *State().CurrentChallengePlayerData(); }
    // From kick-off to the return to the menu.
    static void PlayMatch(bool won) {
        The<ChallengeMNG>().StartChallengeMatch(nullptr);
        State().ResultMatch = ChallengeInfoState::ChallengeMatchResult::LOSE;
        State().SaveOfflineProgress();
        if (won) State().ResultMatch = ChallengeInfoState::ChallengeMatchResult::WIN;
        State().SaveOfflineProgress();
        State().FinishChallengeMatchMode();
    }
};

}  // namespace

TEST_F(ChallengeTest, ARunIsWonAndPaidOnce) {
    const int club = Player().EquipoID();
    EXPECT_TRUE(State().ChallengeHistorical.IsFreeEvent(State().ListChallengesData[0]));
    State().InscribeInChallenger("DEV_EVENT_OWN_TEAM", true);
    ASSERT_TRUE(State().IsPlayerInscribedInChallenge);
    EXPECT_FALSE(State().ChallengeHistorical.IsFreeEvent(*State().CurrentChallenge()));
    const int ladder[] = {50, 169, 407, 1000};
    for (int wins = 0; wins < 3; ++wins) {
        EXPECT_EQ(Run().GetCurrentReward(), ladder[wins]);
        EXPECT_EQ(Run().GetNextReward(), ladder[wins + 1] - ladder[wins]);
        PlayMatch(true);
        EXPECT_EQ(Player().EquipoID(), club);
    }
    EXPECT_TRUE(ChallengeData::IsFinishedCurrentEvent());
    EXPECT_EQ(The<ChallengeMNG>().GetRewardCode(), "Agent,Coins,1000;Coins,1000");

    const ExpectedLog noSuchAgent("Coins");
    const int coins = Player().Coins();
    The<ChallengeMNG>().FinishChallengeAndGiveRewards({});
    The<ChallengeMNG>().FinishChallengeAndGiveRewards({});
    EXPECT_EQ(Player().Coins(), coins + 1000);
    EXPECT_EQ(State().ChallengeHistorical.Records.At("DEV_EVENT_OWN_TEAM").NumWin, 1);
    Restart();
    EXPECT_FALSE(State().IsPlayerInscribedInChallenge);
    EXPECT_EQ(State().ChallengeHistorical.Records.At("DEV_EVENT_OWN_TEAM").NumWin, 1);
}

TEST_F(ChallengeTest, AMatchThatIsLeftCountsAsLost) {
    State().InscribeInChallenger("DEV_EVENT_1V1", 1, true);
    const int opponent = State().TeamIDOpponent;
    The<ChallengeMNG>().StartChallengeMatch(nullptr);
    EXPECT_EQ(Player().EquipoID(), 1);
    The<ProfileManager>().UpdateSelectedProfile();  // keeps his own club
    State().ResultMatch = ChallengeInfoState::ChallengeMatchResult::LOSE;
    State().SaveOfflineProgress();
    const int club = ChallengeInfoState::RealTeam();
    Restart();
    EXPECT_EQ(Player().EquipoID(), club);
    EXPECT_NE(club, 1);
    EXPECT_EQ(Run().NumLosesPlayer, 1);
    EXPECT_EQ(State().TeamIDOpponent, opponent);  // a rematch
    EXPECT_FLOAT_EQ(State().CurrentChallenge()->GetCurrentDifficulty(), 0.6F);
    Restart();
    EXPECT_EQ(Run().NumLosesPlayer, 1);
}

TEST_F(ChallengeTest, OpponentsComeInTurnAndTheRivalLast) {
    State().InscribeInChallenger("DEV_EVENT_1V1", 2, true);
    std::vector<int> met;
    for (int match = 0; match < 2; ++match) {
        met.push_back(State().TeamIDOpponent);
        PlayMatch(true);
    }
    EXPECT_NE(met[0], met[1]);
    EXPECT_NE(met[0], 2);
    EXPECT_EQ(State().TeamIDOpponent, 1);
}

TEST_F(ChallengeTest, ADamagedCatalogueChangesNothing) {
    const int events = State().ListChallengesData.Length();
    const ExpectedLog damaged("catalogue of events");
    EXPECT_FALSE(State().ParseChallengeDataFromJson("[{}, {\"EnableDate\": \"soon\"}]"));
    EXPECT_FALSE(State().ParseChallengeDataFromJson("nonsense"));
    EXPECT_FALSE(State().ParseChallengeDataFromJson(""));
    EXPECT_EQ(State().ListChallengesData.Length(), events);
    EXPECT_EQ(events, 4);
    EXPECT_EQ(ChallengeMNG::ParseDateTimeFromString("01/02/2021 13:45", true),
              engine::DateTime::Of(2021, 2, 1, 13, 45));
}
