#include <set>

#include "engine/core/Clock.h"
#include "engine/storage/Json.h"
#include "game/career/Challenges/ChallengeEntry.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Rewards/Rewards.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/World/Encuentro.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "tests/game/CareerTest.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;

namespace {

// Plays the events that are always there, whatever the list of events says today.
class ChallengeTest : public CareerTest {
protected:
    ChallengeTest() { UseCatalogue(""); }
    ~ChallengeTest() override { ChallengeInfoState::CatalogueAddress = m_shipped; }
    void UseCatalogue(const std::string& address) {
        ChallengeInfoState::CatalogueAddress = address;
        State().Reflesh();
    }
    static ChallengeInfoState& State() { return The<ChallengeMNG>().State(); }
    static const ChallengePlayerData& Run() { return *State().CurrentChallengePlayerData(); }
    // From kick-off to the return to the menu.
    static void PlayMatch(bool won) {
        The<ChallengeMNG>().StartChallengeMatch();
        using enum ChallengeInfoState::ChallengeMatchResult;
        State().SaveOfflineProgress(LOSE);
        State().SaveOfflineProgress(won ? WIN : LOSE);
        State().FinishChallengeMatchMode();
    }

    const std::string m_shipped = ChallengeInfoState::CatalogueAddress;
};

}  // namespace

TEST_F(ChallengeTest, ARunIsWonAndPaidOnce) {
    const int club = Player().EquipoID();
    EXPECT_TRUE(State().ChallengeHistorical.IsFreeEvent(State().ListChallengesData[0]));
    State().InscribeInChallenger("DEV_EVENT_OWN_TEAM", true);
    ASSERT_TRUE(State().IsPlayerInscribedInChallenge());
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
    EXPECT_FALSE(State().IsPlayerInscribedInChallenge());
    EXPECT_EQ(State().ChallengeHistorical.Records.At("DEV_EVENT_OWN_TEAM").NumWin, 1);
}

TEST_F(ChallengeTest, ALevelMatchGoesToExtraTime) {
    State().InscribeInChallenger("DEV_EVENT_OWN_TEAM", true);
    The<ChallengeMNG>().StartChallengeMatch();
    State().CurrentChallengeState = ChallengeInfoState::ChallengeState::PlayingMatchChallenge;
    auto& match = The<PartidoMNG>();
    Player().SetEnergyPiecesWithoutSave(0);  // events take none
    match.StartMatch();
    match.Clock.SetVelocidad(2);
    while (!match.Clock.IsEndMatch() && match.Clock.getMatchMinute() <= 90) {
        if (match.Clock.IsDescanso()) match.onContinueClicked();
        if (match.IsMiniJuegoTime())
            OvGameEventsMNG::Instance().OnResultCallback(static_cast<int>(OvGameEvents::Enemigo));
        match.getCurrentEncuentro()->SetGolesLocal(0);
        match.getCurrentEncuentro()->SetGolesVisitante(0);
        engine::Runtime::Step(0.02);
    }
    EXPECT_FALSE(match.Clock.IsEndMatch());
}

TEST_F(ChallengeTest, ARunForHisOwnClubMovesWithHim) {
    constexpr int ClubLeftBehind = 99999;
    const int club = Player().EquipoID();
    State().InscribeInChallenger("DEV_EVENT_OWN_TEAM", ClubLeftBehind, true);
    The<ChallengeMNG>().StartChallengeMatch();
    EXPECT_EQ(Player().EquipoID(), club);
    EXPECT_EQ(State().MatchData->EquipoLocalID(), club);
    The<ChallengeMNG>().BackFromPreMatch();
    Player().UpdateEquipo(State().TeamIDOpponent());
    State().FollowOwnClub();
    EXPECT_NE(State().TeamIDOpponent(), Player().EquipoID()) << "his next rival has signed him";

    State().InscribeInChallenger("DEV_EVENT_1V1", ClubLeftBehind, true);
    const ExpectedLog refused("has no team 99999");
    The<ChallengeMNG>().StartChallengeMatch();
    EXPECT_FALSE(ChallengeInfoState::IsChallengeMatch());
}

