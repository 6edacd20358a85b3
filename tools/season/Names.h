#pragma once

#include <string>

#include "game/career/World/CompeticionBase.h"

// Names as the game shows them, in English.
std::string Text(const std::string& key);
std::string TeamName(int id);
// "England, League, First Division"
std::string Title(const kickvane::CompeticionBase& competition);
// The same without the stage: all phases of a cup share it.
std::string CompetitionName(const kickvane::CompeticionBase& competition);
// Every word of the search is somewhere in the text, whatever the case.
bool Matches(const std::string& text, const std::string& search);
