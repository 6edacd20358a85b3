#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace kickvane {

// How many plays each family of match plays has; they are numbered from 1. Lines "family,count".
class ContadorJugadas {
public:
    static void ContarJugadas();
    static int NumJugadas(std::string_view family);
    static std::vector<std::string> Families();
};

}  // namespace kickvane
