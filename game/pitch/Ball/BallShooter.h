#pragma once

#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Component.h"
#include "game/pitch/Ball/ShotCurve.h"
#include "game/pitch/Basics/PlayClock.h"

namespace engine {
class RigidBody;
class SphereCollider;
class Trail;
}  // namespace engine

namespace kickvane {

class CameraFollowBall;
class GoalTrigger;
class NPCBaseController;
class PorteroIANuevo;
class TouchSwipeLauncher;
enum class OvGameEvents;
enum class SkillTypes;

// The ball of a play. A kick sends it along a path until it touches something or the path ends; from there on it is a
// body like any other. It reports what happens to it.
class BallShooter : public engine::Component {
public:
    enum class BallStates { Init, Starting, Moving, Goal, Stopped, Sleeping, Dead };

    // --- kicks
    void LaunchBall(engine::Vector3 start, engine::Vector3 target, NPCBaseController* kicker, bool targetOnGround,
                    ShotCurve::Effect bow = {});
    // Raised when a kick starts the ball, and when a header misses it.
    engine::Event<> lUpdateIADelegate;
    void InicioJugadaEvent() { lUpdateIADelegate(); }
    engine::Event<> Celebrated;        // a goal of a match: confetti
    engine::Event<> CelebrationEnded;  // by the user's tap
    // The swipe was taken: the user's footballer runs up.
    void OnTouchSwipeFinished();

    // --- the kick's path
    const ShotCurve& Curve() const { return m_curve; }
    engine::Vector3 CurveStart() const { return m_start; }
    engine::Vector3 CurveEnd() const { return m_curve.end; }
    float GetVelocity() const { return m_curve.speed; }
    // From now until it comes to the place of its path that is nearest to a point.
    float SecondsTo(engine::Vector3 point) const;
    engine::Vector3 GetClosestPointFromCurve(engine::Vector3 point) const;
    float GetIntersectionLenght(engine::Vector3 point) const;
    // Points at every tenth of a unit.
    const std::vector<engine::Vector3>& CurvePositions() const { return m_curvePositions; }
    void SetAyudaGesto(float ballForce) {
        sAyudaVelocidadGesto = ballForce >= 55 ? "¡Buen tiro!" : "Pegale con mas fuerza";
    }
    std::string sAyudaVelocidadGesto;  // nothing shows it
    int MetrosDisparo() const { return m_metres; }
    NPCBaseController* Kicker() const { return m_kicker; }
    // For want of which the user's last kick clearly left the way that he had drawn.
    std::optional<SkillTypes> LackedSkill() const { return m_lackedSkill; }

    // --- resets
    void ResetAllBall();
    // For those who build plays; nothing calls them.
    void EditorReset();
    void EditorResetVolea();
    // A footballer or the keeper takes the ball.
    void NPCGetBall();
    void EndTrail();  // it would hang before a face
    void ActivateRB();

    // --- state
    bool isBallMoving() const;
    bool FollowsPath() const;  // moved by code and not by physics
    BallStates State() const { return m_state; }
    // Whoever still touches the ball of a goal or a lost chance changes nothing.
    void SetState(BallStates state) {
        if (!Gol() && !IsOver()) m_state = state;
    }
    // The chance is lost.
    bool IsOver() const { return m_state == BallStates::Dead || m_state == BallStates::Sleeping; }
    bool BallLaunched() const { return m_launched; }
    bool EnJuego() const { return m_inPlay; }
    void SetEnJuego(bool inPlay) { m_inPlay = inPlay; }
    bool Gol() const { return m_state == BallStates::Goal; }
    bool BallStoped() const { return m_stopped; }
    bool RemateCabeza() const { return m_headed; }
    void SetRemateCabeza(bool headed) { m_headed = headed; }
    bool BlockBallPosition() const { return m_held; }  // the keeper holds it
    bool IsPlayable() const { return m_inPlay && !m_held && !IsOver(); }
    void SetBlockBallPosition(bool held);
    engine::RigidBody& Body() const { return *m_body; }
    engine::Vector3 Position() const { return Object().Position(); }
    TouchSwipeLauncher* Swipe() const;
    CameraFollowBall& Camera() const { return *m_camera; }

    void OnCreated() override;
    void OnStart() override;
    void OnPhysicsStep() override;
    void OnCollisionEnter(const engine::CollisionInfo& hit) override;
    void OnFrame() override;

private:
    void InitBall();
    void ResetBallParams();
    void GetCurvePositions();
    void RBShoot(engine::Vector3 way);
    void CheckBallState();
    void HandOver();
    void PathShoot();
    void BounceOffPost();
    void Sweep();
    void HandleTriggerEvent(engine::Collider& collider, engine::Vector3 point);
    void HandleOut();
    void HandleCollisionEvent(const engine::CastHit& hit);
    void HitKeeper();
    void HitPost();
    void HandleOnFullyInside();
    void Goal();
    void Report(OvGameEvents kind, float ballMetres, float targetMetres);
    void Push(engine::Vector3 impulse);

    engine::Ref<engine::RigidBody> m_body;
    engine::Ref<engine::SphereCollider> m_collider;
    engine::Ref<engine::Trail> m_trail;
    engine::Ref<CameraFollowBall> m_camera;
    engine::Ref<PorteroIANuevo> m_keeper;
    engine::Ref<GoalTrigger> m_goalTrigger;
    engine::Ref<NPCBaseController> m_kicker;
    PlayTimers m_timers;

    ShotCurve m_curve;
    std::vector<engine::Vector3> m_curvePositions;
    engine::Vector3 m_start, m_previous;
    std::optional<std::vector<engine::CastHit>> m_swept;  // what it met in its last step
    float m_ownDrag = 0;
    int m_metres = 0;
    std::optional<SkillTypes> m_lackedSkill;

    // The way along the path, and the speed measured over its last steps, which the ball keeps when the path ends.
    float m_location = 0;
    engine::Vector3 m_measured;
    int m_measuredSteps = 0;
    enum class Path { None, Followed, Ended, Touched } m_path = Path::None;  // the last two: physics takes over

    BallStates m_state = BallStates::Init;
    double m_stoppedSince = 0;
    bool m_launched = false, m_inPlay = true, m_parried = false, m_stopped = false, m_headed = false;
    bool m_held = false, m_bouncesReady = false;
    bool m_stepped = false;  // by physics, since the last reset: only then its speed says whether it moves
};

}  // namespace kickvane
