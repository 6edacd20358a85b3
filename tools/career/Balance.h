#pragma once

#include <optional>
#include <string_view>

#include "tools/career/Life.h"

std::optional<Habits> PlayerNamed(std::string_view name);  // "good", "fair", "bad", "idle", "only-trains", "only-buys"

// Lives so many seasons from each of so many seeds as a good, a fair and a bad player, and as a fair one who doesn't
// train, doesn't buy, or neither; the good one lives on until he has been a star for years. Prints how often they win,
// before how many matches the home page shows a rival as clearly stronger or him as the stronger one, how they are
// rated, and what new levels cost. False when one of the bounds at its end is missed, which are all that the game's
// balance is held to.
bool CheckBalance(int seeds, int seasons);
