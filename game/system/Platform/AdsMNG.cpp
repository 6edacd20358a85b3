#include "game/system/Platform/AdsMNG.h"

namespace kickvane {

ENGINE_LASTING(AdsMNG);

}  // namespace kickvane
