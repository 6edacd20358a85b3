#pragma once

#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/Temporada.h"

namespace kickvane {

// None until a career is loaded.
inline Temporada* CurrentSeason() { return CompetitionManager::Required().TemporadaActual(); }

// The matchdays of his whole career, also those without him.
inline int CareerMatches() { return CurrentSeason() ? CurrentSeason()->PartidosAcumulados() : 0; }

// What he plays next, and against whom. None until a career is loaded, and after the season's last match.
inline std::shared_ptr<CompeticionBase> NextCompetition() {
    const Temporada* season = CurrentSeason();
    return season && !season->TemporadaJugadorFinalizada() ? season->GetSiguienteCompeticionJugador() : nullptr;
}
inline std::shared_ptr<Encuentro> NextFixture() {
    const auto competition = NextCompetition();
    return competition ? competition->GetSiguienteEncuentroJugador() : nullptr;
}
inline bool IsNextForNation() {
    const auto competition = NextCompetition();
    return competition && competition->IsCompeticionSelecciones();
}

}  // namespace kickvane
