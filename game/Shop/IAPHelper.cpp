#include "game/Shop/IAPHelper.h"

namespace kickvane {



}  // namespace kickvane