TEST_F(ChallengeTest, HePlaysForTheEventsSideAndStaysWithHisClub) {
    constexpr int Side = 1;
    State().InscribeInChallenger("DEV_EVENT_1V1", Side, true);
    const int club = State().TeamIDOpponent();  // even against his own
    Player().UpdateEquipo(club);
    The<ChallengeMNG>().StartChallengeMatch();
    State().CurrentChallengeState = ChallengeInfoState::ChallengeState::PlayingMatchChallenge;
    auto& match = The<PartidoMNG>();
    match.SkipMatch = PartidoMNG::Skip::Win;
    match.StartMatch();
    while (!match.Clock.IsEndMatch()) engine::Runtime::Step(0.02);
    match.SkipMatch = PartidoMNG::Skip::None;
    EXPECT_EQ(match.MiEquipo, Side);
    EXPECT_EQ(match.Oponente, club);
    EXPECT_EQ(Player().EquipoID(), club);
    EXPECT_EQ(match.getCurrentEncuentro()->GetPlayerTeam(), Side) << "as the scoreboard shows it after the whistle";
    State().FinishChallengeMatchMode();
    EXPECT_EQ(Run().NumVictoriesPlayer, 1);
}

TEST_F(ChallengeTest, ARunIsStoredInItsTwoForms) {
    for (const char* run :
         {R"({"ID":"Cup","Team":"7","NumVictory":"0","NumLose":"0","Progress":"0","LastResult":"NULL",)"
          R"("DifficultyBalance":"0","IsPlayingFree":"True","LastTeamOpponent":"0","TeamsPlayed":[]})",
          R"({"ID":"Cup","Team":"7","NumVictory":"1","NumLose":"2","LastResult":"LOSE","IsPlayingFree":"False",)"
          R"("DifficultyBalance":"0.4","LastTeamOpponent":"4","TeamsPlayed":["3","4"]})"}) {
        const engine::Json stored = engine::Json::ParseOrThrow(run);
        EXPECT_EQ(ChallengePlayerData(stored).Record().WriteTexts(), stored.WriteTexts());
    }
    const std::string history =
        R"([{"IDChallenge":"Cup", "NotPlayAgain":"True", "DeltaID":"1-2", "NumWin":"1", "NumLoses":"0", )"
        R"("LastTimePlayed":"09/20/2026 00:00:00", "DisableDate":"01/01/2099 00:00:00"},)"
        R"({"IDChallenge":"Duel", "NotPlayAgain":"False", "DeltaID":"3-4", "NumWin":"0", "NumLoses":"2", )"
        R"("LastTimePlayed":"09/21/2026 00:00:00", "DisableDate":"10/01/2026 12:00:00"}])";
    EXPECT_EQ(ChallengeHistoricalData(engine::Json::ParseOrThrow(history)).Text(), history);
}

TEST_F(ChallengeTest, ARunThatCannotBeReadDoesNotKeepTheCareerFromLoading) {
    CareerFile("ChallengeEvents")
        .Save(engine::Json::Object()
                  .Set("ChallengeEventHistorical", engine::Json::List())
                  .Set("ChallengeEvent",
                       engine::Json().Set("ID", "DEV_EVENT_1V1").Set("Team", 1).Set("LastResult", "DRAW")));
    const ExpectedLog damaged("ChallengeEvents");
    Restart();
    EXPECT_FALSE(State().IsPlayerInscribedInChallenge());
    State().InscribeInChallenger("DEV_EVENT_1V1", 1, true);
    EXPECT_TRUE(State().IsPlayerInscribedInChallenge());
}

