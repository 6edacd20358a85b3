#pragma once

#include <memory>
#include <string>
#include <vector>

namespace kickvane {

// One fixture. While the user plays it, it holds the running score, and it is marked played at full time.
class Encuentro {
public:
    Encuentro(int equipoLocalID, int equipoVisitanteID)
        : m_equipoLocalID(equipoLocalID), m_equipoVisitanteID(equipoVisitanteID) {}
    virtual ~Encuentro() = default;

    int EquipoLocalID() const { return m_equipoLocalID; }
    int EquipoVisitanteID() const { return m_equipoVisitanteID; }
    int GolesLocal() const { return m_golesLocal - m_homeKicks; }
    int GolesVisitante() const { return m_golesVisitante - m_awayKicks; }
    bool EncuentroJugado() const { return m_encuentroJugado; }
    void SetGolesLocal(int goles) { m_golesLocal = goles; }
    void SetGolesVisitante(int goles) { m_golesVisitante = goles; }
    void SetEncuentroJugado(bool jugado) { m_encuentroJugado = jugado; }
    void SetResultado(int golesLocal, int golesVisitante);  // final
    // Its kicks are added to the goals that are stored. Those above leave them out.
    void AddShootOut(int homeKicks, int awayKicks);
    bool HasShootOut() const { return m_homeKicks != m_awayKicks; }
    // Of the home side. A shoot-out decides alone: before it, a return leg may have had a winner of its own.
    int Lead() const { return HasShootOut() ? m_homeKicks - m_awayKicks : m_golesLocal - m_golesVisitante; }

    bool Plays(int equipoID) const { return m_equipoLocalID == equipoID || m_equipoVisitanteID == equipoID; }
    // The home side is the user's club or nation.
    virtual bool PlayerIsLocal() const;
    // The user's side, and its opponent.
    int GetPlayerTeam() const { return PlayerIsLocal() ? m_equipoLocalID : m_equipoVisitanteID; }
    int GetOtherTeam() const { return PlayerIsLocal() ? m_equipoVisitanteID : m_equipoLocalID; }
    // -1 while unplayed, and for a draw.
    int GetWinningTeam() const;
    int GetLooserTeam() const;
    std::string ToString() const;  // "FAL 2 - 1 RIV"

private:
    friend class JsonSerializer;
    int m_equipoLocalID, m_equipoVisitanteID;
    int m_golesLocal = 0, m_golesVisitante = 0;  // with the kicks
    bool m_encuentroJugado = false;
    int m_homeKicks = 0, m_awayKicks = 0;  // that went in
};

// Shared with whoever plays or shows a fixture, so that it outlives a new season.
using Jornada = std::vector<std::shared_ptr<Encuentro>>;

}  // namespace kickvane
