#pragma once

#include "game/Platform/TouristLogin.h"

namespace kickvane {

// Logs in with the account that the player has on the mini-game platform.
class TTLogin : public ILogin {
public:
    static constexpr int AppType = 0, ProductCode = 1049;

    struct PlatformLoginResponse {
        int code = -1;
        std::string msg, token, userId;
        bool IsSuccess() const { return code == 0 || code == 200; }
        static std::optional<PlatformLoginResponse> TryParse(std::string_view json);
    };

    // False at once where there is no platform.
    engine::Task<bool> Login() override;
    // Takes a login code of the platform to the account service.
    engine::Task<bool> LoginAsync(std::string code, std::string anonymousCode);
};

}  // namespace kickvane
