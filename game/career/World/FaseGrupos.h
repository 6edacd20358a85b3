#pragma once

#include <optional>

#include "game/career/World/Calendario.h"
#include "game/career/World/Clasificacion.h"
#include "game/career/World/CompeticionBase.h"

namespace kickvane {

// One group of a group phase.
class Grupo {
public:
    Grupo() = default;
    Grupo(std::vector<int> equipos, std::optional<kickvane::Calendario> calendario,
          std::optional<kickvane::Clasificacion> clasificacion)
        : m_equipos(std::move(equipos)),
          m_calendario(std::move(calendario)),
          m_clasificacion(std::move(clasificacion)) {}

    const std::vector<int>& Equipos() const { return m_equipos; }
    // None until the phase is drawn.
    const kickvane::Calendario* Calendario() const { return m_calendario ? &*m_calendario : nullptr; }
    const kickvane::Clasificacion* Clasificacion() const { return m_clasificacion ? &*m_clasificacion : nullptr; }

    void AddEquipo(int equipoID) { m_equipos.push_back(equipoID); }
    void GenerarCalendario(int competicionID, FormatoPartidos formato);
    void UpdateClasificacion(const Jornada& jornada);
    void Clear();

private:
    std::vector<int> m_equipos;
    std::optional<kickvane::Calendario> m_calendario;
    std::optional<kickvane::Clasificacion> m_clasificacion;
};

class FaseGrupos final : public CompeticionBase {
public:
    FaseGrupos(CompeticionData data, int numeroGrupos);
    FaseGrupos(CompeticionData data, std::vector<Grupo> grupos)
        : CompeticionBase(std::move(data)), m_grupos(std::move(grupos)) {}

    const std::vector<Grupo>& Grupos() const { return m_grupos; }
    int NumeroGrupos() const override { return static_cast<int>(m_grupos.size()); }
    // From 0; -1 when the team is in none.
    int BuscarGrupoDeEquipo(int equipoID) const;

    const kickvane::Clasificacion* TablaDe(int equipoID) const override;
    const kickvane::Calendario* CalendarioDe(int equipoID) const override;
    void GenerarCalendario() override;
    void SimularSiguienteJornada() override;
    void Clear() override;
    int JornadasTotales() const override;  // of the largest group

private:
    std::vector<Grupo> m_grupos;
};

}  // namespace kickvane
