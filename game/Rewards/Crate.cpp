#include "game/Rewards/Crate.h"

namespace kickvane {



}  // namespace kickvane
