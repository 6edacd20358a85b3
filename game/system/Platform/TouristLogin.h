#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/net/Http.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// How the login procedure logs in.
class ILogin {
public:
    virtual ~ILogin() = default;
    virtual engine::Task<bool> Login() = 0;
};

// With what the account service wants to know of device and build, and the token if there is one.
engine::Task<engine::HttpReply> PostToAccountService(std::string path, engine::Json body, int productCode);

struct GuestLoginData {
    long long userID = 0;
    std::string userToken;
};
struct GuestLoginResponse {
    int code = -1;
    std::string msg;
    GuestLoginData data;
    bool IsSuccess() const { return code == 0 || code == 200; }
    // None for anything that is no answer of the service.
    static std::optional<GuestLoginResponse> TryParse(std::string_view json);
};

// Logs in with the device's own code: nobody has to type anything.
class TouristLogin : public ILogin {
public:
    static constexpr int ProductCode = 1046;
    engine::Task<bool> Login() override;
};

}  // namespace kickvane
