#pragma once

#include <string>

namespace kickvane {

// The summary of a career that the career screens show.
class Profile {
public:
    int ID = 0;
    std::string Name;
    int NationID = 0, TeamID = 0;
    int CompetitionID = 0;  // the club's league; 0 when it plays in none
    bool ConvocadoSeleccion = false;
    int Age = 16;
    int TShirtNumber = 0;
    std::string PFID;     // tells his careers apart, on all devices; "none" in old ones
    std::string PFLogin;  // of an online backend, only kept
    int Matches = 0;
    int Level = 1;
    int Gems = 20;
};

}  // namespace kickvane
