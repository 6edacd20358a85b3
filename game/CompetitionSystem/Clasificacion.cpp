/*
 * Keeps the table of a league or group as rows whose order is the ranking. A matchday's results
 * are added to the rows, then Sort puts them in order, and the position lookups simply read a
 * row's index. Positions count from 1, and -1 stands for a team or place that the table doesn't
 * have.
 */
#include "game/CompetitionSystem/Clasificacion.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "engine/core/Text.h"
#include "game/CompetitionSystem/Calendario.h"
#include "game/World/Contains.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

using Row = DatosClasificacion;

// Rows start in the order given, which also stands for teams that nothing separates, as the sort
// is stable.
Clasificacion::Clasificacion(std::span<const int> equipos, int competicionID) {
    m_datos.reserve(equipos.size());
    for (int equipo : equipos) m_datos.push_back({.EquipoID = equipo, .CompeticionID = competicionID});
}

static void AddMatch(Row& row, int scored, int conceded) {
    ++row.PartidosJugados;
    row.GolesFavor += scored;
    row.GolesContra += conceded;
    if (scored > conceded) {
        ++row.PartidosGanados;
        row.Puntos += 3;
    } else if (scored < conceded) {
        ++row.PartidosPerdidos;
    } else {
        ++row.PartidosEmpatados;
        ++row.Puntos;
    }
}

// Of two teams with as many points; 0 when nothing decides.
static int Compare(const Row& a, const Row& b, const Calendario& calendario, const FootballWorld& world) {
    // Each criterion is asked only if the one before is level: the matches between the two, goal
    // difference, goals scored, then strength. Above 0 favours a.
    if (const int goals = calendario.HeadToHead(a.EquipoID, b.EquipoID)) return goals;
    if (const int goals = a.DiferenciaGoles() - b.DiferenciaGoles()) return goals;
    if (const int goals = a.GolesFavor - b.GolesFavor) return goals;
    const EquipoBase *teamA = world.FindEquipo(a.EquipoID), *teamB = world.FindEquipo(b.EquipoID);
    return teamA && teamB ? teamA->Fuerza() - teamB->Fuerza() : 0;
}

// Adds to the totals instead of recounting them, so a matched result passed twice would count
// twice. Matches not yet played, or with a team outside this table, are skipped.
void Clasificacion::UpdateClasificacion(const Jornada& jornada, const Calendario& calendario) {
    for (const auto& encuentro : jornada) {
        if (!encuentro->EncuentroJugado()) continue;
        Row *home = Find(encuentro->EquipoLocalID()), *away = Find(encuentro->EquipoVisitanteID());
        if (!home || !away) continue;
        AddMatch(*home, encuentro->GolesLocal(), encuentro->GolesVisitante());
        AddMatch(*away, encuentro->GolesVisitante(), encuentro->GolesLocal());
    }
    Sort(calendario);
}

// Compare can go round in a circle, A over B over C over A, so it can't serve as the sort's order.
// Instead each row counts the level rivals it beats, and those counts can always be sorted; in
// that circle each has 1 and goal difference decides.
void Clasificacion::Sort(const Calendario& calendario) {
    struct Place {
        Row row;
        int from;
        int beats = 0;  // so many of those with as many points
    };
    const FootballWorld& world = FootballWorld::Current();
    std::vector<Place> places;
    places.reserve(m_datos.size());
    for (const Row& row : m_datos) {
        Place place{row, static_cast<int>(places.size())};
        // Earlier rows alone are visited, so each pair is compared once and credits whichever side
        // is better.
        for (Place& other : places)
            if (other.row.Puntos == row.Puntos) {
                const int better = Compare(row, other.row, calendario, world);
                place.beats += better > 0;
                other.beats += better < 0;
            }
        places.push_back(place);
    }
    // Clubs that have beaten each other in a circle beat as many: then all their goals decide.
    std::ranges::stable_sort(places, std::greater{}, [](const Place& place) {
        return std::tuple(place.row.Puntos, place.beats, place.row.DiferenciaGoles(), place.row.GolesFavor);
    });
    for (std::size_t i = 0; i < places.size(); ++i) {
        m_datos[i] = places[i].row;
        // Places gained by this sort: from index 2 to index 0 gives 2, and a drop is negative.
        m_datos[i].DiferenciaPosicion = places[i].from - static_cast<int>(i);
    }
}

Row* Clasificacion::Find(int equipoID) { return FindIn(m_datos, equipoID, &Row::EquipoID); }

int Clasificacion::GetClasificationPosition(int equipoID) const {
    const auto row = std::ranges::find(m_datos, equipoID, &Row::EquipoID);
    return row == m_datos.end() ? -1 : static_cast<int>(row - m_datos.begin()) + 1;
}

int Clasificacion::EquipoEnPosicion(int posicion) const {
    return posicion >= 1 && posicion <= static_cast<int>(m_datos.size())
               ? m_datos[static_cast<std::size_t>(posicion - 1)].EquipoID
               : -1;
}

int Clasificacion::GetRivalDirecto(int equipoID) const {
    const int posicion = GetClasificationPosition(equipoID);
    // The leader's rival is the second, anyone else's is the team just above. A leader alone in
    // the table gets -1.
    return posicion < 0 ? -1 : EquipoEnPosicion(posicion == 1 ? 2 : posicion - 1);
}

std::string Clasificacion::ToString() const {
    std::string text = "Equipo\tPJ\tPG\tPE\tPP\tGF\tGC\tPTS";
    for (const Row& row : m_datos)
        text +=
            engine::format("\n{}\t{}\t{}\t{}\t{}\t{}\t{}\t{}", FootballWorld::Current().GetEquipo(row.EquipoID).TLA(),
                           row.PartidosJugados, row.PartidosGanados, row.PartidosEmpatados, row.PartidosPerdidos,
                           row.GolesFavor, row.GolesContra, row.Puntos);
    return text;
}

}  // namespace kickvane
