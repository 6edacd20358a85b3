#include "game/career/World/Calendario.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "game/career/World/FootballWorld.h"

namespace kickvane {

static constexpr int Rest = -1;  // stands for the opponent of a team without a match

static std::vector<int> Shuffled(std::span<const int> equipos, bool even) {
    std::vector<int> left(equipos.begin(), equipos.end()), order;
    if (even && left.size() % 2 == 1) left.push_back(Rest);
    order.reserve(left.size());
    while (!left.empty()) {
        const auto drawn = left.begin() + engine::Random::Int(0, static_cast<int>(left.size()));
        order.push_back(*drawn);
        left.erase(drawn);
    }
    return order;
}

Calendario::Calendario(std::span<const int> equipos, FormatoPartidos formato) {
    // The circle method: the first team stays, the others turn by one place a matchday. Homes and aways change with
    // every matchday, so that each further round swaps them.
    std::vector<int> circle = Shuffled(equipos, true);
    const std::size_t size = circle.size();
    const int rounds = static_cast<int>(formato), days = size > 0 ? rounds * static_cast<int>(size - 1) : 0;
    m_jornadas.resize(static_cast<std::size_t>(std::max(days, 0)));
    bool odd = true;
    for (Jornada& jornada : m_jornadas) {
        jornada.reserve(size / 2);
        for (std::size_t i = 0; i < size / 2; ++i) {
            int home = circle[size - 1 - i], away = circle[i];
            if (home == Rest || away == Rest) continue;
            if (!odd) std::swap(home, away);
            jornada.push_back(std::make_shared<Encuentro>(home, away));
        }
        if (size > 2) std::rotate(circle.begin() + 1, circle.begin() + 2, circle.end());
        odd = !odd;
    }
}

Calendario::Calendario(std::span<const int> equipos, FormatoPartidos formato, TipoCalendarioEliminatorio sorteo) {
    const bool twoLegs = formato == FormatoPartidos::IdaVuelta;
    m_jornadas.resize(twoLegs ? 2 : 1);
    const bool inOrder = sorteo == TipoCalendarioEliminatorio::Consecutivo;
    const std::vector<int> order =
        inOrder ? std::vector<int>(equipos.begin(), equipos.end()) : Shuffled(equipos, false);
    const std::size_t size = order.size();
    for (std::size_t i = 0; i < size / 2; ++i) {
        const int first = inOrder ? order[2 * i] : order[i], second = inOrder ? order[2 * i + 1] : order[size - 1 - i];
        m_jornadas[0].push_back(std::make_shared<Encuentro>(first, second));
        if (twoLegs) m_jornadas[1].push_back(std::make_shared<Encuentro>(second, first));
    }
}

const Jornada& Calendario::EncuentrosDe(int jornada) const {
    static const Jornada none;
    return jornada >= 1 && jornada <= JornadasTotales() ? m_jornadas[static_cast<std::size_t>(jornada - 1)] : none;
}

std::shared_ptr<Encuentro> Calendario::GetEncuentroJugadorJornada(int jornada) const {
    const PlayerSide side = FootballWorld::Current().Career().Side();
    for (const auto& encuentro : EncuentrosDe(jornada))
        if (encuentro->Plays(side.equipoID) || encuentro->Plays(side.nacionID)) return encuentro;
    return nullptr;
}

std::shared_ptr<Encuentro> Calendario::GetEncuentroEquipoJornada(int equipoID, int jornada) const {
    for (const auto& encuentro : EncuentrosDe(jornada))
        if (encuentro->Plays(equipoID)) return encuentro;
    return nullptr;
}

std::vector<std::shared_ptr<Encuentro>> Calendario::GetEncuentrosEquipo(int equipoID) const {
    std::vector<std::shared_ptr<Encuentro>> found;
    for (int jornada = 1; jornada <= JornadasTotales(); ++jornada)
        if (auto encuentro = GetEncuentroEquipoJornada(equipoID, jornada)) found.push_back(std::move(encuentro));
    return found;
}

enum class Meetings { All, Played };

template <typename Visit>
static void VisitMeetings(const std::vector<Jornada>& jornadas, int equipo1, int equipo2, Meetings which, Visit visit) {
    int found = 0;
    for (const Jornada& jornada : jornadas)
        for (const auto& encuentro : jornada)
            if (encuentro->Plays(equipo1)) {
                if (which == Meetings::Played && !encuentro->EncuentroJugado()) return;  // nor are all later ones
                if (encuentro->Plays(equipo2)) {
                    visit(encuentro);
                    if (++found == 2) return;
                }
                break;
            }
}

std::vector<std::shared_ptr<Encuentro>> Calendario::GetEncuentrosEntreEquipos(int equipo1, int equipo2) const {
    std::vector<std::shared_ptr<Encuentro>> found;
    VisitMeetings(m_jornadas, equipo1, equipo2, Meetings::All,
                  [&](const auto& encuentro) { found.push_back(encuentro); });
    return found;
}

int Calendario::HeadToHead(int equipo1, int equipo2) const {
    int goals = 0;
    VisitMeetings(m_jornadas, equipo1, equipo2, Meetings::Played, [&](const auto& encuentro) {
        const int difference = encuentro->GolesLocal() - encuentro->GolesVisitante();
        goals += encuentro->EquipoLocalID() == equipo1 ? difference : -difference;
    });
    return goals;
}

}  // namespace kickvane
