#include "game/Platform/PassportSession.h"

#include "engine/scene/Runtime.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"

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
    if (token.empty() || token == g_token) return;
    g_token = token;
    engine::Secrets::Set(TokenPrefsKey, token);
}

void PassportSession::Clear() {
    g_token.clear();
    engine::Secrets::Delete(TokenPrefsKey);
}

// Earlier versions kept the token in the settings store, still earlier ones under another key.
void PassportSession::MigrateLegacyGuestTokenIfNeeded() {
    if (const std::string open = engine::Settings::GetText(TokenPrefsKey); !open.empty()) {
        if (!engine::Secrets::Set(TokenPrefsKey, open)) return;
        engine::Settings::Delete(TokenPrefsKey);
        engine::Settings::Save();
    }
    if (engine::Secrets::Has(TokenPrefsKey)) return;
    if (const std::string legacy = engine::Settings::GetText(LegacyTokenKey); !legacy.empty())
        engine::Secrets::Set(TokenPrefsKey, legacy);
}

}  // namespace kickvane
