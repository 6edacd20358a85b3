#include "game/Challenges/ChallengeHistoricalData.h"

namespace kickvane {



}  // namespace kickvane
