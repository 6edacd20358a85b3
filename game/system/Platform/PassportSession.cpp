#include "game/system/Platform/PassportSession.h"

#include "engine/scene/Runtime.h"
#include "engine/storage/Secrets.h"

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

void PassportSession::LoadCachedToken() { g_token = engine::Secrets::Get(SealedToken); }

void PassportSession::SetToken(std::string_view token) {
    constexpr std::size_t FitsInHeaders = 4000;
    if (token.empty() || token.size() > FitsInHeaders || token.find_first_of("\r\n") != std::string_view::npos) return;
    g_token = token;
    if (engine::Secrets::Get(SealedToken) != token) engine::Secrets::Set(SealedToken, token);
}

void PassportSession::Clear() {
    g_token.clear();
    if (!engine::Secrets::Get(SealedToken).empty()) engine::Secrets::Set(SealedToken, "");
}

}  // namespace kickvane
