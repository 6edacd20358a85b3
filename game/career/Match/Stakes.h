#pragma once

#include <string>

#include "engine/core/Event.h"

namespace kickvane {

// What he has put into a match, a drill or talks, until they have ended. When the game ends before they do, they begin
// anew, and at the next start he gets all of it back. A bet is played out without him: he gets what it brings.
class Stakes {
public:
    static void PutEnergy(int pieces);
    static void PutBoosterMatch(const std::string& booster);  // one match of an experience booster
    static void PutTactic(const std::string& tactic);
    static void PutTalks();            // one of those that his club grants him at this level
    static void PutTrust(int points);  // of the coach, whom another try at them costs
    static void PutCoins(int coins);
    static void PutGems(int gems);

    // It has ended, or he has left it himself.
    static void Settle();
    static void GiveBack();  // once all of the career is loaded
    // What came of it that he closed the game, in words for him.
    static engine::Event<const std::string&>& OnLeftHalfway();
};

}  // namespace kickvane
