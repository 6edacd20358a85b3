#pragma once

#include "engine/core/EnumTable.h"
#include "engine/ui/Theme.h"
#include "game/career/Tactics/Boosters.h"

namespace kickvane {

// Of a tactic's frame, by how rare it is.
inline engine::Paint PaintOf(Boosters::Type tactic) {
    constexpr engine::EnumTable<Boosters::Rarity, const char*> Rarities{{"common", "special", "epic"}};
    return engine::Theme::GetPaint(Rarities[Boosters::GetBoosterRarity(tactic)]);
}

}  // namespace kickvane