TEST_F(ChallengeTest, ARunWaitsWhileTheCatalogueLacksItsEvent) {
    Player().SetLevel(2);
    engine::Clock::SetNow(engine::DateTime::Of(2027, 1, 6, 12));
    State().InscribeInChallenger("DEV_EVENT_1V1", 1, true);
    PlayMatch(true);
    UseCatalogue(m_shipped);
    EXPECT_FALSE(State().IsPlayerInscribedInChallenge());
    State().InscribeInChallenger("OwnTeam", true);
    Restart();
    EXPECT_EQ(Run().IdEventChallenge, "OwnTeam");
    UseCatalogue("");
    EXPECT_EQ(Run().IdEventChallenge, "DEV_EVENT_1V1");
    EXPECT_EQ(Run().NumVictoriesPlayer, 1);
    PlayMatch(true);
    Restart();
    EXPECT_EQ(Run().NumVictoriesPlayer, 2);
    State().DeletedSuscripcionInChallenger();
    UseCatalogue(m_shipped);
    EXPECT_EQ(Run().IdEventChallenge, "OwnTeam");
}

TEST_F(ChallengeTest, ALongCareerKeepsAllItsEvents) {
    constexpr int Events = 300;
    CareerFile("ChallengeEvents")  // as earlier versions wrote it
        .Save(engine::Json::Object()
                  .Set("ChallengeEventHistorical", "[]")
                  .Set("ChallengeEvent", R"({"ID":"DEV_EVENT_1V1","Team":"1"})"));
    Restart();
    EXPECT_TRUE(State().IsPlayerInscribedInChallenge());
    ChallengeData event = State().ListChallengesData[0];
    for (int number = 0; number < Events; ++number) {
        event.IdChallenge = std::string(100, '"') + std::to_string(number);
        State().ChallengeHistorical.AddToHistoricalData(event, ChallengeHistoricalData::Change::Joined);
    }
    State().InscribeInChallenger("DEV_EVENT_1V1", 1, true);
    Restart();
    EXPECT_EQ(State().ChallengeHistorical.Records.Size(), Events + 1);
    EXPECT_TRUE(State().IsPlayerInscribedInChallenge());
}

TEST_F(ChallengeTest, AMatchThatIsLeftCountsAsLost) {
    State().InscribeInChallenger("DEV_EVENT_1V1", 1, true);
    const auto walkOut = [] {
        The<ChallengeMNG>().StartChallengeMatch();
        State().CurrentChallengeState = ChallengeInfoState::ChallengeState::PlayingMatchChallenge;
        The<PartidoMNG>().ChooseFixture();
    };
    walkOut();
    Restart();
    EXPECT_EQ(Run().NumLosesPlayer, 0) << "it hadn't begun";
    walkOut();
    const int opponent = State().TeamIDOpponent();
    The<PartidoMNG>().StartMatch();
    const int gems = Player().Gems();
    Stakes::PutGems(2);
    Restart();
    EXPECT_EQ(Player().Gems(), gems) << "what he put into it is used up";
    EXPECT_EQ(Run().NumLosesPlayer, 1);
    EXPECT_EQ(State().TeamIDOpponent(), opponent);  // a rematch
    EXPECT_FLOAT_EQ(State().CurrentChallenge()->GetCurrentDifficulty(), 0.6F);
    Restart();
    EXPECT_EQ(Run().NumLosesPlayer, 1);
}

TEST_F(ChallengeTest, OpponentsComeInTurnAndTheRivalLast) {
    State().InscribeInChallenger("DEV_EVENT_1V1", 2, true);
    std::vector<int> met;
    PlayMatch(false);
    for (int match = 0; match < 2; ++match) {
        met.push_back(State().TeamIDOpponent());
        for (int look = 0; look < 5; ++look) {
            Restart();
            EXPECT_EQ(State().TeamIDOpponent(), met.back()) << "he has read who comes next";
        }
        PlayMatch(true);
    }
    EXPECT_EQ(Run().TeamsPlayed, met) << "a rematch is no other opponent";
    EXPECT_NE(met[0], met[1]);
    EXPECT_NE(met[0], 2);
    EXPECT_EQ(State().TeamIDOpponent(), 1);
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
    for (const char* text : {"", "NULL", ",,,,", "1/2/2021", "1/2/2021 x:y"})  // as damaged settings may have it
        EXPECT_FALSE(ChallengeMNG::ParseDateTimeFromString(text, true)) << text;
}

