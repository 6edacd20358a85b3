#include "game/pages/MiniGames/BlackjackRound.h"

#include <algorithm>

namespace kickvane {

void BlackjackRound::Hand::Add(PlayingCard card) {
    const int value = ValueOf(card);
    total += value;
    aces += value == Ace;
    ++cards;
}

void BlackjackRound::Hand::Reduce() {
    for (; total > Goal && aces > 0; --aces) total -= Ace - 1;
}

int BlackjackRound::ValueOf(PlayingCard card) { return card.rank == 1 ? Ace : std::min(card.rank, 10); }

int BlackjackRound::WorstPlace() const {
    const auto harm = [this](PlayingCard card) {
        const int value = ValueOf(card);
        return value == Ace && player.total + Ace > Goal ? 1 : value;
    };
    const auto& cards = pile.Cards();
    const auto bust = std::ranges::find_if(cards, [&](auto card) { return player.total + harm(card) > Goal; });
    if (bust != cards.end()) return static_cast<int>(bust - cards.begin());
    const auto lowest = std::ranges::min_element(cards, {}, harm);
    return player.total + harm(*lowest) == Goal ? -1 : static_cast<int>(lowest - cards.begin());
}

PlayingCard BlackjackRound::DealToPlayer(bool rigged) {
    pile.RefillWhenEmpty();
    const int worst = rigged ? WorstPlace() : -1;
    const PlayingCard card = worst < 0 ? pile.TakeAny() : pile.Take(worst);
    player.Add(card);
    return card;
}

PlayingCard BlackjackRound::DealToDealer() {
    pile.RefillWhenEmpty();
    const PlayingCard card = pile.TakeAny();
    dealer.Add(card);
    return card;
}

BlackjackRound::Result BlackjackRound::CheckPlayer() {
    player.Reduce();
    if (player.total > Goal) return Result::Bust;
    if (player.total == Goal) return player.cards == 2 ? Result::PlayerBlackJack : Result::Win;
    return dealer.total == Goal ? Result::DealerBlackJack : Result::None;
}

BlackjackRound::Result BlackjackRound::CheckDealer() {
    dealer.Reduce();
    if (dealer.total > Goal) return Result::Win;
    return dealer.total == Goal ? Result::DealerBlackJack : Result::None;
}

BlackjackRound::Result BlackjackRound::Compare() const {
    if (player.total == dealer.total) return Result::Tie;
    return player.total < dealer.total ? Result::Lose : Result::Win;
}

BlackjackRound::Result BlackjackRound::PlayOut() {
    while (player.cards < 2) {
        DealToPlayer(false);
        if (dealer.cards == 0) DealToDealer();
    }
    Result result = CheckPlayer();
    if (result == Result::None) result = CheckDealer();
    while (result == Result::None && DealerDraws()) {
        DealToDealer();
        result = CheckDealer();
    }
    return result == Result::None ? Compare() : result;
}

int BlackjackRound::Prize(Result result, int bet) {
    switch (result) {
        case Result::Win:
            return 2 * bet;
        case Result::PlayerBlackJack:
            return static_cast<int>(2.5F * static_cast<float>(bet));
        case Result::Tie:
            return bet;
        default:
            return 0;
    }
}

}  // namespace kickvane
