#include <algorithm>
#include <numeric>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/pages/MiniGames/Blackjack.h"
#include "game/pages/MiniGames/CarreraCaballosGUI.h"
#include "game/pages/MiniGames/CarreraCaballosManager.h"
#include "game/pages/MiniGames/CartaAltaMNG.h"
#include "game/pages/MiniGames/CasinoGUI.h"
#include "game/pages/MiniGames/RaceRules.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tests/game/CareerTest.h"
#include "tests/support/Fingers.h"

namespace kickvane {
namespace {

using Result = BlackjackRound::Result;

class CasinoRulesTest : public testing::Test {
protected:
    CasinoRulesTest() { CasinoGame::Chance().Seed(11); }
};

std::vector<PlayingCard> Cards(std::initializer_list<int> ranks) {
    std::vector<PlayingCard> cards;
    for (const int rank : ranks) cards.push_back({rank, 0});
    return cards;
}

// --- rules

TEST_F(CasinoRulesTest, BetsClimbALadderAndStayOnIt) {
    for (const auto& [from, step, to] :
         {std::tuple{1, 1, 2}, {7, 1, 10}, {15, -1, 10}, {50, 1, 50}, {1, -1, 1}, {3, 1, 3}})
        EXPECT_EQ(CasinoGUI::NextMultiple(from, step), to) << from;
}

TEST_F(CasinoRulesTest, TheHouseCheatsRicherPlayersMoreOften) {
    EXPECT_EQ(CasinoGame::RigThreshold(1290, 100), 12);
    EXPECT_EQ(CasinoGame::RigThreshold(300, 100), 5);
    EXPECT_EQ(CasinoGame::RigThreshold(10000, 100), 20);
    EXPECT_EQ(CasinoGame::RigThreshold(10, 0), 20);
}

TEST_F(CasinoRulesTest, AHandOfBlackjackIsCountedAndJudged) {
    struct Case {
        std::initializer_list<int> player, dealer;
        int playerTotal;
        Result player1, dealer1;
    };
    for (const Case& one :
         {Case{{1, 13}, {5}, 21, Result::PlayerBlackJack, Result::None},
          Case{{1, 1}, {5}, 12, Result::None, Result::None}, Case{{1, 1, 9}, {5}, 21, Result::Win, Result::None},
          Case{{10, 6, 8}, {5}, 24, Result::Bust, Result::None},
          Case{{10, 9}, {7, 7, 7}, 19, Result::DealerBlackJack, Result::DealerBlackJack},
          Case{{10, 2}, {10, 6, 9}, 12, Result::None, Result::Win}}) {
        BlackjackRound round;
        for (const PlayingCard card : Cards(one.player)) round.player.Add(card);
        for (const PlayingCard card : Cards(one.dealer)) round.dealer.Add(card);
        EXPECT_EQ(round.CheckPlayer(), one.player1) << one.playerTotal;
        EXPECT_EQ(round.CheckDealer(), one.dealer1) << one.playerTotal;
        EXPECT_EQ(round.player.total, one.playerTotal);
    }
    EXPECT_EQ(BlackjackRound::Prize(Result::PlayerBlackJack, 50), 125);
    EXPECT_EQ(BlackjackRound::Prize(Result::Win, 50), 100);
    EXPECT_EQ(BlackjackRound::Prize(Result::Tie, 50), 50);
}

TEST_F(CasinoRulesTest, ARiggedCardDoesTheMostHarm) {
    BlackjackRound round;
    round.pile.SetCards(Cards({4, 1, 2, 13, 10}));
    round.player.total = 12;
    EXPECT_EQ(round.WorstPlace(), 3) << "the first that busts him";
    round.player.total = 4;
    EXPECT_EQ(round.WorstPlace(), 2) << "else the lowest";
    round.pile.SetCards(Cards({1, 1}));
    round.player.total = 20;
    EXPECT_EQ(round.WorstPlace(), -1) << "but none that makes 21";

    HighCardRound guess;
    guess.pile.SetCards(Cards({9, 7, 3}));
    guess.current = 7;
    EXPECT_EQ(guess.WorstPlace(true), 2);
    EXPECT_EQ(guess.WorstPlace(false), 0);
    guess.current = 1;
    EXPECT_EQ(guess.WorstPlace(true), 0);
    EXPECT_FALSE(guess.Guess(true, {1, 2})) << "equal is wrong";
}

TEST_F(CasinoRulesTest, HorsesKeepToTheirSpeeds) {
    for (int i = 0; i < 3000; ++i) {
        const int strength = i % 5 + 1;
        float speed = 0, before = 0;
        for (int phase = 0; phase < RaceRules::Phases; ++phase) {
            before = speed;
            speed = RaceRules::Speed(phase, strength, speed, false);
            if (phase > 1) ASSERT_GE(speed, before);
        }
        ASSERT_LE(speed, strength == 1 ? 11.6F : 12.5F);
        ASSERT_LE(RaceRules::Speed(3, strength, before, true), before + 0.5F);
    }
}

// --- what the house keeps, over many games

// Stands on 17 and above, like the dealer.
double BlackjackReturn(bool rigged, int hands) {
    BlackjackRound round;
    double paid = 0;
    for (int hand = 0; hand < hands; ++hand) {
        const auto isRigged = [&] { return rigged && CasinoGame::Chance().Int(0, 100) <= 20; };
        round.Start();
        round.DealToPlayer(isRigged());
        round.DealToDealer();
        round.DealToPlayer(isRigged());
        Result result = round.CheckPlayer();
        while (result == Result::None && round.player.total < 17) {
            if (!round.PlayerMayDraw()) break;
            round.DealToPlayer(isRigged());
            result = round.CheckPlayer();
        }
        while (result == Result::None && round.DealerDraws()) {
            round.DealToDealer();
            result = round.CheckDealer();
        }
        if (result == Result::None) result = round.Compare();
        paid += BlackjackRound::Prize(result, 100) / 100.0;
    }
    return paid / hands;
}

double HighCardReturn(bool rigged, int games) {
    HighCardRound round;
    int won = 0;
    for (int game = 0; game < games; ++game) {
        round.Start();
        while (round.streak < HighCardRound::Goal) {
            const bool high = round.current < 7;
            const PlayingCard card = round.Reveal(high, rigged && CasinoGame::Chance().Int(0, 100) <= 20);
            if (!round.Guess(high, card)) break;
            round.current = card.rank;
        }
        won += round.streak == HighCardRound::Goal;
    }
    return 2.0 * won / games;
}

struct Chances {
    double wins = 0, back = 0;  // of each bet
};

// By strength, in fields of six drawn at random.
std::array<Chances, RaceRules::MostStrength> RaceReturns(int races) {
    std::array<Chances, RaceRules::MostStrength> bets{};
    for (int race = 0; race < races; ++race) {
        int winner = 0;
        float best = 1000;
        for (int horse = 0; horse < RaceRules::Runners; ++horse) {
            const int strength = CasinoGame::Chance().Int(1, RaceRules::MostStrength + 1);
            const float seconds =
                RaceRules::DrawRun(strength, [] { return false; }).SecondsFor(RaceRules::Finish + 5.5F);
            if (seconds < best) {
                best = seconds;
                winner = strength;
            }
        }
        Chances& bet = bets[std::size_t(winner - 1)];
        ++bet.wins;
        bet.back += RaceRules::Odds(winner);
    }
    const double runs = double(races) * RaceRules::Runners / RaceRules::MostStrength;
    for (auto& [wins, back] : bets) {
        wins /= runs;
        back /= runs;
    }
    return bets;
}

TEST_F(CasinoRulesTest, OverManyGamesTheHouseKeepsALittle) {
    const double blackjack = BlackjackReturn(false, 200000), rigged = BlackjackReturn(true, 200000);
    const double highCard = HighCardReturn(false, 100000), riggedHighCard = HighCardReturn(true, 100000);
    const auto races = RaceReturns(60000);
    std::printf("of 100 coins come back: blackjack %.1f, for the rich %.1f; high card %.1f, %.1f; horses",
                blackjack * 100, rigged * 100, highCard * 100, riggedHighCard * 100);
    for (const auto& bet : races) std::printf(" %.1f", bet.back * 100);
    std::printf("\n");
    EXPECT_LT(rigged, blackjack - 0.03);
    EXPECT_LT(riggedHighCard, highCard - 0.03);
    EXPECT_TRUE(blackjack > 0.8 && blackjack < 1);
    EXPECT_TRUE(highCard > 0.5 && highCard < 1);
    for (const auto& bet : races) EXPECT_TRUE(bet.back > 0.55 && bet.back < 1.25) << bet.back;
    EXPECT_TRUE(std::ranges::is_sorted(std::span(races).first(4), {}, &Chances::wins))
        << "each star is a better chance, but for the fifth";
}

// --- the tables

class CasinoTest : public CareerTest {
protected:
    CasinoTest() { Open(); }
    void Open() {
        CasinoGame::Chance().Seed(5);
        m_root = engine::Template::FromText(R"(<template name="Menu_ROOT"><object name="UI Root"><Page/>
            <object name="MiniGames"><use template="Assets/ArtRes/Prefabs/Casino/CasinoGUI"/></object></object></template>)")
                     ->Instantiate();
        Wait(0.1);
    }
    static void Wait(double seconds) { CareerGame::Frames(static_cast<int>(seconds * 60 + 0.5)); }
    CasinoGUI& Casino() const { return *m_root->GetInChildren<CasinoGUI>(); }
    void Tap(const std::string& button) const {
        fingers::Tap(*Casino().Child(button));
        Wait(0.6);
    }
    static void SetCoins(int coins) { Player().AddCoins(coins - Player().Coins()); }
    engine::SceneObject* m_root;
};

TEST_F(CasinoTest, BlackjackTakesTheBetAndPays) {
    SetCoins(1000);
    Casino().OnBlackjackClick();
    auto& round = Casino().Get<Blackjack>()->Round();
    round.pile.SetCards(std::vector<PlayingCard>(40, PlayingCard{10, 0}));
    Tap("Panel_Blackjack/Button_Deal");
    EXPECT_EQ(Player().Coins(), 950);
    Tap("Panel_Blackjack/Button_Stand");
    EXPECT_TRUE(Casino().Get<Blackjack>()->IsPlaying()) << "not while cards are dealt";
    EXPECT_FALSE(Casino().Find<engine::Button>("Panel_Blackjack/Button_Stand")->IsInteractive()) << "and looks so";
    Wait(2.5);
    Tap("Panel_Blackjack/Button_Stand");
    Wait(0.6);
    EXPECT_EQ(Player().Coins(), 1000) << "20 against 20 is a tie";
    Tap("Panel_Blackjack/Button_Rebet");
    Wait(2.5);
    Tap("Panel_Blackjack/Button_Hit");
    EXPECT_EQ(Player().Coins(), 950) << "30 is bust";
    Tap("Panel_Blackjack/Button_Rebet");
    EXPECT_EQ(Player().Coins(), 900) << "after a bust at once";
}

TEST_F(CasinoTest, NobodyPlaysWithoutTheCoins) {
    SetCoins(49);
    Casino().OnCartaAltaClick();
    Tap("Panel_HighCard/Button_Play");
    EXPECT_EQ(Player().Coins(), 49);
    EXPECT_FALSE(Casino().Get<CartaAltaMNG>()->IsPlaying());
    EXPECT_TRUE(OvPopUpMNG::Required().IsActivePopUp());
}

TEST_F(CasinoTest, TwoAcesShowTwelve) {
    SetCoins(1000);
    Casino().OnBlackjackClick();
    auto& game = *Casino().Get<Blackjack>();
    game.Round().pile.SetCards(std::vector<PlayingCard>(40, PlayingCard{1, 0}));
    Tap("Panel_Blackjack/Button_Deal");
    Wait(3);
    EXPECT_EQ(game.playersHand, 12);
}

TEST_F(CasinoTest, HighCardTellsNothingOfACardThatIsStillFaceDown) {
    SetCoins(1000);
    Casino().OnCartaAltaClick();
    auto& game = *Casino().Get<CartaAltaMNG>();
    game.Play();
    Wait(0.1);
    const auto isMarked = [&] {
        return Casino()
                   .Find<engine::Widget>("Panel_HighCard/Ranks/" + std::to_string(game.Round().current) + "/Mark")
                   ->Alpha() > 0;
    };
    EXPECT_FALSE(isMarked() || game.IsHisTurn());
    Wait(0.5);
    EXPECT_TRUE(isMarked() && game.IsHisTurn());
}

TEST_F(CasinoTest, HighCardPaysDoubleForFourRightGuessesAndNothingElse) {
    Casino().OnCartaAltaClick();
    auto& game = *Casino().Get<CartaAltaMNG>();
    std::set<bool> seen;
    for (int round = 0; round < 40 && seen.size() < 2; ++round) {
        SetCoins(50);
        Tap("Panel_HighCard/Button_Play");
        EXPECT_EQ(Player().Coins(), 0);
        while (game.IsPlaying()) {
            game.Round().current < 7 ? game.High() : game.Low();
            Wait(0.1);
        }
        const bool won = Casino().Child("Banners/Win")->IsActive();
        EXPECT_EQ(Player().Coins(), won ? 100 : 0);
        seen.insert(won);
    }
    EXPECT_EQ(seen.size(), 2U);
}

TEST_F(CasinoTest, ARacePaysTheOddsOfTheWinner) {
    Casino().OnCarreraCaballosClick();
    Wait(2);
    auto& table = *Casino().Get<CarreraCaballosGUI>();
    auto& races = *Casino().Get<CarreraCaballosManager>();
    std::set<bool> seen;
    for (int race = 0; race < 20 && seen.size() < 2; ++race) {
        SetCoins(50);
        int favourite = 1;
        for (int horse = 2; horse <= RaceRules::Runners; ++horse)
            if (table.Odds(horse) < table.Odds(favourite)) favourite = horse;
        table.OnClickApuesta(favourite);
        ASSERT_EQ(Player().Coins(), 0);
        const int winner = races.ComingWinner();
        const engine::SceneObject& photo = *Casino().Object().Descendant("PhotoFinish");
        for (int frames = 0; frames < 900 && !photo.IsActive(); ++frames) Wait(0.1);
        const bool won = races.GetCaballoPos(favourite) == 1;
        EXPECT_EQ(races.GetCaballoPos(winner), 1);
        const int prize = won ? 50 * table.Odds(favourite) : 0;
        EXPECT_EQ(Player().Coins(), prize) << "his as soon as the photo shows it";
        for (int second = 0; second < 90 && !table.bResultados; ++second) Wait(1);
        Wait(3);
        EXPECT_EQ(Player().Coins(), prize) << "and only once";
        seen.insert(won);
        table.OnContinuarClickReset();
        Wait(4);
    }
    EXPECT_EQ(seen.size(), 2U);
}

TEST_F(CasinoTest, ABetIsPlayedOutWhenTheGameEnds) {
    struct Case {
        int rank;  // of all cards
        const char* button;
        double seconds;
        int coins;
    };
    for (const Case& one : {Case{10, nullptr, 0, 1000},  // 20 against 20
                            Case{10, "Hit", 0, 950},     // he is bust, but hasn't been told
                            Case{8, nullptr, 0, 1050},   // the dealer will be bust
                            Case{8, "Stand", 0.3, 1050}, Case{9, "Stand", 0, 1000}}) {
        SetCoins(1000);
        Casino().OnBlackjackClick();
        auto& game = *Casino().Get<Blackjack>();
        game.Round().pile.SetCards(std::vector<PlayingCard>(40, PlayingCard{one.rank, 0}));
        Tap("Panel_Blackjack/Button_Deal");
        Wait(2.5);
        if (one.button) Casino().Find<engine::Button>(std::string("Panel_Blackjack/Button_") + one.button)->Tapped();
        Wait(one.seconds);
        EXPECT_TRUE(game.IsPlaying());
        EXPECT_EQ(Player().Coins(), 950);
        for (const char* start : {"first", "second"}) {
            Restart();
            EXPECT_EQ(Player().Coins(), one.coins) << one.rank << ' ' << (one.button ? one.button : "") << ' ' << start;
        }
        Open();
    }
    CasinoGame::TakeBet(100);
    CasinoGame::KeepPrize(200);
    CasinoGame::Pay(200);
    const int paid = Player().Coins();
    Restart();
    EXPECT_EQ(Player().Coins(), paid) << "it comes once";
}

}  // namespace
}  // namespace kickvane
