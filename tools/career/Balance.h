#pragma once

#include <optional>
#include <string_view>

#include "tools/career/Life.h"

std::optional<Habits> PlayerNamed(std::string_view name);  // "good", "fair", "bad" or "idle"

// Lives so many seasons from each of so many seeds as a good, a fair and a bad player, and as a fair one who neither
// trains nor buys. Prints how often they win, before how many matches the home page shows a rival as clearly stronger
// or him as the stronger one, and what new levels cost. False when that says nothing about his chances, or when a
// swipe, or training and gear, don't pay.
bool CheckBalance(int seeds, int seasons);
