#pragma once

#include <functional>
#include <optional>

#include "engine/scene/Component.h"

namespace kickvane {

class BallShooter;
class FigureMotion;

// Single clips of the footballers. Each clip is called "Anim" and the name.
enum class AnimState {
    None,
    ShootIdle,
    ShootRunning,
    ControlParadoBajo,
    ControlParadoPecho,
    Giro180,
    RemateCabeza,
    RemateChilena,
    BarreraParado1,
    BarreraParado2,
    BarreraSalto1,
    BarreraSalto2,
    Animar,
    CorrerAnimar,
    CorrerManoArriba,
    Saltos,
    CorrerCuneo,
    Baile,
    CorrerAvion,
    CorrerManoVuelta,
    CorrerPlancha,
    CorrerRodillas,
    VolteretaLateral,
    DobleManos,
    DoblePatada,
    Mano,
    Manos,
    Patada,
    Vuelta,
    DisparoJugadorPrincipal,
    PaseJugadorPrincipal,
    IdleSaltitos,
    IdlePedirBalon,
};

// Where a footballer of a play goes and how he moves.
class MoveIAController : public engine::Component {
public:
    using Callback = std::function<void()>;

    engine::Vector3 destIAPosition;  // where he is heading

    // One step towards the destination. Facing a point he also goes sideways and backwards; else he turns where he
    // runs.
    void moveWithSpeed(float speed, std::optional<engine::Vector3> facing = {});
    // Plays a clip; with root motion it moves him. The event is the moment at which it touches the ball.
    void doAnim(AnimState anim, bool rootMotion, Callback end = {}, Callback event = {}, float blendSeconds = 0.15F);
    // He is in the middle of a clip of any footballer, for a camera that cuts to him.
    void CutInto(std::string_view clip, float seconds);
    AnimState CurrentAnim() const { return m_anim; }
    void ResetAnimatorValues();
    void UltraRunMode(bool on);
    bool isUltraRun() const;
    // Eyes on the ball.
    void EnableIK(bool enabled) { m_looksAtBall = enabled; }

    void OnCreated() override;
    void OnStart() override;
    void OnPhysicsStep() override;

private:
    void Turn(float degrees, float most);

    engine::Ref<FigureMotion> m_motion;
    engine::Ref<BallShooter> m_ball;
    engine::Vector3 m_velocity, m_place;
    AnimState m_anim = AnimState::None;
    bool m_moved = false, m_looksAtBall = true;
};

}  // namespace kickvane
