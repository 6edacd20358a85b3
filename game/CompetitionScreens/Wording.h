#pragma once

#include <string>

#include "engine/ui/Localization.h"

namespace kickvane {

// The text that the world's tables name by a number.
inline std::string Named(int key) { return engine::Localized("K_" + std::to_string(key)); }
// "Matchday 3"
inline std::string Titled(const char* key, int number) { return engine::Localized(key) + " " + std::to_string(number); }

}  // namespace kickvane
