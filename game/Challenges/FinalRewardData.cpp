#include "game/Challenges/FinalRewardData.h"

namespace kickvane {



}  // namespace kickvane
