#include "game/Platform/PassportSession.h"

#include "engine/scene/Runtime.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "game/Persistence/CloudSaveService.h"

namespace kickvane {
namespace {

std::string g_token;
const bool g_resetsToken = engine::Runtime::AddResetWork([] { g_token.clear(); });

// Earlier versions sealed the token under TokenPrefsKey, and didn't sign the careers beside it.
constexpr const char* SealedToken = "AccountToken";

}  // namespace

const std::string& PassportSession::GetTokenForRequest() {
    if (g_token.empty()) LoadCachedToken();
    return g_token;
}

void PassportSession::LoadCachedToken() {
    MigrateLegacyGuestTokenIfNeeded();
    g_token = engine::Secrets::Get(SealedToken);
    if (!g_token.empty() && !CloudSaveService::HasOwnCareer()) Clear();
}

void PassportSession::SetToken(std::string_view token) {
    constexpr std::size_t FitsInHeaders = 4000;
    if (token.empty() || token == g_token || token.size() > FitsInHeaders ||
        token.find_first_of("\r\n") != std::string_view::npos)
        return;
    g_token = token;
    if (IsKept() || CloudSaveService::BeginsAfresh()) return Keep();
    // It is of who sent the careers. When they come back to him, they aren't as he left them.
    engine::Secrets::Delete(SealedToken);
}

bool PassportSession::IsKept() { return engine::Secrets::Has(SealedToken); }
void PassportSession::Keep() { engine::Secrets::Set(SealedToken, g_token); }

void PassportSession::Clear() {
    g_token.clear();
    engine::Secrets::Delete(SealedToken);
}

// Earlier versions kept the token in the open settings. There anybody who sends a data folder can put his own, and the
// player would save his careers to a stranger's account. So it is forgotten, and the device's code logs him in.
void PassportSession::MigrateLegacyGuestTokenIfNeeded() {
    for (const char* key : {TokenPrefsKey, LegacyTokenKey}) engine::Settings::Delete(key);
    if (const std::string token = engine::Secrets::Get(TokenPrefsKey); !token.empty()) {
        CloudSaveService::SignCareer();
        engine::Secrets::Set(SealedToken, token);
    }
    engine::Secrets::Delete(TokenPrefsKey);
}

}  // namespace kickvane
