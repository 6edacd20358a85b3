#include "game/Platform/InternetChecker.h"

#include "engine/net/Http.h"
#include "game/Persistence/BuildSettings.h"

namespace kickvane {

// Any answer will do, also a refusal.
engine::Task<> InternetChecker::CheckConnectionStatus() {
    const engine::HttpReply reply = co_await engine::HttpGet(BuildSettings::ParameterHost(), timeoutSeconds);
    m_connected = reply.status > 0;
}

}  // namespace kickvane
