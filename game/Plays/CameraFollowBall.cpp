/*
 * Moves the play's camera according to a state that the events set and each late frame reads. A
 * kick starts the chase of the ball, a goal in a match starts the celebration, and a failed play
 * or a reset lets the camera go. The celebration has two parts, split by the seconds since the
 * goal: first the net, then the scorer. Height and depth are shared by these movements, so whoever
 * changes the state also decides whether they return to their defaults.
 */
#include "game/Plays/CameraFollowBall.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/Match/OvGameEventsMNG.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/CameraPinchZoom.h"
#include "game/Plays/CameraPivotRotation.h"
#include "game/Plays/NPCBaseController.h"
#include "game/Plays/PlayLayers.h"
#include "game/Plays/Surroundings.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CameraFollowBall);

namespace {
constexpr float AheadOfBall = 35, AheadOfScorer = 5;  // where the camera looks
constexpr float NetSeconds = 0.65F;                   // it stays on the ball in the net before it looks for the scorer
constexpr float Shake = 0.9F, ShakesPerSecond = 9;    // degrees, when the stadium jumps up

// A point on the way, at most as far as the end. With 84 between the two and a distance of 35 it
// lies 35 along; with only 20 between them it is the end itself. Equal points would mean a
// division by zero, so they give the end too.
Vector3 Towards(Vector3 from, Vector3 to, float distance) {
    const float whole = Distance(from, to);
    return whole > 0 ? from + (to - from) * std::min(distance / whole, 1.0F) : to;
}
}  // namespace

void CameraFollowBall::DescribeFields(FieldList& fields) {
    fields("height", CameraHeight);
    fields("depth", CameraDepth);
}

void CameraFollowBall::OnCreated() {
    // Kept before anything changes the two fields, so that the defaults are the values they have
    // at creation.
    m_defaultHeight = CameraHeight;
    m_defaultDepth = CameraDepth;
    if (const SceneObject* references = Scenes::FindTagged(PlayTag::References)) {
        m_goal = references->ChildOptional("PorteriaReference");
        m_behindGoal = references->ChildOptional("CameraReference");
    }
}

void CameraFollowBall::OnStart() {
    m_ball = ComponentOf<BallShooter>(Scenes::FindTagged(PlayTag::Ball));
    if (m_ball) m_ball->lUpdateIADelegate.AddOnce(this, &CameraFollowBall::HandleBallLaunched);
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    arbiter.OnGoalEventInsertedCallback.AddOnce(this, &CameraFollowBall::HandleGoalEvent);
    arbiter.OnFailEventInsertedCallback.AddOnce(this, &CameraFollowBall::HandleJugadaFinalizada);
}

void CameraFollowBall::OnDisabled() {
    if (m_ball) m_ball->lUpdateIADelegate.RemoveAllOf(this);
    OvGameEventsMNG::Instance().OnGoalEventInsertedCallback.RemoveAllOf(this);
    OvGameEventsMNG::Instance().OnFailEventInsertedCallback.RemoveAllOf(this);
}

void CameraFollowBall::UseDefaults() {
    CameraHeight = m_defaultHeight;
    CameraDepth = m_defaultDepth;
}

void CameraFollowBall::HandleBallLaunched() {
    // The pinch zoom would move the same camera. It stays off until ResetCamera turns it on again.
    if (auto* zoom = Get<CameraPinchZoom>()) zoom->SetEnabled(false);
    const NPCBaseController* kicker = m_ball ? m_ball->Kicker() : nullptr;
    // When a defender kicks the ball, the camera stays where it is instead of chasing.
    if (kicker && kicker->Info().team == NpcTeam::Defensor) {
        m_state = CameraState::None;
        return;
    }
    m_state = CameraState::Jugada;
    UseDefaults();
}

void CameraFollowBall::HandleGoalEvent() {
    if (!Surroundings::IsMatch() || !m_ball || !m_ball->Kicker()) return;
    // Asked once and kept, so the scorer's target stays the same for the whole celebration.
    m_celebration = m_ball->Kicker()->GetClosestCelebrationTarget();
    m_state = CameraState::Celebracion;
    // FollowScorer shows the net as long as this is below NetSeconds, so each goal has to start
    // from zero.
    m_goalSeconds = 0;
    UseDefaults();
}

