#include "game/pitch/Basics/RunningPlay.h"

#include "game/pitch/Basics/JugadaParams.h"

namespace kickvane {

bool RunningPlay::IsJugadaBalonParado() const {
    return m_tipoJugada == "rondapenalti" || m_tipoJugada == "jugadapenalti" || m_tipoJugada.contains("jugadatl") ||
           m_tipoJugada.contains("jugadacorner_");
}

bool RunningPlay::IsPass() const {
    const auto* params = m_current ? m_current->Get<JugadaParams>() : nullptr;
    return params && params->tipoJugada == JugadaParams::TipoJugada::Pase && !m_lastJugada.contains("corner");
}

}  // namespace kickvane
