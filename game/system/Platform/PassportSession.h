#pragma once

#include <string>
#include <string_view>

namespace kickvane {

// The token of the player's account. It goes with every request to the account service and to the store of the cloud
// saves, and lies sealed on disk.
class PassportSession {
public:
    static constexpr const char* TokenPrefsKey = "PassportUserToken";
    static constexpr const char* TokenHeaderKey = "token";
    static constexpr const char* LegacyTokenKey = "GuestUserToken";

    // Empty when this player never logged in.
    static const std::string& GetTokenForRequest();
    static const char* TokenHeaderKeyName() { return TokenHeaderKey; }
    static void LoadCachedToken();
    static void SetToken(std::string_view token);  // one that is empty, too long or no single line changes nothing
    static void Clear();
};

}  // namespace kickvane
