#pragma once

#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"

namespace kickvane {

// None until a career is loaded.
inline Temporada* CurrentSeason() { return CompetitionManager::Required().TemporadaActual(); }

// The matchdays of his whole career, also those without him.
inline int CareerMatches() { return CurrentSeason() ? CurrentSeason()->PartidosAcumulados() : 0; }

}  // namespace kickvane
