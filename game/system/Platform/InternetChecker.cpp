#include "game/system/Platform/InternetChecker.h"

#include "engine/net/Http.h"

namespace kickvane {

// Any answer will do, also a refusal; what it says is not read.
engine::Task<> InternetChecker::CheckConnectionStatus() {
    const engine::HttpReply reply = co_await engine::HttpGet(checkUrl, 0, timeoutSeconds);
    m_connected = reply.status > 0;
}

}  // namespace kickvane
