#include "game/Rewards/CrateLocalRewardFlow.h"

namespace kickvane {



}  // namespace kickvane
