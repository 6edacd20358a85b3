#include "game/career/Match/PendingChance.h"

#include <regex>

#include "game/system/Basics/Wordings.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

namespace {

class PendingChanceTest : public CareerTest {
protected:
    PendingChanceTest() {
        const int club = Player().EquipoID();
        m_sides.SetCompeticionYEncuentro(nullptr, std::make_shared<Encuentro>(ClubOfStrength(80), club));
        m_sides.InitTeams();
    }

    MatchClock m_clock;
    MatchCommentary m_commentary{m_clock};
    MatchSides m_sides;
    AllFigures m_figures;
    PendingChance m_chance{m_sides, m_commentary, m_figures};
};

}  // namespace

TEST_F(PendingChanceTest, AnAttackGoesOnWithTheBallThatCameBack) {
    std::string told;
    engine::Trackable listener;
    Wordings::OnChosen.Add(&listener, std::function<void(const std::string&)>([&](const std::string& key) {
        told += key.substr(0, key.find("_v")) + " ";
    }));
    const std::regex attack(
        "K_PARTIDO_MOVEFORWARD\\d+ (K_PARTIDO_SHOOTBAD[457] )*K_PARTIDO_SHOOT(8|10) "
        "K_PARTIDO_SHOOT(GOOD|BAD)\\d+ ");
    bool cameBack = false;
    for (int i = 0; i < 30; ++i) {
        told.clear();
        m_sides.SetPlayerAsAttackTeam();
        m_chance.ChanceMoveForward();
        while (!m_chance.IsStandby()) m_chance.End(false);
        EXPECT_TRUE(std::regex_match(told, attack)) << told;
        cameBack |= std::ranges::count(told, ' ') > 3;
    }
    EXPECT_TRUE(cameBack);
}

TEST_F(PendingChanceTest, AShotEndsAsItIsMeantUnlessADefenceHoldsTheRival) {
    for (const auto& [isOwn, goesIn, isHeld, goals] :
         {std::tuple{true, true, true, 1}, {true, false, false, 0}, {false, true, false, 1}, {false, true, true, 0}}) {
        m_sides.SetScore(0, 0);
        m_sides.EquipoOfensivo = isOwn ? m_sides.MiEquipo : m_sides.Oponente;
        m_chance.ChanceShoot(goesIn);
        EXPECT_EQ(m_chance.End(isHeld), MiniGameType::standby);
        EXPECT_EQ(isOwn ? m_sides.GetPlayerTeamGoals() : m_sides.GetRivalTeamGoals(), goals) << isOwn << isHeld;
        EXPECT_EQ(m_sides.getHomeScore() + m_sides.getAwayScore(), goals);
    }
}

TEST_F(PendingChanceTest, HePlaysHisOwn) {
    m_chance.ChanceForPlayer(false);
    EXPECT_EQ(m_figures.chances, 1);
    EXPECT_EQ(m_chance.End(false), MiniGameType::matchPase);
    EXPECT_TRUE(m_chance.IsStandby());
}
