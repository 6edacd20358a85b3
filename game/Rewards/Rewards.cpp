#include "game/Rewards/Rewards.h"

namespace kickvane {



}  // namespace kickvane
