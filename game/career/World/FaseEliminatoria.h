#pragma once

#include <optional>

#include "game/career/World/Calendario.h"
#include "game/career/World/CompeticionBase.h"

namespace kickvane {

class FaseEliminatoria final : public CompeticionBase {
public:
    FaseEliminatoria(CompeticionData data, TipoCalendarioEliminatorio tipoCalendario)
        : CompeticionBase(std::move(data)), m_tipoCalendario(tipoCalendario) {}
    FaseEliminatoria(CompeticionData data, TipoCalendarioEliminatorio tipoCalendario,
                     std::optional<kickvane::Calendario> calendario, std::vector<int> clasificados,
                     std::vector<int> eliminados);

    const kickvane::Calendario* Calendario() const { return m_calendario ? &*m_calendario : nullptr; }
    TipoCalendarioEliminatorio TipoCalendario() const { return m_tipoCalendario; }
    // Winners in the order of the fixtures, then teams that had no fixture.
    const std::vector<int>& EquiposClasificados() const { return m_equiposClasificados; }
    const std::vector<int>& EquiposEliminados() const { return m_equiposEliminados; }
    RondaFaseEliminatoria Ronda() const { return m_ronda; }

    bool Participa(int equipoID) const override;
    void GenerarCalendario() override;
    void SimularSiguienteJornada() override;
    void Clear() override;
    int JornadasTotales() const override { return m_calendario ? m_calendario->JornadasTotales() : 0; }
    const kickvane::Calendario* CalendarioDe(int /*equipoID*/) const override { return Calendario(); }

    // A match of the current matchday may end level without extra time.
    bool CanFinishInDraw() const;
    // The scores so far decide the tie of these two.
    bool CheckResultadoEliminatoria(int equipo1, int equipo2) const;
    // Knockout phases of the same competition before and after this one; -1 when there is none.
    int GetPreviousPhase() const;
    int GetNextPhase() const;

private:
    void SetInfoRonda();
    void CalcularGanadores();

    TipoCalendarioEliminatorio m_tipoCalendario;
    std::optional<kickvane::Calendario> m_calendario;
    std::vector<int> m_equiposClasificados, m_equiposEliminados;
    RondaFaseEliminatoria m_ronda = RondaFaseEliminatoria::Final;
};

}  // namespace kickvane
