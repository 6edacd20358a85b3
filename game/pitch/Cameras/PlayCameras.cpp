#include "game/pitch/Cameras/PlayCameras.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/tasks/Waits.h"
#include "game/pitch/Ball/BallShooter.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CameraAspectRatioFix);
ENGINE_COMPONENT(CameraReplays);
ENGINE_COMPONENT(SmoothLookCamera);

void CameraAspectRatioFix::DescribeFields(FieldList& fields) { fields("aspect", m_targetAspect); }
void CameraAspectRatioFix::Widen() {
    auto* camera = Get<Camera>();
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
    bStart = false;
    StopRoutines();
    Object().SetLocalPosition({0, 40.1F, 52.7F});
    Object().SetLocalEuler({25, 180, 0});
}

void SmoothLookCamera::OnLateFrame() {
    const bool moves = m_ball->isBallMoving();
    if (bStart || moves) {
        if (m_smooth)
            Routine(SmoothLookTravel());
        else
            Object().LookAt(m_ball->Position());
    }
    if (std::exchange(bResetCam, false) || !moves) ResetCamPos();
}

void SmoothLookCamera::TurnTo(Vector3 point, float share) {
    const Quaternion wanted = Quaternion::LookAlong(point - Object().Position());
    Object().SetRotation(Slerp(Object().Rotation(), wanted, std::min(share, 1.0F)));
}

Task<> SmoothLookCamera::SmoothLookTravel() {
    co_await Seconds(0.1);
    const float share = Clock::FrameSeconds() * m_damping;
    const Vector3 ball = m_ball->Position();
    TurnTo(ball, share * 4);
    Object().SetPosition(Lerp(Object().Position(), {ball.x, 15, ball.z}, share));
}

Task<> SmoothLookCamera::SmoothLook() {
    co_await Seconds(0.1);
    const float share = Clock::FrameSeconds() * m_damping;
    TurnTo(m_ball->Position() - Up * 10, share);
    Object().SetLocalPosition(Lerp(Object().LocalPosition(), {0, 15, 13.48794F}, share));
}

}  // namespace kickvane
