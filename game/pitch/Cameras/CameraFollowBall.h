#pragma once

#include <span>

#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace kickvane {

class BallShooter;
class NPCBaseController;

// Takes the play's camera over once the ball is kicked: chases the ball, and frames the scorer after a goal, or whoever
// missed. It moves and turns softly; its lens, and at need a quicker turn, keep what matters in the narrow picture.
class CameraFollowBall : public engine::Component {
public:
    float CameraHeight = 40, CameraDepth = 90;

    void HandleBallLaunched();
    void HandleGoalEvent();
    void HandleJugadaFinalizada() { m_shot = Shot::None; }
    void HandleResult(int kind);
    void ZoomToPlayer(NPCBaseController& mate);
    void ResetCamera();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    enum class Shot { None, Ball, Net, BehindNet, Keeper, Scorer };

    void FollowBall(float seconds);
    engine::Vector3 PastOthers(engine::Vector3 place) const;
    bool HasSeenNet() const;
    void FrameJoy();
    void ClearViewOfScorer() const;
    void FrameScorer(float share);  // of the way from where it is: 1 is a cut
    void TurnTo(engine::Vector3 point, float share);
    // Widens the lens, or narrows it down to the least one, so that all points are seen.
    void Fit(std::span<const engine::Vector3> points, float leastLens, float seconds);
    // Turns just enough that the point lies within this share of the picture's half width and height.
    void KeepInPicture(engine::Vector3 point, float share);
    void UseDefaults();

    engine::Ref<engine::Camera> m_camera;
    engine::Ref<BallShooter> m_ball;
    engine::Ref<engine::SceneObject> m_goal, m_behindGoal;
    engine::Ref<NPCBaseController> m_mate, m_shooter, m_scorer;  // who is about to shoot, who did, and who has scored
    engine::Vector3 m_celebration;
    float m_celebrationHeight = 40;  // low, so that he stands before the crowd and not before the grass
    float m_arrival = 0;             // 0 to 1, while the ball comes near somebody
    float m_goalSeconds = 0;         // since the ball went in, or the keeper is seen
    bool m_showsKeeper = false;      // before the scorer
    bool m_followsPass = false;
    float m_defaultHeight = 40, m_defaultDepth = 90;
    Shot m_shot = Shot::None;
};

}  // namespace kickvane
