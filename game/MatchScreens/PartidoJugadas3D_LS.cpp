#include "game/MatchScreens/PartidoJugadas3D_LS.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(PartidoJugadas3D_LS);
}
}  // namespace kickvane
