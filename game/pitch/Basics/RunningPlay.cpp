#include "game/pitch/Basics/RunningPlay.h"

#include "game/pitch/Basics/JugadaParams.h"

namespace kickvane {

bool RunningPlay::IsJugadaBalonParado() const {
    return m_lastJugada.contains("penalti") || m_lastJugada.contains("jugadatl") ||
           m_lastJugada.contains("jugadacorner_");
}

bool RunningPlay::IsPass() const {
    const auto* params = m_current ? m_current->Get<JugadaParams>() : nullptr;
    return params && params->tipoJugada == JugadaParams::TipoJugada::Pase && !m_lastJugada.contains("corner");
}

}  // namespace kickvane
