#pragma once

#include <string>

#include "game/system/Device/QualityMNG.h"

namespace kickvane {

// What the machine says about itself.
QualityMNG::Values ReadDevice();
// The same on every start for this machine and its user. Whoever knows it can log in to his account.
std::string DeviceCode();
std::string DeviceModel();
// The system's language by its English name ("German"); "English" when it can't be told.
std::string SystemLanguage();

}  // namespace kickvane
