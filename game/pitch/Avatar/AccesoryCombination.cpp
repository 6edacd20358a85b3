#include "game/pitch/Avatar/AccesoryCombination.h"

namespace kickvane {

ENGINE_COMPONENT(AccesoryCombination);

}  // namespace kickvane
