#pragma once

#include "game/Plays/MiniGameType.h"

namespace kickvane {

// A play of the user without a picture, for matches that only count: his skills and luck decide how it ends.
class DicePlay {
public:
    static constexpr float Seconds = 1.5F;
    // Tells the arbiter's listeners the end of such a play.
    static void Report(MiniGameType play, int level);
};

}  // namespace kickvane
