#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/career/World/Encuentro.h"

namespace kickvane {

class Calendario;

// One row of a table.
struct DatosClasificacion {
    int EquipoID = 0;
    int CompeticionID = 0;
    int PartidosJugados = 0, PartidosGanados = 0, PartidosEmpatados = 0, PartidosPerdidos = 0;
    int GolesFavor = 0, GolesContra = 0;
    int Puntos = 0;
    int DiferenciaPosicion = 0;  // places gained at the last matchday
    int DiferenciaGoles() const { return GolesFavor - GolesContra; }
    bool operator==(const DatosClasificacion&) const = default;
};

// The table of a league or of a group, best team first.
class Clasificacion {
public:
    Clasificacion(std::span<const int> equipos, int competicionID);
    explicit Clasificacion(std::vector<DatosClasificacion> datos) : m_datos(std::move(datos)) {}

    const std::vector<kickvane::DatosClasificacion>& DatosClasificacion() const { return m_datos; }
    // Adds the played fixtures of a matchday and sorts: points, head-to-head, goal difference, goals, strength. The
    // calendar is the one that the fixtures are from.
    void UpdateClasificacion(const Jornada& jornada, const Calendario& calendario);
    // From 1; -1 for a team that is not in the table.
    int GetClasificationPosition(int equipoID) const;
    // The team on a position from 1; -1 outside the table.
    int EquipoEnPosicion(int posicion) const;
    // The team right above, or the second for the leader; -1 when there is none.
    int GetRivalDirecto(int equipoID) const;
    std::string ToString() const;

private:
    kickvane::DatosClasificacion* Find(int equipoID);
    void Sort(const Calendario& calendario);
    std::vector<kickvane::DatosClasificacion> m_datos;
};

}  // namespace kickvane
