#include "game/Match/PendingRewardsMNG.h"

#include <filesystem>

#include "game/Career/RelacionesMNG.h"
#include "tests/game/Career/CareerTest.h"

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
    rewards.PayRest();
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

// The game ends in the middle of a payment: once with the coins already in their file, once without.
TEST_F(PendingRewardsTest, AKillInTheMiddleOfAPaymentNeitherLosesNorDoublesIt) {
    namespace fs = std::filesystem;
    for (const bool wasPaid : {false, true}) {
        SCOPED_TRACE(wasPaid);
        KeepRewards();
        const std::string career = m_folder / "0", copy = m_folder / "killed";
        struct Observer : engine::Component {
            std::function<void()> seen;
            void See() { seen(); }
        };
        auto* observer = engine::SceneObject::Make("observer")->Add<Observer>();
        observer->seen = [&] {
            fs::copy(career, copy, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
        };
        Player().OnCoinsUpdatedCallback.Add(observer, &Observer::See);  // the coins are not saved yet
        The<PendingRewardsMNG>().Pay(MatchReward::Coins);
        m_game.reset();
        fs::copy_file(copy + "/MatchRewards.txt", career + "/MatchRewards.txt", fs::copy_options::overwrite_existing);
        if (!wasPaid) fs::copy(copy, career, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
        Restart();
        EXPECT_EQ(Now(), After(m_before));
    }
}

TEST_F(PendingRewardsTest, AMatchThatTheSeasonNeverCountedBringsNothing) {
    const Owned before = Now();
    The<PendingRewardsMNG>().Keep({20, 3, -2, 0, 300, 0}, false);
    Restart();
    EXPECT_EQ(Now(), before);
}

}  // namespace
