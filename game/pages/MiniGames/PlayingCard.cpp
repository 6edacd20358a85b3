#include "game/pages/MiniGames/PlayingCard.h"

#include "game/pages/MiniGames/CasinoGame.h"

namespace kickvane {

void CardPile::RefillWhenEmpty() {
    if (!m_cards.empty()) return;
    for (int copy = 0; copy < m_ofEachRank; ++copy)
        for (int rank = 1; rank <= Ranks; ++rank) m_cards.push_back({rank, (rank + copy) % Suits});
}

PlayingCard CardPile::Take(int place) {
    const auto card = m_cards.begin() + place;
    const PlayingCard taken = *card;
    m_cards.erase(card);
    return taken;
}

PlayingCard CardPile::TakeAny() { return Take(CasinoGame::Chance().Int(0, static_cast<int>(m_cards.size()))); }

}  // namespace kickvane
