#include "game/Career/RenewalRules.h"

#include "game/Career/ClubSigning.h"
#include "game/Career/MarketValues.h"
#include "game/Career/ProgressionMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "tests/game/Career/CareerTest.h"

namespace kickvane {
namespace {

using engine::Settings;

class RenewalTest : public CareerTest {
protected:
    static std::string Refusal() {
        const auto refusal = RenewalRules::FindRefusal();
        return refusal ? refusal->text : "";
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
    RenewalRules::BeginWait();
    EXPECT_GE(Player().FixturesNegotiationRemaining(), 6);
    EXPECT_LE(Player().FixturesNegotiationRemaining(), 9);
}

// However far a signing had come when the game ended, he is at his new club with its contract afterwards.
TEST_F(RenewalTest, ASigningIsFinishedAfterTheGameWasKilled) {
    for (const bool midSeason : {true, false})
        for (int steps = 0; steps < 3; ++steps) {
            SCOPED_TRACE(engine::format("{}, after {} steps", midSeason ? "in the middle" : "at the end", steps));
            Start();
            const int year = The<CompetitionManager>().TemporadaActual()->AñoActual(), club = ClubOfStrength(60);
            Settings::SetText(PlayerPrefKeys::UNFINISHED_SIGNING(),
                              engine::format("{};{};{};300;320;90;12;45", club, midSeason ? 1 : 0, year));
            if (steps > 0) Player().UpdateEquipo(club);
            if (steps > 1 && midSeason) The<CompetitionManager>().MidSeasonTransfer(club);
            if (steps > 1 && !midSeason) The<CompetitionManager>().StartNextSeason();
            Settings::Save();
            Restart();
            EXPECT_EQ(Player().EquipoID(), club);
            EXPECT_EQ(The<ProfileManager>().CurrentProfile().TeamID, club);
            Temporada& season = *The<CompetitionManager>().TemporadaActual();
            EXPECT_EQ(season.AñoActual(), year + (midSeason ? 0 : 1));
            const auto match = season.GetSiguienteCompeticionJugador()->GetSiguienteEncuentroJugador();
            EXPECT_TRUE(match->EquipoLocalID() == club || match->EquipoVisitanteID() == club);
            const Contract& contract = *The<ProgressionMNG>().GetContract();
            EXPECT_EQ(contract.CurrentSalary, 320);
            EXPECT_EQ(contract.CurrentGoalsBonus, 90);
            EXPECT_EQ(The<RelacionesMNG>().Entrenador(), 45);
            EXPECT_FALSE(Settings::Has(PlayerPrefKeys::UNFINISHED_SIGNING()));
        }
}

TEST_F(RenewalTest, EachSeasonsMarketValueIsKeptOnce) {
    MarketValues::Add(1, 200);
    MarketValues::Add(2, 350);
    MarketValues::Add(2, 360);
    EXPECT_EQ(MarketValues::All(), (std::vector<std::pair<int, int>>{{1, 200}, {2, 360}}));
}

}  // namespace
}  // namespace kickvane
