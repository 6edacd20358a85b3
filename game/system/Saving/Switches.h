#pragma once

#include <string>

namespace kickvane {

// What he turns on and off in the settings, by its key among the PlayerPrefKeys. Each is on until he turns it off, and
// stored as soon as the menu is there.
bool IsSwitchedOn(const std::string& key, bool unstored = true);
void SwitchOn(const std::string& key, bool on);

}  // namespace kickvane
