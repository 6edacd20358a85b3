#pragma once

namespace kickvane {

// The coins that lie on a table. What the player is owed is written down before his coins change, so that the end of
// the program at any moment neither takes a bet without a game nor pays one twice.
class OpenBet {
public:
    static bool IsOpen();
    static void Place(int bet);
    // Ends the bet; 0 when it is lost.
    static void Settle(int prize);
    // Pays what the last run of the program left open.
    static void GiveBack();

private:
    static void Pay(int coins);
};

}  // namespace kickvane
