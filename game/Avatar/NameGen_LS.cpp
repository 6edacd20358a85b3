#include "game/Avatar/NameGen_LS.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(NameGen_LS);
}
}  // namespace kickvane
