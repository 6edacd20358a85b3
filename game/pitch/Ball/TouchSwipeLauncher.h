#pragma once

#include <vector>

#include "engine/core/Curve.h"
#include "engine/scene/Component.h"

namespace kickvane {

class BallShooter;
class SwipeTrail;

// What the swipe is. Began: the finger came down away from the ball, and never shoots; Moved: it draws; Ended: the
// footballer runs up to kick; Cancelled: refused, until the finger leaves.
enum class BallMouseState { Idle, Began, Stationary, Moved, Ended, Cancelled };

// Turns a swipe that begins on the ball into the target of a kick. On the ball, below the launcher.
class TouchSwipeLauncher : public engine::Component {
public:
    // A swipe that is drawn faster than the eye can follow is refused with a hint.
    bool UseMinTime = false;
    bool ShootEnabled = true;

    void InitSwipe();
    // Takes a ready swipe, as its points on the ground: what the finger does in OnFrame, for scripts and tests.
    bool Shoot(std::vector<engine::Vector3> groundPoints);
    bool CheckShootZone(engine::Vector3 target) const;  // between the dotted lines
    bool CheckSpline() const;
    float SwipeLength() const;
    void KillPopUp();
    void OnPopUpOK();
    void UsingMouseInputs();
    // The finger isn't there to turn the camera.
    bool bTouchBussy() const { return !ShootEnabled || m_state > BallMouseState::Began; }
    bool GoesUp() const;  // the finger, rather than aside
    // Traces the cone and the reach on the grass, for whoever places a play. Nothing calls it.
    void InitDebugMaxDistance();

    engine::Vector3 ShootTarget() const { return m_target; }
    // Empties the list.
    std::vector<engine::Vector3> TakeSwipePoints() { return std::exchange(m_points, {}); }
    float MaxDistance() const { return m_reach; }
    float MinDistance() const;  // pixels
    static constexpr double SecondsToLook =
        0.5;                   // a finger before that means what was there until now, such as a tactic
    float LeftToLook() const;  // of them, from 1 to 0
    bool IsSwipeFinished() const { return m_state == BallMouseState::Ended; }
    BallMouseState State() const { return m_state; }
    static constexpr float MinAngle = 25, MaxAngle = 50;  // half the aim cone for the worst and the best vision
    void ShowAim(bool shown);

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnFrame() override { UsingMouseInputs(); }

private:
    void Begin();
    void Follow();
    void Refuse();
    void Cancel();
    void RefuseTooFast();
    void AimAtTeammate();
    bool Accept();
    bool ClimbsGoal() const;
    void AddPoint(engine::Vector2 pixel);

    std::vector<engine::Vector3> m_points;
    engine::Ref<engine::SceneObject> m_lineLeft, m_lineRight, m_triangle;
    engine::Curve m_scaleCurve;
    engine::Vector3 m_target;
    engine::Vector2 m_firstPosition, m_lastPosition;
    BallMouseState m_state = BallMouseState::Idle;
    double m_startTime = 0, m_heedsFrom = 0;
    float m_reach = 110, m_coneAngle = 40;
    float m_fingerWay = 0;  // in pixels, since it came down
};

}  // namespace kickvane
