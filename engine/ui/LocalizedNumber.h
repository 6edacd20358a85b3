#pragma once

#include <string>

namespace engine {

// "12,500", "12.500", "12 500": as the language shown groups its digits.
std::string LocalizedNumber(long long number);

}  // namespace engine
