#include "game/career/World/Liga.h"

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"

namespace kickvane {

const Clasificacion* Liga::TablaDe(int equipoID) const {
    return m_clasificacion && m_clasificacion->GetClasificationPosition(equipoID) > 0 ? &*m_clasificacion : nullptr;
}

void Liga::GenerarCalendario() {
    if (m_data.equipos.empty()) {
        engine::LogWarning(
            "La competicion {} no tiene equipos asignados y no es posible generar su calendario. Tipo de calendario: "
            "{}",
            m_data.id, engine::EnumName(m_data.formatoPartidos));
        return;
    }
    m_calendario.emplace(m_data.equipos, m_data.formatoPartidos);
    m_clasificacion.emplace(m_data.equipos, m_data.id);
    m_data.comenzada = true;
}

void Liga::SimularSiguienteJornada() {
    if (m_data.finalizada || !m_calendario) return;
    const Jornada& jornada = m_calendario->EncuentrosDe(m_data.jornadaActual);
    SimularJornada(jornada);
    if (m_clasificacion) m_clasificacion->UpdateClasificacion(jornada, *m_calendario);
    AdvanceJornada();
}

void Liga::Clear() {
    m_calendario.reset();
    m_clasificacion.reset();
    Reset();
}

}  // namespace kickvane
