#pragma once

#include "engine/tasks/Task.h"

namespace kickvane {

// What comes up by itself between two matches asks here for its turn. He hears all news of the menu, but only one thing
// that could as well come another time, and none after news: he wants to play. On the way to a match he gets one
// message, the most important.
class MatchBreak {
public:
    enum class Kind {
        News,     // can't wait
        Request,  // a question, a gift, an offer
        Tip,      // lets requests go first
    };
    // A match is over, or a career was loaded.
    static void Begin() { s_isTaken = false; }
    static bool HasTurn(Kind kind) { return kind == Kind::News || !s_isTaken; }
    // For what is shown now.
    static bool TakeTurn(Kind kind);
    // In the menu, once nothing lies over it.
    static engine::Task<bool> Turn(Kind kind);

private:
    static inline bool s_isTaken = false;
};

}  // namespace kickvane
