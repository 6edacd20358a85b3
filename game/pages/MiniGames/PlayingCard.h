#pragma once

#include <vector>

namespace kickvane {

struct PlayingCard {
    int rank = 1;  // 1 ace, 11 jack, 12 queen, 13 king
    int suit = 0;  // spades, hearts, clubs, diamonds
    bool operator==(const PlayingCard&) const = default;
};

// What remains of a pack. Cards are taken from anywhere in it; an empty one is followed by a new pack.
class CardPile {
public:
    static constexpr int Ranks = 13, Suits = 4;
    // Of each rank the pack has so many cards.
    explicit CardPile(int ofEachRank = Suits) : m_ofEachRank(ofEachRank) {}

    const std::vector<PlayingCard>& Cards() const { return m_cards; }
    void SetCards(std::vector<PlayingCard> cards) { m_cards = std::move(cards); }
    // To be called before somebody looks for a card in it.
    void RefillWhenEmpty();
    PlayingCard Take(int place);
    PlayingCard TakeAny();

private:
    int m_ofEachRank;
    std::vector<PlayingCard> m_cards;
};

}  // namespace kickvane
