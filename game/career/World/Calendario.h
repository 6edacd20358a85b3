#pragma once

#include <span>
#include <vector>

#include "game/career/World/CustomTypes.h"
#include "game/career/World/Encuentro.h"

namespace kickvane {

// The fixtures of a league, a group or a knockout phase, matchday by matchday. Matchdays count from 1.
class Calendario {
public:
    // Everybody meets everybody, once for each round of the format.
    Calendario(std::span<const int> equipos, FormatoPartidos formato);
    // Pairs for a knockout phase. An odd team is left without a fixture.
    Calendario(std::span<const int> equipos, FormatoPartidos formato, TipoCalendarioEliminatorio sorteo);
    explicit Calendario(std::vector<Jornada> jornadas) : m_jornadas(std::move(jornadas)) {}

    int JornadasTotales() const { return static_cast<int>(m_jornadas.size()); }
    const std::vector<Jornada>& Encuentros() const { return m_jornadas; }  // [0] is matchday 1
    // Empty for a matchday that there is not.
    const Jornada& EncuentrosDe(int jornada) const;

    // The user's club or nation; none when it rests.
    std::shared_ptr<Encuentro> GetEncuentroJugadorJornada(int jornada) const;
    std::shared_ptr<Encuentro> GetEncuentroEquipoJornada(int equipoID, int jornada) const;
    std::vector<std::shared_ptr<Encuentro>> GetEncuentrosEquipo(int equipoID) const;
    // The first two meetings, played or not.
    std::vector<std::shared_ptr<Encuentro>> GetEncuentrosEntreEquipos(int equipo1, int equipo2) const;
    // Goals of the first team minus those of the second over the played ones of these meetings.
    int HeadToHead(int equipo1, int equipo2) const;

private:
    std::vector<Jornada> m_jornadas;
};

}  // namespace kickvane
