#pragma once

#include "game/Presentation/QualityMNG.h"

namespace kickvane {

// What the machine says about itself.
QualityMNG::Values ReadDevice();

}  // namespace kickvane
