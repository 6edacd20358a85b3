#include <filesystem>

#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "tests/game/CareerTest.h"

namespace {

using kickvane::MatchReward;
using kickvane::PendingRewardsMNG;
using kickvane::PlayerMNG;
using kickvane::RelacionesMNG;

class PendingRewardsTest : public CareerTest {
protected:
    struct Owned {
        int level, experience, coins, energy, coach, team, fans;
        bool operator==(const Owned&) const = default;
        friend void PrintTo(const Owned& owned, std::ostream* out) {
            *out << "level " << owned.level << ", experience " << owned.experience << ", coins " << owned.coins
                 << ", energy " << owned.energy << ", relations " << owned.coach << " " << owned.team << " "
                 << owned.fans;
        }
    };
    static Owned Now() {
        const auto whole = [](float value) { return static_cast<int>(value); };
        const RelacionesMNG& relations = The<RelacionesMNG>();
        return {Player().Level(),        Player().Experience(),         Player().Coins(),
                Player().EnergyPieces(), whole(relations.Entrenador()), whole(relations.Equipo()),
                whole(relations.Fans())};
    }
    static Owned After(Owned owned) {
        return {owned.level,     owned.experience + 20, owned.coins + 300, owned.energy + 2,
                owned.coach + 3, owned.team - 2,        owned.fans};
    }
    // As after the match: the season has counted one more since.
    void KeepRewards() {
        Player().SetEnergyPiecesWithoutSave(10);
        Player().SaveEnergyData();
        m_before = Now();
        The<PendingRewardsMNG>().Keep({20, 3, -2, 0, 300, 2}, false);
        kickvane::CompetitionManager::Required().SimularSiguienteJornadaWithoutSave();
        kickvane::CompetitionManager::Required().SaveDataDirect();
    }
    Owned m_before{};
};

TEST_F(PendingRewardsTest, EachIsPaidOnceInWhateverOrderThePagesAsk) {
    KeepRewards();
    auto& rewards = The<PendingRewardsMNG>();
    rewards.Pay(MatchReward::Energy, 1);
    EXPECT_EQ(Player().EnergyPieces(), m_before.energy + 1);
    rewards.Pay(MatchReward::Coins);
    rewards.Pay(MatchReward::Coins);
    rewards.CloseMatch();
    rewards.Pay(MatchReward::Energy, 1);
    EXPECT_EQ(Now(), After(m_before));
    EXPECT_EQ(rewards.Amount(MatchReward::Coins), 300) << "the page goes on showing it";
    Restart();
    EXPECT_EQ(Now(), After(m_before));
}

TEST_F(PendingRewardsTest, WhatThePagesHaveNotPaidComesWithTheNextStart) {
    KeepRewards();
    The<PendingRewardsMNG>().Pay(MatchReward::Experience);
    Restart();
    EXPECT_EQ(Now(), After(m_before));
    Restart();
    EXPECT_EQ(Now(), After(m_before)) << "and not again";
}

TEST_F(PendingRewardsTest, TheNationalTeamsMatchMovesItsOwnRelations) {
    m_before = Now();
    const RelacionesMNG& relations = The<RelacionesMNG>();
    const char* const ofNation[] = {RelacionesMNG::NAT_COACH, RelacionesMNG::NAT_TEAM, RelacionesMNG::NAT_FANS};
    std::vector<float> expected;
    for (const char* one : ofNation)
        expected.push_back(relations.getValue(one) + static_cast<float>(expected.size()) + 1);
    The<PendingRewardsMNG>().Keep({0, 1, 2, 3, 0, 0}, true);
    The<PendingRewardsMNG>().CloseMatch();
    for (std::size_t one = 0; one < expected.size(); ++one) EXPECT_EQ(relations.getValue(ofNation[one]), expected[one]);
    EXPECT_EQ(Now(), m_before) << "and none of his club's";
}

// The game ends in the middle of a payment, with the coins in his purse and the note not yet changed.
TEST_F(PendingRewardsTest, AKillInTheMiddleOfAPaymentNeitherLosesNorDoublesIt) {
    namespace fs = std::filesystem;
    KeepRewards();
    engine::Files::Settle();
    const std::string career = m_folder / "0", copy = m_folder / "killed";
    constexpr auto All = fs::copy_options::recursive | fs::copy_options::overwrite_existing;
    Player().OnCoinsUpdatedCallback.Add([&] {
        Player().SaveData();
        fs::copy(career, copy, All);
    });
    The<PendingRewardsMNG>().Pay(MatchReward::Coins);
    m_game.reset();
    engine::Files::Settle();
    fs::copy(copy, career, All);
    Restart();
    EXPECT_EQ(Now(), After(m_before));
}

}  // namespace
