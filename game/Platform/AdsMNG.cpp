#include "game/Platform/AdsMNG.h"

namespace kickvane {

ENGINE_COMPONENT(AdsMNG);

}  // namespace kickvane
