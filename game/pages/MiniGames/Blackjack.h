#pragma once

#include "engine/tasks/Task.h"
#include "game/pages/MiniGames/BlackjackRound.h"
#include "game/pages/MiniGames/CasinoGame.h"

namespace kickvane {

class CardRow;

// The blackjack table: deals, takes the bet and pays.
class Blackjack : public CasinoGame {
public:
    // The first hand of a visit; all later ones.
    void Deal() { Start(showDealButton, false); }
    void Rebet() { Start(showRebetButton, true); }
    void Hit();
    void Stand();
    // Ready for a new hand.
    void Restart();
    void DestroyAll();

    bool IsPlaying() const { return bJugando; }
    bool IsHisTurn() const { return bJugando && !bCambioCarta; }
    const BlackjackRound& Round() const { return m_round; }
    BlackjackRound& Round() { return m_round; }
    int lastBet = 0;
    int playersHand = 0, dealersHand = 0;  // totals, as far as the cards were turned over
    bool showDealButton = true, showRebetButton = false;

    void DescribeFields(engine::FieldList& fields) override { fields("waitTime", m_waitTime); }

private:
    using Result = BlackjackRound::Result;
    void Start(const bool& offered, bool counts);
    engine::Task<> DealCards();
    engine::Task<> PlayDealer();
    engine::Task<> DrawCard();
    void ShowTotals();
    void KeepHand() const;
    void DealPlayerCard(const std::string& name);
    void DealDealerCard(const std::string& name);
    bool EndIfDecided(Result result);
    void End(Result result);
    void ShowBanner(Result result) const;
    CardRow& Cards(const char* side) const;

    BlackjackRound m_round;
    float m_waitTime = 0.5F;
    bool bJugando = false;      // a hand is being played, or its result told
    bool bCambioCarta = false;  // cards are on their way, or all have come
};

}  // namespace kickvane
