#pragma once

#include "engine/tasks/Task.h"
#include "game/pages/MiniGames/CasinoGame.h"
#include "game/pages/MiniGames/HighCardRound.h"
#include "game/pages/MiniGames/WhatCard.h"

namespace kickvane {

// The table of "higher or lower": one card lies open, and the player guesses how the next one compares.
class CartaAltaMNG : public CasinoGame {
public:
    void Play();
    void High() { Guess(true); }
    void Low() { Guess(false); }
    void ResetAll();  // an empty table
    // Ends any game; ready for a new one.
    void Restart();

    bool IsPlaying() const { return bJugando; }
    bool IsHisTurn() const { return bJugando && !bCambioCarta && OpenRank() > 0; }
    int OpenRank() const;  // 0 until he can see the card
    const HighCardRound& Round() const { return m_round; }
    HighCardRound& Round() { return m_round; }

    void DescribeFields(engine::FieldList& fields) override { fields("highCard", m_card); }

private:
    WhatCard* MakeCard(const char* name);
    void PlaceFaceDown();
    void Guess(bool high);
    engine::Task<> Compare(bool high, PlayingCard card);
    engine::Task<> ChangeCard();
    void End(bool won);
    void KeepGame(HighCardRound rest) const;

    engine::TemplateName m_card;
    HighCardRound m_round;
    engine::Ref<WhatCard> m_openCard, m_newCard;
    int m_lastBet = 0;
    bool bJugando = false;      // a game is being played, or its result told
    bool bCambioCarta = false;  // a card is being turned or moved, or was the last
};

}  // namespace kickvane
