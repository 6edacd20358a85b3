#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <vector>

#include "engine/scene/Template.h"
#include "engine/ui/Sprite.h"
#include "game/pages/MiniGames/FindThePairGameGUI.h"
#include "game/pages/MiniGames/MemoryCard.h"
#include "game/pages/MiniGames/Shuffle.h"
#include "game/pitch/Kits/KitColours.h"
#include "tests/game/CareerTest.h"

namespace kickvane {
namespace {

class PairGameTest : public CareerTest {
protected:
    PairGameTest() {
        m_root = engine::Template::FromText(R"(<template name="UI Root"><Page/>
            <use template="Assets/ArtRes/Prefabs/Pairs/PairGame"/></template>)")
                     ->Instantiate();
        m_root->Descendant("Panel_Game_FindThePair")->SetActive(true);
        Board().CambioLista = Board().Fans;
        Board().ResetGame();
    }
    static void Wait(double seconds) { CareerGame::Frames(static_cast<int>(seconds * 60 + 0.5)); }
    Shuffle& Board() const { return *m_root->GetInChildren<Shuffle>(true); }
    MemoryCard& Card(std::size_t place) const { return *Board().Cards()[place]; }
    // The place of the card that matches, or of one that doesn't.
    std::size_t Other(std::size_t first, bool matches) const {
        for (std::size_t place = 0;; ++place)
            if (place != first && !Card(place).selected &&
                (Card(place).cardnumber == Card(first).cardnumber) == matches)
                return place;
    }
    engine::SceneObject* m_root;
};

TEST_F(PairGameTest, TwoAttemptsFindAPairOrLose) {
    std::map<std::string, int> pictures;
    for (const auto& card : Board().Cards()) ++pictures[card->Picture()];
    ASSERT_EQ(pictures.size(), 8U);
    for (const auto& [picture, count] : pictures) EXPECT_EQ(count, 2) << picture;

    Wait(9);
    EXPECT_FALSE(Board().banimation);
    Card(0).Show();
    Card(Other(0, false)).Show();
    EXPECT_EQ(Board().oLogic.nroftries, 1);
    Card(Other(0, true)).Show();
    EXPECT_EQ(Board().oLogic.nroftries, 1) << "no third card while two are up";
    Wait(1.5);
    EXPECT_FALSE(Card(0).selected) << "both are turned down again";
    Card(0).Show();
    Card(Other(0, true)).Show();
    EXPECT_TRUE(Board().oLogic.bGanar && Board().oLogic.bPausa);

    Board().ResetGame();
    Wait(9);
    for (int attempt = 0; attempt < 2; ++attempt) {
        Card(0).Show();
        Card(Other(0, false)).Show();
        Wait(1.5);
    }
    EXPECT_TRUE(Board().oLogic.bPerder);
}

TEST_F(PairGameTest, CardsMoveSlowlyEnoughToBeFollowed) {
    for (const float relation : {0.F, 50.F}) {
        Board().Dificultad = relation;
        Board().ResetGame();
        Wait(6);
        for (int frame = 0; Board().banimation; ++frame) {
            ASSERT_LT(frame, 180);
            std::vector<engine::Vector3> before;
            for (const auto& card : Board().Cards()) before.push_back(card->Object().LocalPosition());
            CareerGame::Frames(1);
            for (std::size_t place = 0; place < before.size(); ++place)
                ASSERT_LT((Card(place).Object().LocalPosition() - before[place]).Length(), 40) << relation;
        }
    }
}

TEST_F(PairGameTest, TheColourBlindCanFollowTheCardsToo) {
    std::vector<engine::Color> backs;
    while (backs.size() < 8) {
        Board().ResetGame();
        for (const auto& card : Board().Cards()) {
            const engine::Color back = card->Find<engine::Sprite>("Sides/Back/Base")->GetPaint().bottom;
            if (std::ranges::count(backs, back) == 0) backs.push_back(back);
        }
    }
    for (const auto& one : backs)
        for (const auto& other : backs)
            for (const bool seesRed : {true, false})
                if (one != other)
                    EXPECT_GT(KitColours::GetEuclideanDistanceBetweenColors(one.RedGreenBlind(seesRed),
                                                                            other.RedGreenBlind(seesRed)),
                              0.25F)
                        << one.Text() << other.Text();
}

TEST(PairGameRulesTest, GoodRelationsMakeFastCardsAndSmallPrizes) {
    for (const auto& [relation, factor] :
         {std::pair{0.F, 3.F}, {20.F, 4.F}, {20.5F, 5.F}, {75.F, 9.F}, {100.F, 12.F}, {120.F, 12.F}})
        EXPECT_EQ(Shuffle::SpeedFactor(relation), factor) << relation;
    EXPECT_EQ(FindThePairGameGUI::Prize(24.9F), 15);
    EXPECT_EQ(FindThePairGameGUI::Prize(25), 10);
}

}  // namespace
}  // namespace kickvane
