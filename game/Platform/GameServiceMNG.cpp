/*
 * Registers three components and writes the outcome of an authentication to the log, with no other
 * effect.
 */
#include "game/Platform/GameServiceMNG.h"

#include "engine/core/Log.h"

namespace kickvane {

ENGINE_COMPONENT(GameServiceMNG);
ENGINE_COMPONENT(ExternalAPIs);
ENGINE_COMPONENT(NationalityDetector);

void ExternalAPIs::HandleAuthenticated(bool success) {
    engine::LogInfo("GameService *** HandleAuthenticated: success = {}", success);
}

}  // namespace kickvane
