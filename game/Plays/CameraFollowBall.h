#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class BallShooter;
struct OvGameEvent;

// Takes the play's camera over once the ball is kicked: chases the ball, and frames the scorer after a goal.
class CameraFollowBall : public engine::Component {
public:
    enum class CameraState { Jugada, Celebracion, None };
    float CameraHeight = 40, CameraDepth = 90;

    CameraState State() const { return m_state; }
    void HandleBallLaunched();
    void HandleGoalEvent();
    void HandleJugadaFinalizada() { m_state = CameraState::None; }
    void ZoomToPlayer();
    void ResetCamera();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    void FollowBall(float seconds);
    void FollowScorer(float seconds);
    void ShowNet(float seconds);
    void TurnTo(engine::Vector3 point, float share);
    void UseDefaults();

    engine::Ref<BallShooter> m_ball;
    engine::Ref<engine::SceneObject> m_goal, m_behindGoal;
    engine::Vector3 m_celebration;
    float m_goalSeconds = 0;  // since the ball went in
    float m_defaultHeight = 40, m_defaultDepth = 90;
    CameraState m_state = CameraState::None;
};

}  // namespace kickvane
