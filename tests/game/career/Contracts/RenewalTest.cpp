#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <random>

#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/ClubSigning.h"
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/MessageKinds/AdviceMessages.h"
#include "tests/game/CareerTest.h"

namespace kickvane {
namespace {

class RenewalTest : public CareerTest {
protected:
    static std::string Refusal() {
        const auto refusal = RenewalRules::FindRefusal();
        return refusal ? refusal->answer : "";
    }
    static void SetRelation(const char* key, float value) {
        auto& relations = The<RelacionesMNG>();
        relations.IncrementarRelacion(key, value - relations.getValue(key));
    }
};

TEST_F(RenewalTest, TheFirstReasonAgainstItDecides) {
    Contract& contract = *The<ProgressionMNG>().GetContract();
    EXPECT_EQ(Refusal(), "K_NotEnoughLevelToNegotiate");
    Player().SetLevel(5);
    Player().SetNegotiationRetriesRemaining();
    Player().SetFixturesRemainingToRenegotiate(1);
    contract.SetCurrentSalary(contract.MaxSalary);
    EXPECT_EQ(Refusal(), "K_YouHaveMaxSalary");
    contract.SetCurrentSalary(contract.BaseSalary);
    EXPECT_EQ(Refusal(), "K_TooSoonToRenegotiate");
    Player().SetFixturesRemainingToRenegotiate(0);
    const std::pair<const char*, const char*> ties[] = {{RelacionesMNG::TEAM, "K_NotEnoughRelationshipWithTeam"},
                                                        {RelacionesMNG::FANS, "K_NotEnoughRelationshipWithFans"},
                                                        {RelacionesMNG::COACH, "K_NotEnoughRelationshipWithCoach"}};
    for (const auto& [tie, reason] : ties) {
        SetRelation(tie, 18.5F);
        EXPECT_EQ(Refusal(), reason);
    }
    SetRelation(RelacionesMNG::COACH, 19);
    SetRelation(RelacionesMNG::FANS, 25);
    SetRelation(RelacionesMNG::TEAM, 25);
    EXPECT_EQ(Refusal(), "") << "just enough";
    for (int talk = 0; talk < 3; ++talk) Player().DecreaseNegotiationRetries();
    EXPECT_EQ(Refusal(), "K_ThereAreNoRetriesRemaining");
    Player().SetLevel(OvValues::MAX_PLAYER_LEVEL);
    EXPECT_EQ(Refusal(), "") << "no level would bring new talks";
    RenewalRules::BeginWait();
    EXPECT_GE(Player().FixturesNegotiationRemaining(), 6);
    EXPECT_LE(Player().FixturesNegotiationRemaining(), 9);
}

// His agent neither sends him to a club that refuses, nor speaks of a poor relation with which it would talk.
TEST_F(RenewalTest, HisAgentKnowsWhatTheClubWouldSay) {
    const auto advice = [] {
        Messages_RENEWCONTRACT message(MSG_Locations::AFTERMATCH);
        const bool isWorthTelling = message.CalculatePriority() >= 50;
        message.Generate();
        return isWorthTelling ? message.Text() : "";
    };
    Player().SetLevel(5);
    Player().SetNegotiationRetriesRemaining();
    The<ProgressionMNG>().UpdateContract();
    const struct {
        const char* relation;
        float refused, enough;
        const char* text;
    } limits[] = {{RelacionesMNG::COACH, 18, 19, "K_RenewContractLowCoach"},
                  {RelacionesMNG::FANS, 24, 25, "K_RenewContractLowFans"},
                  {RelacionesMNG::TEAM, 24, 25, "K_RenewContractLowTeam"}};
    for (const auto& [relation, refused, enough, text] : limits) {
        SetRelation(relation, refused);
        EXPECT_EQ(advice(), engine::Localized(text));
        SetRelation(relation, enough);
        EXPECT_EQ(advice(), engine::Localized("K_RenewContractReady"));
    }
    Player().SetFixturesRemainingToRenegotiate(1);
    EXPECT_EQ(advice(), "") << "too soon";
}

// However far a signing had come when the game was killed, he is at one club, with that club's contract and matches.
TEST_F(RenewalTest, AKillWhileHeSignsLeavesHimAtOneClub) {
    constexpr int Wage = 300;
    std::mt19937 random(std::random_device{}());
    std::chrono::microseconds whole{};  // what the first, undisturbed signing takes
    for (int round = 0; round < 9; ++round) {
        const int before = Player().EquipoID(), salary = The<ProgressionMNG>().GetContract()->CurrentSalary;
        const ClubSigning next{.club = ClubOfStrength(before == ClubOfStrength(60) ? 50 : 60),
                               .midSeason = round % 2 == 0,
                               .wage = Wage + round,
                               .terms = {Wage + round, 90, 12}};
        engine::Files::Settle();  // no thread may be at work in a fork
        const auto begin = std::chrono::steady_clock::now();
        const pid_t child = fork();
        if (child == 0) {
            next.Sign();
            _exit(0);
        }
        if (round > 0) {
            usleep(static_cast<useconds_t>(random() % static_cast<unsigned>(whole.count())));
            kill(child, SIGKILL);
        }
        waitpid(child, nullptr, 0);
        if (round == 0)
            whole = std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::steady_clock::now() - begin);
        Restart();
        const int club = Player().EquipoID();
        const bool went = club == next.club;
        EXPECT_TRUE(went || round > 0);
        SCOPED_TRACE(engine::format("round {}: {}", round, went ? "he went" : "he stayed"));
        EXPECT_EQ(club, went ? next.club : before);
        EXPECT_EQ(The<ProgressionMNG>().GetContract()->CurrentSalary, went ? next.wage : salary);
        Temporada& season = *The<CompetitionManager>().TemporadaActual();
        const auto match = season.GetSiguienteCompeticionJugador()->GetSiguienteEncuentroJugador();
        EXPECT_TRUE(match->EquipoLocalID() == club || match->EquipoVisitanteID() == club);
    }
}

}  // namespace
}  // namespace kickvane
