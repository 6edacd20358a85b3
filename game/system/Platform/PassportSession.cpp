#include "game/system/Platform/PassportSession.h"

#include "engine/scene/Runtime.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"

namespace kickvane {
namespace {

std::string g_token;
const bool g_resetsToken = engine::Runtime::AddResetWork([] { g_token.clear(); });

constexpr const char* SealedToken = "AccountToken";

}  // namespace

const std::string& PassportSession::GetTokenForRequest() {
    if (g_token.empty()) LoadCachedToken();
    return g_token;
}

void PassportSession::LoadCachedToken() {
    // Earlier versions kept the token in the open settings. There anybody who sends a data folder can put his own, and
    // the player would save his careers to a stranger's account. So it is forgotten, and the device's code logs him in.
    for (const char* key : {TokenPrefsKey, LegacyTokenKey}) engine::Settings::Delete(key);
    g_token = engine::Secrets::Get(SealedToken);
    if (g_token.empty()) g_token = engine::Secrets::Get(TokenPrefsKey);
}

void PassportSession::SetToken(std::string_view token) {
    constexpr std::size_t FitsInHeaders = 4000;
    if (token.empty() || token.size() > FitsInHeaders || token.find_first_of("\r\n") != std::string_view::npos) return;
    g_token = token;
    if (engine::Secrets::Get(SealedToken) != token) engine::Secrets::Set(SealedToken, token);
}

void PassportSession::Clear() {
    g_token.clear();
    for (const char* name : {SealedToken, TokenPrefsKey}) engine::Secrets::Delete(name);
}

}  // namespace kickvane
