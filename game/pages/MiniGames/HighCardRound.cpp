#include "game/pages/MiniGames/HighCardRound.h"

#include <algorithm>

namespace kickvane {

PlayingCard HighCardRound::Start() {
    streak = 0;
    pile.RefillWhenEmpty();
    const PlayingCard card = pile.TakeAny();
    current = card.rank;
    return card;
}

int HighCardRound::WorstPlace(bool high) const {
    if (current == 0) return -1;
    if (current == (high ? 1 : CardPile::Ranks)) return 0;
    const auto& cards = pile.Cards();
    const auto wrong =
        std::ranges::find_if(cards, [&](PlayingCard card) { return high ? card.rank < current : card.rank > current; });
    return wrong == cards.end() ? -1 : static_cast<int>(wrong - cards.begin());
}

PlayingCard HighCardRound::Reveal(bool high, bool rigged) {
    pile.RefillWhenEmpty();
    const int worst = rigged ? WorstPlace(high) : -1;
    return worst < 0 ? pile.TakeAny() : pile.Take(worst);
}

bool HighCardRound::Guess(bool high, PlayingCard card) {
    const bool isRight = high ? card.rank > current : card.rank < current;
    streak += isRight;
    return isRight;
}

bool HighCardRound::PlayOut() {
    while (streak < Goal) {
        const bool high = current <= CardPile::Ranks / 2;
        const PlayingCard card = Reveal(high, false);
        if (!Guess(high, card)) return false;
        current = card.rank;
    }
    return true;
}

}  // namespace kickvane
