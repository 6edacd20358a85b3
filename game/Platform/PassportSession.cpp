#include "game/Platform/PassportSession.h"

#include "engine/scene/Runtime.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "game/Persistence/CloudSaveService.h"

namespace kickvane {
namespace {

std::string g_token;
const bool g_resetsToken = engine::Runtime::AddResetWork([] { g_token.clear(); });

}  // namespace

const std::string& PassportSession::GetTokenForRequest() {
    if (g_token.empty()) LoadCachedToken();
    return g_token;
}

void PassportSession::LoadCachedToken() {
    MigrateLegacyGuestTokenIfNeeded();
    g_token = engine::Secrets::Get(TokenPrefsKey);
}

void PassportSession::SetToken(std::string_view token) {
    constexpr std::size_t FitsInHeaders = 4000;
    if (token.empty() || token == g_token || token.size() > FitsInHeaders ||
        token.find_first_of("\r\n") != std::string_view::npos)
        return;
    g_token = token;
    if (IsKept() || CloudSaveService::BeginsAfresh()) return Keep();
    // It is of who sent the careers. When they come back to him, they aren't as he left them.
    engine::Secrets::Delete(TokenPrefsKey);
}

bool PassportSession::IsKept() { return engine::Secrets::Has(TokenPrefsKey); }
void PassportSession::Keep() { engine::Secrets::Set(TokenPrefsKey, g_token); }

void PassportSession::Clear() {
    g_token.clear();
    engine::Secrets::Delete(TokenPrefsKey);
}

// Earlier versions kept the token in the open settings. There anybody who sends a data folder can put his own, and the
// player would save his careers to a stranger's account. So it is forgotten, and the device's code logs him in.
void PassportSession::MigrateLegacyGuestTokenIfNeeded() {
    for (const char* key : {TokenPrefsKey, LegacyTokenKey}) engine::Settings::Delete(key);
}

}  // namespace kickvane
