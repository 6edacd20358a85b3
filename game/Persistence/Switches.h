#pragma once

#include <string>

namespace kickvane {

// What he turns on and off in the settings, by its key among the PlayerPrefKeys. Each is on until he turns it off.
bool IsSwitchedOn(const std::string& key);
void SwitchOn(const std::string& key, bool on);

}  // namespace kickvane
