#include "game/Challenges/ChallengeDataList.h"

namespace kickvane {



}  // namespace kickvane
