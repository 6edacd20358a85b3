#include "game/system/Platform/GameServiceMNG.h"

#include "engine/core/Log.h"

namespace kickvane {

ENGINE_LASTING(GameServiceMNG);
ENGINE_LASTING(ExternalAPIs);
ENGINE_LASTING(NationalityDetector);

void ExternalAPIs::HandleAuthenticated(bool success) {
    engine::LogInfo("GameService *** HandleAuthenticated: success = {}", success);
}

}  // namespace kickvane
