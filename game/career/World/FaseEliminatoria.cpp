#include "game/career/World/FaseEliminatoria.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/career/World/FootballWorld.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

FaseEliminatoria::FaseEliminatoria(CompeticionData data, TipoCalendarioEliminatorio tipoCalendario,
                                   std::optional<kickvane::Calendario> calendario, std::vector<int> clasificados,
                                   std::vector<int> eliminados)
    : CompeticionBase(std::move(data)),
      m_tipoCalendario(tipoCalendario),
      m_calendario(std::move(calendario)),
      m_equiposClasificados(std::move(clasificados)),
      m_equiposEliminados(std::move(eliminados)) {
    SetInfoRonda();
}

void FaseEliminatoria::SetInfoRonda() {
    int ronda = 0;
    for (std::size_t equipos = 2; ronda < 6 && m_data.equipos.size() > equipos; equipos *= 2) ++ronda;
    m_ronda = static_cast<RondaFaseEliminatoria>(ronda);
}

bool FaseEliminatoria::Participa(int equipoID) const {
    if (!m_data.finalizada) return HasEquipo(equipoID);
    return Contains(m_equiposClasificados, equipoID) || Contains(m_equiposEliminados, equipoID);
}

void FaseEliminatoria::GenerarCalendario() {
    if (m_data.equipos.empty()) {
        engine::LogWarning("Estas intentando crear una fase de copa sin equipos.");
        return;
    }
    m_calendario.emplace(m_data.equipos, m_data.formatoPartidos, m_tipoCalendario);
    m_data.comenzada = true;
    SetInfoRonda();
}

void FaseEliminatoria::SimularSiguienteJornada() {
    if (m_data.finalizada || !m_calendario) return;
    SimularJornada(m_calendario->EncuentrosDe(m_data.jornadaActual));
    AdvanceJornada();
    if (m_data.finalizada) CalcularGanadores();
}

// A shoot-out, else goals over both legs, then goals away from home; above 0 when the home side of the first leg is
// through, 0 when the scores decide nothing. The second leg is none for a single match.
static int Decide(const Encuentro& first, const Encuentro* second) {
    if (!second) return first.Lead();
    if (second->HasShootOut()) return -second->Lead();
    const int total = first.Lead() - second->Lead();
    return total != 0 ? total : second->GolesVisitante() - first.GolesVisitante();
}

void FaseEliminatoria::CalcularGanadores() {
    std::vector<int> resting = m_data.equipos;
    const Jornada &firstLegs = m_calendario->EncuentrosDe(1), &secondLegs = m_calendario->EncuentrosDe(2);
    for (std::size_t i = 0; i < firstLegs.size(); ++i) {
        Encuentro& first = *firstLegs[i];
        Encuentro* second = i < secondLegs.size() ? secondLegs[i].get() : nullptr;
        int decision = Decide(first, second);
        if (decision == 0) {  // nobody saw the kicks
            decision = engine::Random::Int(0, 2) == 1 ? -1 : 1;
            const bool homeWins = (decision > 0) != (second != nullptr);
            (second ? *second : first).AddShootOut(homeWins ? 5 : 4, homeWins ? 4 : 5);
        }
        int winner = first.EquipoLocalID(), loser = first.EquipoVisitanteID();
        if (decision < 0) std::swap(winner, loser);
        m_equiposClasificados.push_back(winner);
        m_equiposEliminados.push_back(loser);
        std::erase_if(resting, [&](int id) { return first.Plays(id); });
    }
    m_equiposClasificados.insert(m_equiposClasificados.end(), resting.begin(), resting.end());
}

void FaseEliminatoria::Clear() {
    m_calendario.reset();
    m_data.equipos.clear();
    m_equiposClasificados.clear();
    m_equiposEliminados.clear();
    Reset();
}

bool FaseEliminatoria::CanFinishInDraw() const {
    if (m_data.formatoPartidos == FormatoPartidos::NoSeJuega) return true;
    return m_data.formatoPartidos > FormatoPartidos::PartidoUnico && m_data.jornadaActual != JornadasTotales();
}

bool FaseEliminatoria::CheckResultadoEliminatoria(int equipo1, int equipo2) const {
    if (!m_calendario) return false;
    const auto meetings = m_calendario->GetEncuentrosEntreEquipos(equipo1, equipo2);
    return !meetings.empty() && Decide(*meetings[0], meetings.size() > 1 ? meetings[1].get() : nullptr) != 0;
}

static int KnockoutOfSameName(const Promociones& reglas, int (Promocion::*end)() const, int nameID) {
    for (const auto& regla : reglas) {
        const CompeticionBase* other = FootballWorld::Current().FindCompeticion((*regla.*end)());
        if (other && other->IsFaseEliminatoria() && other->NameID() == nameID) return other->ID();
    }
    return -1;
}

int FaseEliminatoria::GetPreviousPhase() const {
    return KnockoutOfSameName(m_data.promocionesParaComenzar, &Promocion::OrigenID, m_data.nameID);
}

int FaseEliminatoria::GetNextPhase() const {
    return KnockoutOfSameName(m_data.promocionesAlFinalizar, &Promocion::DestinoID, m_data.nameID);
}

}  // namespace kickvane
