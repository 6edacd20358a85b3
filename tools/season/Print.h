#pragma once

#include <string>

#include "game/career/Competitions/Temporada.h"

// Everything as text, ending with a line end.
std::string Competitions(const kickvane::Temporada& season);
// Its table, its groups or its matches.
std::string Phase(kickvane::CompeticionBase& competition, bool withResults = false);
std::string Calendar(const kickvane::Temporada& season, int team);
// One line a year: its league position and how far it came in each cup.
std::string YearOf(const kickvane::Temporada& season, int team);
// All results and final tables of a season.
std::string WholeSeason(const kickvane::Temporada& season);
