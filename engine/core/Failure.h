#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

// "PlayerMNG": without its namespace, for messages.
std::string ClassName(const std::type_info& type);

// Throws "there is no PlayerMNG: <why>".
[[noreturn]] void ThrowAbsent(const std::type_info& type, std::string_view why);

}  // namespace engine
