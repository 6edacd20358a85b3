#include "game/Rewards/CrateDropTablesLoader.h"

namespace kickvane {



}  // namespace kickvane
