#pragma once

#include "engine/core/Random.h"
#include "engine/scene/Component.h"

namespace kickvane {

class CasinoGUI;

// What the games of the casino have in common: a bet, and a house that may turn the odds against a rich player.
class CasinoGame : public engine::Component {
public:
    int placeBet() const;  // coins, as the ladder of CasinoGUI says

    // Cards and races take their chance from here: it can't be foretold from the clock, as the game's own stream could.
    static engine::RandomStream& Chance();

    // More coins than twice his salary, or more than 30 gems.
    static bool IsInPlayerRichCase();
    // In 6 to 21 of 100 cases, more often the more coins he has.
    static bool IsRigged();
    static int RigThreshold(int coins, int salary);

    static bool CanPay(int bet) { return Coins() >= bet; }
    static void TakeBet(int bet);
    // What the bet brings as things stand, for who ends the game before it is paid: that neither saves a lost bet nor
    // costs a won one.
    static void KeepPrize(int prize);
    static void Pay(int prize);  // 0 when the bet is lost
    static void CountGambled(int bet);

protected:
    static int Coins();
    CasinoGUI& Casino() const;
};

}  // namespace kickvane
