#pragma once

#include "game/pages/MiniGames/PlayingCard.h"

namespace kickvane {

// The rules of "higher or lower": four right guesses in a row win. The ace is the lowest card.
class HighCardRound {
public:
    static constexpr int Goal = 4;
    int current = 0, streak = 0;  // the open card's rank, 0 for none; right guesses
    CardPile pile{1};             // so that two equal cards are rare

    PlayingCard Start();
    // Rigged: a card that proves him wrong, if there is one.
    PlayingCard Reveal(bool high, bool rigged);
    // Whether he is right, which is counted; equal is wrong.
    bool Guess(bool high, PlayingCard card);
    // With the better guess each time, from the open card on; whether that wins.
    bool PlayOut();
    int WorstPlace(bool high) const;  // in the pile; none: -1
};

}  // namespace kickvane
