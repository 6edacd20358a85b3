#include "game/pitch/Cameras/CameraPivotRotation.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Cameras/CameraPinchZoom.h"
#include "game/system/Basics/RMath.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CameraPivotRotation);

void CameraPivotRotation::DescribeFields(FieldList& fields) {
    fields("invert", InvertControl);
    fields("turnSpeed", m_swipeVelocity);
}

void CameraPivotRotation::OnStart() {
    m_dragAmount =
        RMath::Remap(Surroundings::Vision(), 0, 100, TouchSwipeLauncher::MinAngle, TouchSwipeLauncher::MaxAngle);
}

void CameraPivotRotation::EnableZoom(bool enabled) { Require<CameraPinchZoom>().SetEnabled(enabled); }

const TouchSwipeLauncher* CameraPivotRotation::Swipe() const {
    return Object().Parent()->Parent()->Find<TouchSwipeLauncher>("oBall");
}

// A second finger counts only here, where it zooms; everywhere else it is one that slipped.
void CameraPivotRotation::OnDisabled() {
    Input::SetMultiTouch(false);
    m_turns = false;
}

void CameraPivotRotation::OnLateFrame() {
    Input::SetMultiTouch(enableRotationAndZoom && !Swipe()->bTouchBussy());
    const bool pinching = Input::Fingers().size() >= 2;
    EnableZoom(enableRotationAndZoom && pinching);
    if (enableRotationAndZoom && !pinching)
        Turn();
    else
        SetEnabled(false);
}

void CameraPivotRotation::Turn() {
    SceneObject* pivot = Object().Parent();
    if (Swipe()->bTouchBussy() || Screen::Width() == 0) return;
    const float x = std::clamp(Input::Position().x / static_cast<float>(Screen::Width()) * 2 - 1, -1.0F, 1.0F);
    if (Input::PressBegan()) {
        m_turns = true;
        m_startX = x;
        m_startAngle = pivot->LocalRotation().EulerAngles().y;
    }
    m_turns = m_turns && Input::IsPressed();
    // A shot that began beside the ball, or a tactic's card, would turn the goal out of the picture.
    if (!m_turns || Swipe()->GoesUp()) return;
    const float moved = InvertControl ? m_startX - x : x - m_startX;
    const float angle =
        ClampAngle(RMath::Remap(moved, -1, 1, -m_dragAmount, m_dragAmount) + m_startAngle, -m_dragAmount, m_dragAmount);
    pivot->SetLocalRotation(
        Slerp(pivot->LocalRotation(), Quaternion::Yaw(angle), std::min(Clock::FrameSeconds() * m_swipeVelocity, 1.0F)));
}

float CameraPivotRotation::ClampAngle(float angle, float min, float max) {
    const auto outside = [&] { return angle < min || angle > max; };
    if (!outside()) return angle;
    if (min < 0 && max > 0)
        angle -= 360;
    else if (min > 0)
        angle += 360;
    else
        return std::clamp(angle, min, max);
    if (!outside()) return angle;
    const auto away = [angle](float end) { return std::abs(std::remainder(angle - end, 360.0F)); };
    return away(min) < away(max) ? min : max;
}

}  // namespace kickvane
