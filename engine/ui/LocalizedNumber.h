#pragma once

#include <string>

namespace engine {

// "12,500", "12.500", "12 500": as the language shown groups its digits. Four digits stay together.
std::string LocalizedNumber(long long number);

}  // namespace engine
