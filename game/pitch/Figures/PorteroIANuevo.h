#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/pitch/Basics/PlayClock.h"

namespace engine {
class BoxCollider;
class Collider;
}  // namespace engine

namespace kickvane {

class BallShooter;
class FigureMotion;

// The goalkeeper. He reads a shot's path when it starts, plans one of seven saves so that it ends when the ball comes,
// runs out to balls that fall short, and goes back to his post.
class PorteroIANuevo : public engine::Component {
public:
    enum class AccionPortero { Idle, Parada, Salida, RecuperarPosicion };
    float FactorFallo = 0;                  // slows his dives; 0: as fast as needed
    float FactorPosicionamiento = 0;        // 0 to 1: how well he stands while he waits
    bool ForceGoalkeeperCatchFail = false;  // a perfect shot beats him, also one off his feet

    void InitPortero();
    void ResetStatus();
    void SuperHands(bool on);
    void EnableHandsCollider(bool enabled);  // and his body: whatever stops a ball
    void CalcularInterseccionPorteria();
    engine::Vector3 GetDireccionDespeje() const;
    void RecuperarPosicion();
    void OnGoalEvent();
    // Puts his hands where they are in this step, and not where the last frame drew them.
    void TakePose();
    void Despair(float from = 0);  // seconds into it, for a camera that cuts to him
    bool DespejarPelota() const { return m_parries; }
    AccionPortero Accion() const { return m_action; }
    engine::Vector3 BocadilloPosition() const;

    void OnCreated() override;
    void OnStart() override;
    void OnDisabled() override;
    void OnPhysicsStep() override;

private:
    struct Dive;
    struct Leap {
        float height = 0, top = 1, seconds = 0;
        float Height() const;
    };
    enum Topic { DisableIK = 1, LanzarParada, ResultadoCogerPelota, BallIsDue };

    engine::Vector3 CalcularPosicion(bool withFactor) const;
    void LookAtTarget(engine::Vector3 point);
    void StepToPost(bool withFactor);
    void RunOut();
    void CalcularSalida();
    void CalcularParada();
    engine::Vector3 WhereItPasses(engine::Vector3 inGoal) const;
    static const Dive& CalcularTipoParada(float sideways, float height);
    void TurnToDive();
    void Throw(const Dive& dive);
    void Lunge(engine::Vector3 way, float seconds);
    void OnClipEvent(const std::string& event);
    void TryCogerPelota();
    void HoldBall();
    void ReportCatch();
    void SalidaPortero(engine::Vector3 point, float speed);
    void StopPortero();
    void Walk();
    engine::SceneObject* PutOnBone(const char* name, const char* boneName);
    engine::Vector3 Ball() const;

    engine::Ref<BallShooter> m_ball;
    engine::Ref<FigureMotion> m_motion;
    engine::Ref<engine::Collider> m_mouth;  // what foresight hits
    engine::Ref<engine::SceneObject> m_parryLeft, m_parryRight, m_postLeft, m_postRight;
    engine::Ref<engine::SceneObject> m_leftHand, m_rightHand;
    PlayTimers m_timers;

    engine::Vector3 m_resetPosition, m_saveTarget, m_runTarget, m_goalCentre;
    engine::Quaternion m_resetRotation;
    engine::Vector3 m_direction;  // in his own directions
    engine::Vector3 m_lunge;      // units a second, beside what his clips do
    Leap m_leap;                  // for balls above the reach of his clips
    const Dive* m_dive = nullptr;
    float m_speed = 0;     // 0 to 1
    float m_sideways = 0;  // to the save, positive to his right
    float m_height = 0;    // of the save, 0 to 1
    float m_reach = 0;     // for it, beyond his clip, 0 to 1
    AccionPortero m_action = AccionPortero::Idle;
    bool m_catches = false, m_parries = false, m_reaches = false, m_conceded = false, m_awaitsBall = false;
    bool m_looseBall = false, m_runTargetReached = false;
};

}  // namespace kickvane
