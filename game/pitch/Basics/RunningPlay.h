#pragma once

#include <string>

#include "engine/scene/Scenes.h"
#include "game/career/Training/MiniGameType.h"

namespace kickvane {

class BallShooter;
class PorteroIANuevo;

// The play or drill that runs, for all who take part in it. JugadasMNG builds it.
class RunningPlay : public engine::Component, public engine::Single<RunningPlay> {
public:
    // "Partido", "Entrenamiento", "Tutorial" or empty
    const std::string& TipoMinijuego() const { return m_tipoMinijuego; }
    MiniGameType Kind() const { return m_kind; }                    // standby for one that has no name
    const std::string& LastJugada() const { return m_lastJugada; }  // of a match, for example "jugadaarea_1/4"
    engine::SceneObject* CurrentJugada() const { return m_current; }
    bool IsJugadaBalonParado() const;
    // To a team-mate who takes the ball and shoots, rather than meets it in the air.
    bool IsPass() const;
    BallShooter* Ball() const { return m_ball; }
    PorteroIANuevo* Portero() const { return m_keeper; }

protected:
    engine::Ref<engine::SceneObject> m_current;
    engine::Ref<BallShooter> m_ball;
    engine::Ref<PorteroIANuevo> m_keeper;
    std::string m_tipoMinijuego, m_lastJugada;
    MiniGameType m_kind = MiniGameType::standby;
};

}  // namespace kickvane
