#include "game/career/World/Clasificacion.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "engine/core/Text.h"
#include "game/career/World/Calendario.h"
#include "game/career/World/FootballWorld.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

using Row = DatosClasificacion;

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

// Of clubs with as many points nobody stands above one that has beaten him. Where they have beaten each other in a
// circle, the goals of all matches say who comes first.
void Clasificacion::Sort(const Calendario& calendario) {
    struct Place {
        Row row;
        int from, strength;
    };
    const FootballWorld& world = FootballWorld::Current();
    std::vector<Place> places;
    places.reserve(m_datos.size());
    for (const Row& row : m_datos) {
        const EquipoBase* team = world.FindEquipo(row.EquipoID);
        places.push_back({row, static_cast<int>(places.size()), team ? team->Fuerza() : 0});
    }
    std::ranges::stable_sort(places, std::greater{}, [](const Place& place) {
        return std::tuple(place.row.Puntos, place.row.DiferenciaGoles(), place.row.GolesFavor, place.strength);
    });
    for (auto next = places.begin(); next != places.end(); ++next) {
        const auto end =
            std::find_if(next, places.end(), [&](const Place& other) { return other.row.Puntos != next->row.Puntos; });
        const auto lostToNone = [&](const Place& place) {
            return std::none_of(next, end, [&](const Place& other) {
                return &other != &place && calendario.HeadToHead(other.row.EquipoID, place.row.EquipoID) > 0;
            });
        };
        if (const auto best = std::find_if(next, end, lostToNone); best != end) std::rotate(next, best, best + 1);
    }
    for (std::size_t i = 0; i < places.size(); ++i) {
        m_datos[i] = places[i].row;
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
