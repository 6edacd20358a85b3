#include "game/pitch/Basics/RunningPlay.h"

#include "game/career/Match/PlayKind.h"
#include "game/pitch/Basics/JugadaParams.h"

namespace kickvane {

bool RunningPlay::IsJugadaBalonParado() const { return PlayKind::Of(m_kind).IsSetPiece(); }

bool RunningPlay::IsPass() const {
    const auto* params = m_current ? m_current->Get<JugadaParams>() : nullptr;
    return params && params->tipoJugada == JugadaParams::TipoJugada::Pase && m_kind != MiniGameType::matchCorner;
}

}  // namespace kickvane
