#include "game/career/World/FaseGrupos.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/career/World/FootballWorld.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

void Grupo::GenerarCalendario(int competicionID, FormatoPartidos formato) {
    if (m_equipos.empty()) {
        engine::LogWarning("Estas intentando generar el calendario de un grupo sin equipos.");
        return;
    }
    m_calendario.emplace(m_equipos, formato);
    m_clasificacion.emplace(m_equipos, competicionID);
}

void Grupo::UpdateClasificacion(const Jornada& jornada) {
    if (m_clasificacion && m_calendario) m_clasificacion->UpdateClasificacion(jornada, *m_calendario);
}

void Grupo::Clear() {
    m_calendario.reset();
    m_clasificacion.reset();
    m_equipos.clear();
}

FaseGrupos::FaseGrupos(CompeticionData data, int numeroGrupos) : CompeticionBase(std::move(data)) {
    m_grupos.resize(static_cast<std::size_t>(std::max(numeroGrupos, 0)));
}

int FaseGrupos::BuscarGrupoDeEquipo(int equipoID) const {
    const auto grupo =
        std::ranges::find_if(m_grupos, [&](const Grupo& one) { return Contains(one.Equipos(), equipoID); });
    return grupo == m_grupos.end() ? -1 : static_cast<int>(grupo - m_grupos.begin());
}

const Clasificacion* FaseGrupos::TablaDe(int equipoID) const {
    const int grupo = BuscarGrupoDeEquipo(equipoID);
    return grupo < 0 ? nullptr : m_grupos[static_cast<std::size_t>(grupo)].Clasificacion();
}

const Calendario* FaseGrupos::CalendarioDe(int equipoID) const {
    const int grupo = BuscarGrupoDeEquipo(equipoID);
    return grupo < 0 ? nullptr : m_grupos[static_cast<std::size_t>(grupo)].Calendario();
}

void FaseGrupos::GenerarCalendario() {
    const FootballWorld& world = FootballWorld::Current();
    std::ranges::stable_sort(m_data.equipos, std::greater{}, [&](int id) { return world.GetEquipo(id).Fuerza(); });
    // Pots by strength: each pot's teams go one to each group.
    std::vector<int> open;
    for (int equipo : m_data.equipos) {
        if (open.empty()) {
            open.resize(m_grupos.size());
            std::iota(open.begin(), open.end(), 0);
            if (open.empty()) break;
        }
        const auto drawn = open.begin() + engine::Random::Int(0, static_cast<int>(open.size()));
        m_grupos[static_cast<std::size_t>(*drawn)].AddEquipo(equipo);
        open.erase(drawn);
    }
    for (Grupo& grupo : m_grupos) grupo.GenerarCalendario(m_data.id, m_data.formatoPartidos);
    m_data.comenzada = true;
}

int FaseGrupos::JornadasTotales() const {
    int jornadas = 0;
    for (const Grupo& grupo : m_grupos)
        if (grupo.Calendario()) jornadas = std::max(jornadas, grupo.Calendario()->JornadasTotales());
    return jornadas;
}

void FaseGrupos::SimularSiguienteJornada() {
    if (m_data.finalizada) return;
    for (Grupo& grupo : m_grupos) {
        if (!grupo.Calendario() || m_data.jornadaActual > grupo.Calendario()->JornadasTotales()) continue;
        const Jornada& jornada = grupo.Calendario()->EncuentrosDe(m_data.jornadaActual);
        SimularJornada(jornada);
        grupo.UpdateClasificacion(jornada);
    }
    AdvanceJornada();
}

void FaseGrupos::Clear() {
    for (Grupo& grupo : m_grupos) grupo.Clear();
    // The nations belong to these for good: the table of nations puts them there.
    static constexpr std::array KeepsTeams{90, 120, 190, 220, 230, 250, 270, 290, 10158};
    if (!Contains(KeepsTeams, m_data.id)) m_data.equipos.clear();
    Reset();
}

}  // namespace kickvane