// Every event of the list can be entered, played to its end and paid, on whatever day one looks.
TEST_F(ChallengeTest, TheShippedEventsAreSound) {
    Player().SetLevel(2);
    std::set<std::string> seen;
    for (int day = 0; day < 366; day += 3) {
        engine::Clock::SetNow(engine::DateTime::Of(2027, 1, 1, 12) + engine::TimeSpan::Days(day));
        UseCatalogue(m_shipped);
        EXPECT_GE(State().ListChallengesData.FilterDataList(ChallengeData::IsBeginEvent).Length(), 2);
        for (const auto& event : State().ListChallengesData) {
            if (!seen.insert(event->IdChallenge).second) continue;
            SCOPED_TRACE(event->IdChallenge);
            EXPECT_FALSE(event->Name.empty() || event->Name.starts_with("K_"));
            EXPECT_FALSE(event->Description.empty() || event->Description.starts_with("K_"));
            EXPECT_EQ(event->MaxNumLose, 3) << "his records and the event's page count to three";
            EXPECT_EQ(event->DifficultyForEachStage.size(), static_cast<std::size_t>(event->TotalStages));
            for (const int team : event->Teams) EXPECT_TRUE(The<DataManager>().FindEquipo(team));
            for (const int team : event->TeamToChoose) {
                EXPECT_TRUE(The<DataManager>().FindEquipo(team));
                if (event->IsWorldCupTShirtRewards) EXPECT_FALSE(FinalRewardData::NationalKit(team).empty());
            }
            const std::string id = event->IdChallenge;
            State().InscribeInChallenger(
                id, event->TeamToChoose.empty() ? event->GetGivenTeam() : event->TeamToChoose[0], true);
            ASSERT_TRUE(State().IsPlayerInscribedInChallenge());
            for (const FinalRewardData& prizes :
                 State().CurrentChallenge()->FinalRewardJsonList)  // an unknown one would be in the log
                Rewards::SaveRewardCode(prizes.GetCurrentRewardCode());
            while (!ChallengeData::IsFinishedCurrentEvent()) {
                ASSERT_NE(State().TeamIDOpponent(), 0);
                PlayMatch(true);
            }
            The<ChallengeMNG>().FinishChallengeAndGiveRewards({});
            EXPECT_EQ(State().ChallengeHistorical.Records.At(id).NumWin, 1);
            UseCatalogue(m_shipped);
            break;  // the list is another one now
        }
    }
    std::size_t listed = 0;
    for (const auto& group : State().ListChallengesData.EventHeaders) listed += group.IdsChallenge.size();
    EXPECT_EQ(seen.size(), listed);
}

TEST_F(ChallengeTest, AnEventMayBringNothingButTheShirtOfTheSideThatHeChose) {
    constexpr int Colombia = 44;
    engine::Clock::SetNow(engine::DateTime::Of(2026, 9, 25, 12));
    UseCatalogue(m_shipped);
    State().InscribeInChallenger("Shirt", Colombia, true);
    EXPECT_TRUE(State().CurrentChallenge()->IsKitAlone());
    while (!ChallengeData::IsFinishedCurrentEvent()) PlayMatch(true);
    EXPECT_EQ(The<ChallengeMNG>().GetRewardCode(), "Appearance,EquipacionColombia;Coins,1200");
}

