#include "game/pages/MiniGames/Logic.h"

#include "game/pages/MiniGames/MemoryCard.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

void Logic::Clear() {
    cards = {};
    nroftries = 0;
    bGanar = bPerder = bPausa = false;
}

void Logic::CheckCards(MemoryCard& card) {
    if (!cards[0]) {
        cards[0] = &card;
        return;
    }
    cards[1] = &card;
    ++nroftries;
    if (cards[0]->Picture() == cards[1]->Picture()) return End(true);
    if (nroftries == MostTries) return End(false);
    SoundMNG::Required().SoundCancel();
    if (OnMissed) OnMissed();
}

void Logic::HideCards() {
    for (const auto& card : cards)
        if (card) card->Hide();
    cards = {};
}

void Logic::End(bool won) {
    (won ? bGanar : bPerder) = true;
    bPausa = true;
    won ? SoundMNG::Required().SoundNextRound() : SoundMNG::Required().SoundNoEnergy();
    if (won)
        for (const auto& card : cards) card->Cheer();
}

}  // namespace kickvane
