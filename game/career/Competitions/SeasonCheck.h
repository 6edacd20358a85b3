#pragma once

#include <string>

#include "game/career/Competitions/Temporada.h"
#include "game/career/World/SeasonCareer.h"

namespace kickvane {

// Whether somebody can play for these: a club and a nation among the teams.
bool HasSides(const EquipoMap& equipos, int equipoID, int nacionID);

// Whether the season is theirs: both are in it, and the club plays in a league. No club stands for any.
bool IsSeasonOf(const PlayerSide& side, const EquipoMap& equipos, const CompeticionMap& competiciones);

// What keeps a season that was read from files from being played, in words; empty when it is sound. The three files
// refer to each other, so one that was damaged, or comes from another career, shows here.
std::string FindSeasonFault(const TemporadaData& temporada, const EquipoMap& equipos,
                            const CompeticionMap& competiciones, const PlayerSide& side);

}  // namespace kickvane
