#pragma once

#include <string>

namespace kickvane {

// The tips that loading screens, the agent and other messages give. All remember together what was told last.

// The key of one of the first so many, of use to him as he is now.
std::string TipForHim(int count);
// Of all. Beginners hear more often what beginners lack.
std::string TipOfTheDay();

}  // namespace kickvane
