#pragma once

#include <array>
#include <functional>
#include <string>

#include "engine/core/Ref.h"

namespace kickvane {

class MemoryCard;

// Judges what the player picks: he has two attempts to find one pair.
class Logic {
public:
    static constexpr int MostTries = 2;
    std::array<engine::Ref<MemoryCard>, 2> cards;
    int nroftries = 0;
    bool bGanar = false, bPerder = false;  // won, lost
    bool bPausa = false;                   // the game is over
    std::string NameRelation;              // a key of RelacionesMNG

    void Clear();
    bool TakesCard() const { return !bPausa && !cards[1]; }
    void CheckCards(MemoryCard& card);
    void HideCards();
    // After a failed attempt the cards stay open for a while; whoever shows them calls HideCards then.
    std::function<void()> OnMissed;

private:
    void End(bool won);
};

}  // namespace kickvane
