#pragma once

#include <array>

#include "engine/ui/Theme.h"
#include "game/Shop/Boosters.h"

namespace kickvane {

// Of a tactic's frame, by how rare it is.
inline engine::Paint PaintOf(Boosters::Type tactic) {
    constexpr std::array Rarities{"common", "special", "epic"};
    return engine::Theme::GetPaint(Rarities[static_cast<std::size_t>(Boosters::GetBoosterRarity(tactic))]);
}

}  // namespace kickvane