TEST_F(ChallengeTest, ARunEndsWithItsEdition) {
    engine::Clock::SetNow(engine::DateTime::Of(2027, 1, 6, 12));
    UseCatalogue(m_shipped);
    State().InscribeInChallenger("OwnTeam", true);
    PlayMatch(true);
    EXPECT_FALSE(ChallengeData::IsFinishedCurrentEvent());
    EXPECT_FALSE(State().IsCatalogueOutdated());

    // The game is killed in a match, and opened a week later.
    The<ChallengeMNG>().StartChallengeMatch();
    State().SaveOfflineProgress(ChallengeInfoState::ChallengeMatchResult::LOSE);
    engine::Clock::SetNow(engine::DateTime::Of(2027, 1, 13, 12));
    EXPECT_TRUE(State().IsCatalogueOutdated());
    EXPECT_TRUE(ChallengeData::IsFinishedCurrentEvent()) << "whether or not another edition follows";
    Restart();
    EXPECT_EQ(Run().NumLosesPlayer, 1);
    EXPECT_TRUE(ChallengeData::IsFinishedCurrentEvent());
    const int coins = Player().Coins(), earned = Run().GetCurrentReward();
    The<ChallengeMNG>().FinishChallengeAndGiveRewards({});
    EXPECT_EQ(Player().Coins(), coins + earned);
    const auto next = State().ListChallengesData.SearchChallengeDataById("OwnTeam");
    ASSERT_TRUE(next);
    EXPECT_TRUE(State().ChallengeHistorical.IsFreeEvent(*next));  // a new edition
    next->EndChallengeDate = engine::DateTime::Of(2027, 1, 12);
    EXPECT_FALSE(State().IsCatalogueOutdated()) << "reading it anew would change nothing";
}

TEST_F(ChallengeTest, AnEntryIsPaidOnceAndOnlyByWhoMay) {
    engine::Clock::SetNow(engine::DateTime::Of(2027, 1, 13, 12));
    UseCatalogue(m_shipped);
    int shown = 0;
    const auto entry = [&](const char* event) {
        return ChallengeEntry(State().ListChallengesData.SearchChallengeDataById(event), [&] { ++shown; });
    };
    const auto have = [](int coins, int gems) {
        Player().AddCoins(coins - Player().Coins());
        Player().AddGems(gems - Player().Gems());
    };
    Player().SetLevel(1);
    EXPECT_FALSE(entry("OwnTeam").InscribeInChallenger()) << "below the level";
    Player().SetLevel(5);
    have(390, 24);
    EXPECT_FALSE(entry("Champions").InscribeInChallenger()) << "too few gems";
    EXPECT_FALSE(entry("OtherTeam").InscribeInChallenger()) << "begins on Friday";

    // Ten coins short: they cost a gem.
    ChallengeEntry duel = entry("OneVsOne");
    EXPECT_FALSE(duel.CanBuyEvent());
    EXPECT_EQ(duel.CalculateGemsNeededToReachCoinsCost(), 1);
    EXPECT_FALSE(duel.InscribeInChallenger()) << "without a team";
    EXPECT_EQ(Player().Coins(), 390);
    EXPECT_EQ(Player().Gems(), 24) << "he may still go back";
    EXPECT_TRUE(duel.InscribeInChallenger(1));
    EXPECT_FALSE(duel.InscribeInChallenger(1));
    EXPECT_FALSE(entry("OwnTeam").InscribeInChallenger()) << "one event at a time";
    EXPECT_EQ(Player().Coins(), 0);
    EXPECT_EQ(Player().Gems(), 23);
    EXPECT_EQ(Run().IdTeamPlayer, 50020);
    duel.RefleshDataChallenge();
    EXPECT_EQ(shown, 1);

    // The first entry into each edition is free.
    State().DeletedSuscripcionInChallenger();
    EXPECT_TRUE(entry("OwnTeam").InscribeInChallenger());
    EXPECT_EQ(Player().Gems(), 23);
    State().DeletedSuscripcionInChallenger();
    EXPECT_TRUE(entry("OwnTeam").InscribeInChallenger());
    EXPECT_EQ(Player().Gems(), 15);
}
