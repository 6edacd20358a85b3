#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

// "PlayerMNG": without its namespace, for messages.
std::string ClassName(const std::type_info& type);

// The game or its content lacks something that must be there.
struct AbsentError : std::logic_error {
    using std::logic_error::logic_error;
};
// Throws "there is no PlayerMNG: <why>".
[[noreturn]] void ThrowAbsent(const std::type_info& type, std::string_view why);

// Logs the exception that is being handled, with whose call it left. What fails frame after frame is told once.
void LogFailure(std::string_view who);

// The engine calls the game through this: a failure is logged, and the game goes on.
template <typename Call>
void Guarded(std::string_view who, Call&& call) {
    try {
        call();
    } catch (...) {
        LogFailure(who);
    }
}

}  // namespace engine
