#include "game/career/World/Encuentro.h"

#include "engine/core/Text.h"
#include "game/career/World/FootballWorld.h"

namespace kickvane {

void Encuentro::SetResultado(int golesLocal, int golesVisitante) {
    m_golesLocal = golesLocal;
    m_golesVisitante = golesVisitante;
    m_encuentroJugado = true;
    m_homeKicks = m_awayKicks = 0;
}

void Encuentro::AddShootOut(int homeKicks, int awayKicks) {
    m_golesLocal += m_homeKicks = homeKicks;
    m_golesVisitante += m_awayKicks = awayKicks;
}

bool Encuentro::PlayerIsLocal() const {
    const PlayerSide side = FootballWorld::Current().Career().Side();
    return m_equipoLocalID == side.equipoID || m_equipoLocalID == side.nacionID;
}

int Encuentro::GetWinningTeam() const {
    if (!m_encuentroJugado || Lead() == 0) return -1;
    return Lead() > 0 ? m_equipoLocalID : m_equipoVisitanteID;
}

int Encuentro::GetLooserTeam() const {
    const int winner = GetWinningTeam();
    if (winner < 0) return -1;
    return winner == m_equipoLocalID ? m_equipoVisitanteID : m_equipoLocalID;
}

std::string Encuentro::ToString() const {
    const FootballWorld& world = FootballWorld::Current();
    const auto goals = [&](int count) { return m_encuentroJugado ? std::to_string(count) : std::string(); };
    return engine::format("{} {} - {} {}", world.GetEquipo(m_equipoLocalID).TLA(), goals(GolesLocal()),
                          goals(GolesVisitante()), world.GetEquipo(m_equipoVisitanteID).TLA());
}

}  // namespace kickvane
