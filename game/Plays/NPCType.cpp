#include "game/Plays/NPCType.h"

namespace kickvane {

ENGINE_COMPONENT(NPCType);

}  // namespace kickvane
