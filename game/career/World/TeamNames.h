#pragma once

#include <string>

namespace kickvane {

class EquipoBase;

// Names of teams in the language shown, also of clubs that this season doesn't hold.
struct TeamNames {
    // Empty for an id that no club has.
    static std::string OfClub(int id);
    // For what the history keeps: a club's name in its own letters, or a nation's short name.
    static std::string OfStored(const std::string& name);
    // As sentences name it, in the singular: a nation with its article where the language needs one, “l’équipe de
    // France”.
    static std::string InText(const EquipoBase& team);
};

}  // namespace kickvane
