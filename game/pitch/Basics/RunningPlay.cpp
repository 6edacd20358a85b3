#include "game/pitch/Basics/RunningPlay.h"

#include "game/career/Match/PlayKind.h"
#include "game/pitch/Basics/JugadaParams.h"

namespace kickvane {

bool RunningPlay::IsJugadaBalonParado() const { return PlayKind::Of(m_kind).IsSetPiece(); }

bool RunningPlay::IsPass() const {
    return m_current && JugadaParams::Is(*m_current, JugadaParams::Pase) && !PlayKind::Of(m_kind).high;
}

}  // namespace kickvane
