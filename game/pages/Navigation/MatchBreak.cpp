#include "game/pages/Navigation/MatchBreak.h"

#include "engine/tasks/Waits.h"
#include "game/pages/Navigation/MenuCover.h"

namespace kickvane {

bool MatchBreak::TakeTurn(Kind kind) {
    const bool hasTurn = HasTurn(kind);
    s_isTaken = true;
    return hasTurn;
}

engine::Task<bool> MatchBreak::Turn(Kind kind) {
    co_await engine::Until(&IsMenuFree);
    const int looks = 2 * static_cast<int>(kind);  // the less it matters, the longer the menu has to be free first
    for (int free = 0; free < looks; free = IsMenuFree() ? free + 1 : 0) co_await engine::Seconds(0.1);
    co_return TakeTurn(kind);
}

}  // namespace kickvane
