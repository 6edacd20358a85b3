#include "game/Training/Entrenamiento3D_LS.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(Entrenamiento3D_LS);
}
}  // namespace kickvane
