#include "game/career/Competitions/SeasonCheck.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Text.h"
#include "game/career/World/Equipo.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/Liga.h"

namespace kickvane {

bool HasSides(const EquipoMap& equipos, int equipoID, int nacionID) {
    const auto *club = equipos.Find(equipoID), *nation = equipos.Find(nacionID);
    return club && !(*club)->IsNation() && nation && (*nation)->IsNation();
}

bool IsSeasonOf(const PlayerSide& side, const EquipoMap& equipos, const CompeticionMap& competiciones) {
    const auto isHisLeague = [&](const auto& entry) {
        return entry.second->IsLiga() && entry.second->Participa(side.equipoID);
    };
    return side.equipoID == 0 ||
           (HasSides(equipos, side.equipoID, side.nacionID) && std::ranges::any_of(competiciones, isHisLeague));
}

static void Need(bool holds, std::string_view what, int id) {
    if (!holds) throw std::runtime_error(engine::format("{} {} doesn't fit the season", what, id));
}

// Known ones, and each once.
template <typename Map>
static void NeedAll(std::vector<int> ids, const Map& known) {
    std::ranges::sort(ids);
    Need(std::ranges::adjacent_find(ids) == ids.end(), "what is listed twice among", static_cast<int>(ids.size()));
    for (const int id : ids) Need(known.Has(id), "team or competition", id);
}

// What has begun has fixtures, and as a rule a table.
template <typename Competition>
static void NeedFixtures(const Competition& competicion, const EquipoMap& equipos, int id) {
    Need(competicion.Calendario() != nullptr, "the missing calendar of competition", id);
    for (const Jornada& jornada : competicion.Calendario()->Encuentros()) {
        std::vector<int> teams;
        for (const auto& encuentro : jornada)
            teams.insert(teams.end(), {encuentro->EquipoLocalID(), encuentro->EquipoVisitanteID()});
        NeedAll(std::move(teams), equipos);
    }
    if constexpr (requires { competicion.Clasificacion(); }) {
        Need(competicion.Clasificacion() != nullptr, "the missing table of competition", id);
        for (const DatosClasificacion& row : competicion.Clasificacion()->DatosClasificacion())
            Need(equipos.Has(row.EquipoID), "team", row.EquipoID);
    }
}

static void Check(const CompeticionBase& competicion, const EquipoMap& equipos) {
    const int id = competicion.ID(), last = competicion.JornadasTotales();
    const bool isDrawn = competicion.CompeticionComenzada();
    Need(last <= Temporada::UltimaSemana, "the length of competition", id);
    Need(!isDrawn || (competicion.JornadaActual() >= 1 && competicion.JornadaActual() <= std::max(last, 1)),
         "the matchday of competition", id);
    NeedAll(competicion.EquiposCompeticion(), equipos);
    if (!isDrawn) return;
    if (const auto* grupos = dynamic_cast<const FaseGrupos*>(&competicion))
        for (const Grupo& grupo : grupos->Grupos()) NeedFixtures(grupo, equipos, id);
    else if (const auto* liga = dynamic_cast<const Liga*>(&competicion))
        NeedFixtures(*liga, equipos, id);
    else if (const auto* fase = dynamic_cast<const FaseEliminatoria*>(&competicion))
        NeedFixtures(*fase, equipos, id);
}

std::string FindSeasonFault(const TemporadaData& season, const EquipoMap& equipos, const CompeticionMap& competiciones,
                            const PlayerSide& side) try {
    constexpr int Most = Temporada::UltimaSemana + 2, MostYears = 100'000;
    Need(season.añoActual > 0 && season.añoActual < MostYears, "year", season.añoActual);
    for (const int week : {season.semanaActualJugador, season.semanaActualTemporada})
        Need(week > 0 && week < Most, "week", week);
    for (const int place : {season.indiceSiguienteCompeticionJugador, season.indiceSiguienteCompeticionTemporada})
        Need(place >= 0, "place in the calendar", place);
    for (const WeekCalendar* calendario : {&season.calendarioJugador, &season.calendarioTemporada})
        for (const auto& [week, ids] : *calendario) NeedAll(ids, competiciones);
    NeedAll(season.competicionesVisibles, competiciones);
    for (const auto& [nameID, group] : season.competitionGroups) NeedAll(group->CompetitionPhases(), competiciones);
    Need(IsSeasonOf(side, equipos, competiciones), "club", side.equipoID);
    for (const auto& [id, equipo] : equipos)
        if (const auto* club = dynamic_cast<const Equipo*>(equipo.get()); club && !club->CompeticionesID().empty())
            Need(HasSides(equipos, id, club->NacionID()), "nation", club->NacionID());
    for (const auto& [id, competicion] : competiciones) Check(*competicion, equipos);
    return {};
} catch (const std::runtime_error& fault) {
    return fault.what();
}

}  // namespace kickvane
