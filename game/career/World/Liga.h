#pragma once

#include <optional>

#include "game/career/World/Calendario.h"
#include "game/career/World/Clasificacion.h"
#include "game/career/World/CompeticionBase.h"

namespace kickvane {

class Liga final : public CompeticionBase {
public:
    Liga(CompeticionData data, int division) : CompeticionBase(std::move(data)), m_division(division) {}
    Liga(CompeticionData data, int division, std::optional<kickvane::Calendario> calendario,
         std::optional<kickvane::Clasificacion> clasificacion)
        : CompeticionBase(std::move(data)),
          m_calendario(std::move(calendario)),
          m_clasificacion(std::move(clasificacion)),
          m_division(division) {}

    // None until the league is drawn.
    const kickvane::Calendario* Calendario() const { return m_calendario ? &*m_calendario : nullptr; }
    const kickvane::Clasificacion* Clasificacion() const { return m_clasificacion ? &*m_clasificacion : nullptr; }
    int Division() const { return m_division; }  // 1 is the first

    const kickvane::Clasificacion* TablaDe(int equipoID) const override;
    void GenerarCalendario() override;
    void SimularSiguienteJornada() override;
    void Clear() override;
    int JornadasTotales() const override { return m_calendario ? m_calendario->JornadasTotales() : 0; }
    const kickvane::Calendario* CalendarioDe(int /*equipoID*/) const override { return Calendario(); }

private:
    std::optional<kickvane::Calendario> m_calendario;
    std::optional<kickvane::Clasificacion> m_clasificacion;
    int m_division;
};

}  // namespace kickvane
