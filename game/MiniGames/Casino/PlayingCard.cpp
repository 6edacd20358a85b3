/*
 * Deals from a pile that shrinks with each card taken. RefillWhenEmpty must run before a card is
 * taken, since drawing from an empty pile has no valid place.
 */
#include "game/MiniGames/Casino/PlayingCard.h"

#include "game/MiniGames/Casino/CasinoGame.h"

namespace kickvane {

void CardPile::RefillWhenEmpty() {
    if (!m_cards.empty()) return;
    // Suits count from 0, ranks from 1.
    for (int suit = 0; suit < Suits; ++suit)
        for (int rank = 1; rank <= Ranks; ++rank) m_cards.push_back({rank, suit});
}

PlayingCard CardPile::Take(int place) {
    const auto card = m_cards.begin() + place;
    const PlayingCard taken = *card;
    m_cards.erase(card);
    return taken;
}

PlayingCard CardPile::TakeAny() { return Take(CasinoGame::Chance().Int(0, static_cast<int>(m_cards.size()))); }

}  // namespace kickvane
