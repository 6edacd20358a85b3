#include "game/Rewards/WeightedCrateRewardPicker.h"

namespace kickvane {



}  // namespace kickvane
