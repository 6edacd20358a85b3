#pragma once

#include <string>
#include <string_view>

#include "engine/tasks/Task.h"

namespace kickvane {

// Deletes the player's account on the account service.
class RemoteAccountDeleteComponent {
public:
    struct Result {
        bool success = false;
        std::string message;  // for the player; empty on success
        bool operator==(const Result&) const = default;
    };
    // Forgets the token when the account is gone. Without a token there is no account to delete.
    static engine::Task<Result> LogoffAsync();
    static Result ParseResponse(std::string_view reply);
};

}  // namespace kickvane
