#pragma once

#include <string>

namespace kickvane {

// What he has put into a match or a drill, until that has ended. When the game ends before it does, the match is played
// anew, and at the next start he gets all of it back. A bet is played out without him: he gets what it brings.
class Stakes {
public:
    static void PutEnergy(int pieces);
    static void PutBoosterMatch(const std::string& booster);  // one match of an experience booster
    static void PutTactic(const std::string& tactic);
    static void PutCoins(int coins);
    static void PutGems(int gems);

    // It has ended, or he has left it himself.
    static void Settle();
    // Once all of the career is loaded. True when a match or a drill has broken off.
    static bool GiveBack();
};

}  // namespace kickvane
