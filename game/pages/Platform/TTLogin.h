#pragma once

#include "game/system/Platform/TouristLogin.h"

namespace kickvane {

struct PlatformLoginRequest {
    std::string code, nickName, headImg;
    int appType = 0;
    // Without what PostToAccountService adds of device and build.
    engine::Json ToJson() const;
};

struct PlatformUserInfo {
    std::string nickName, headImg;
};

struct PlatformLoginData {
    std::string token, userToken, refreshToken, userId, openId;
    long long userID = 0;
};

struct PlatformLoginResponse {
    int code = -1;
    std::string msg;
    std::optional<PlatformLoginData> data;
    bool IsSuccess() const { return code == 0 || code == 200; }
    static std::optional<PlatformLoginResponse> TryParse(std::string_view json);
};

// Logs in with the account that the player has on the mini-game platform. Nothing starts it yet.
class TTLogin : public ILogin {
public:
    static constexpr int AppType = 0, ProductCode = 1049;
    // Of the last exchange.
    inline static std::optional<PlatformLoginResponse> LastLoginResponse;
    inline static std::optional<PlatformLoginData> LastLoginData;

    // Waits for the platform, for ever where there is none.
    engine::Task<bool> Login() override;
    // Takes the platform's login code to the account service.
    engine::Task<bool> LoginAsync();
    // The platform's answer to the request for a code; without any the login fails.
    void OnCodes(std::string code, std::string anonymousCode);
    // His name and picture on the platform; it waits as Login does. The exchange doesn't ask for them yet.
    engine::Task<PlatformUserInfo> TryGetTTUserInfoAsync();
    void OnUserInfo(PlatformUserInfo user) { m_user = std::move(user); }

private:
    engine::Task<bool> RequestTTCodeAsync();

    std::string m_code, m_anonymousCode;
    bool m_hasAnswer = false;
    std::optional<PlatformUserInfo> m_user;
};

}  // namespace kickvane
