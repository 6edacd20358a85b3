#include "game/Platform/InternetChecker.h"

#include "engine/net/Http.h"

namespace kickvane {

// Any answer will do, also a refusal.
engine::Task<> InternetChecker::CheckConnectionStatus() {
    const engine::HttpReply reply = co_await engine::HttpGet(checkUrl, timeoutSeconds);
    m_connected = reply.status > 0;
}

}  // namespace kickvane
