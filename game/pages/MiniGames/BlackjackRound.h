#pragma once

#include "game/pages/MiniGames/PlayingCard.h"

namespace kickvane {

// The rules of one hand of blackjack. The pile lasts over many hands.
class BlackjackRound {
public:
    enum class Result { None, Win, PlayerBlackJack, Tie, Lose, DealerBlackJack, Bust };
    static constexpr int Goal = 21, DealerStands = 17, Ace = 11, MostExtraCards = 5, MostDealerCards = 7;

    struct Hand {
        int total = 0, aces = 0, cards = 0;  // aces: those that still count 11
        void Add(PlayingCard card);
        // Aces count 1 where they must.
        void Reduce();
    };
    Hand player, dealer;
    CardPile pile;

    static int ValueOf(PlayingCard card);
    void Start() { player = dealer = {}; }
    // Rigged: the card that does him the most harm.
    PlayingCard DealToPlayer(bool rigged);
    PlayingCard DealToDealer();
    int WorstPlace() const;  // in the pile; none: -1

    bool PlayerMayDraw() const { return player.cards < 2 + MostExtraCards; }
    bool DealerDraws() const { return dealer.total < DealerStands && dealer.cards < MostDealerCards; }
    Result CheckPlayer();
    Result CheckDealer();
    Result Compare() const;
    // He stands, and the dealer plays on. Before he has two cards, they are dealt first.
    Result PlayOut();
    static int Prize(Result result, int bet);
};

}  // namespace kickvane