// Chases like after a kick, but lower and closer. The next launch that is not a defender's brings
// the default height and depth back.
void CameraFollowBall::ZoomToPlayer() {
    m_state = CameraState::Jugada;
    CameraHeight = 25;
    CameraDepth = 60;
}

void CameraFollowBall::ResetCamera() {
    const SceneObject* pivot = Object().Parent();
    // The start place is a child of the object two levels up. If a level or that child is missing,
    // the camera keeps its place and the rest is still reset.
    const SceneObject* launcher = pivot ? pivot->Parent() : nullptr;
    if (const SceneObject* start = launcher ? launcher->ChildOptional("CameraZoomDefault") : nullptr) {
        Object().SetPosition(start->Position());
        Object().SetRotation(start->Rotation());
    }
    if (auto* turning = Get<CameraPivotRotation>()) turning->SetEnabled(true);
    if (auto* zoom = Get<CameraPinchZoom>()) {
        zoom->SetEnabled(true);
        zoom->SetDefaultZoom();
    }
    m_state = CameraState::None;
    UseDefaults();
}

void CameraFollowBall::OnLateFrame() {
    if (m_state == CameraState::Jugada && m_ball && m_goal && m_behindGoal) FollowBall(Clock::FrameSeconds());
    if (m_state == CameraState::Celebracion && m_ball && m_ball->Kicker()) FollowScorer(Clock::FrameSeconds());
}

void CameraFollowBall::TurnTo(Vector3 point, float share) {
    const Vector3 way = point - Object().Position();
    // With the camera exactly at the point there is no direction to look along, so it keeps its
    // rotation.
    if (way.Normalized() != Zero3)
        Object().SetRotation(Slerp(Object().Rotation(), Quaternion::LookAlong(way), std::min(share, 1.0F)));
}

void CameraFollowBall::FollowBall(float seconds) {
    const Vector3 ball = m_ball->Position();
    // Leads from the point behind the goal through the ball and on by the depth, so the ball stays
    // between the camera and the goal. Only x and z of it are used; the height comes from
    // CameraHeight.
    const Vector3 back = (ball - m_behindGoal->Position()).Normalized() * CameraDepth;
    // The frame's seconds are the share of the remaining way: at 60 frames a second about 1.7
    // percent, so the camera starts fast and eases in.
    Object().SetPosition(Lerp(Object().Position(), {ball.x + back.x, CameraHeight, ball.z + back.z}, seconds));
    TurnTo(Towards(ball, m_goal->Position(), AheadOfBall), seconds * 2.5F);
}

void CameraFollowBall::ShowNet(float seconds) {
    const Vector3 ball = m_ball->Position(), near = ball + Vector3{0, 7, 38};
    Object().SetPosition(Lerp(Object().Position(), near, std::min(seconds * 2.2F, 1.0F)));
    TurnTo(ball, seconds * 5);
    // Fades out evenly: up to 0.9 at the start, 0.45 after 0.325 seconds and nothing at 0.65, so
    // there is no jump when the scorer is framed.
    const float swing = std::sin(m_goalSeconds * ShakesPerSecond * 6.2832F) * Shake * (1 - m_goalSeconds / NetSeconds);
    // Comes after TurnTo, which sets the rotation that the shake is added to.
    Object().SetRotation(Object().Rotation() * Quaternion::Euler({swing * seconds * 20, 0, 0}));
}

void CameraFollowBall::FollowScorer(float seconds) {
    m_goalSeconds += seconds;
    if (m_goalSeconds < NetSeconds) {
        ShowNet(seconds);
        return;
    }
    const Vector3 look = Towards(m_ball->Kicker()->Object().Position(), m_celebration, AheadOfScorer);
    Object().SetPosition(Lerp(Object().Position(), {look.x, CameraHeight, look.z + CameraDepth}, seconds * 0.75F));
    TurnTo(look, seconds * 2.5F);  // quicker than it moves, or he runs out of the picture
}

}  // namespace kickvane
