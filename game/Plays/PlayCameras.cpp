/*
 * Three small camera helpers that work apart from each other. One widens the view once at the
 * start on narrow screens, one glides towards a target in each frame, and one watches the ball
 * after the other updates, returning to a fixed place while the ball rests.
 */
#include "game/Plays/PlayCameras.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "game/Plays/BallShooter.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CameraAspectRatioFix);
ENGINE_COMPONENT(CameraReplays);
ENGINE_COMPONENT(SmoothLookCamera);

void CameraAspectRatioFix::DescribeFields(FieldList& fields) { fields("aspect", m_targetAspect); }
void CameraAspectRatioFix::OnStart() {
    auto* camera = Get<Camera>();
    // Only a screen narrower than the target is corrected. A view of 60 degrees made for 1.6
    // becomes 80 on a screen of 1.2.
    if (camera && m_targetAspect > Screen::Aspect())
        camera->SetFieldOfView(camera->FieldOfView() * m_targetAspect / Screen::Aspect());
}

void CameraReplays::DescribeFields(FieldList& fields) { fields("target", m_target); }
void CameraReplays::OnFrame() {
    if (m_target) Object().SetPosition(Lerp(Object().Position(), m_target->Position(), Clock::FrameSeconds() * 0.8F));
}

void SmoothLookCamera::DescribeFields(FieldList& fields) {
    fields("target", m_ball);
    fields("damping", m_damping);
    fields("smooth", m_smooth);
}

void SmoothLookCamera::ResetCamPos() {
    Object().SetLocalPosition({0, 40.1F, 52.7F});
    Object().SetLocalEuler({25, 180, 0});
}

void SmoothLookCamera::OnLateFrame() {
    if (!m_ball) return;
    if (!m_ball->isBallMoving()) {
        ResetCamPos();
        return;
    }
    const Vector3 ball = m_ball->Position();
    // Without smoothing the camera keeps its place and only turns.
    if (!m_smooth) {
        Object().LookAt(ball);
        return;
    }
    const float share = Clock::FrameSeconds() * m_damping;
    const Quaternion wanted = Quaternion::LookAlong(ball - Object().Position());
    // Turns four times as fast as it moves, so the ball stays in view while the camera drifts to a
    // point above it.
    Object().SetRotation(Slerp(Object().Rotation(), wanted, std::min(share * 4, 1.0F)));
    Object().SetPosition(Lerp(Object().Position(), {ball.x, 15, ball.z}, share));
}

}  // namespace kickvane
