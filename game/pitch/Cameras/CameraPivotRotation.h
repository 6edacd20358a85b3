#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class TouchSwipeLauncher;

// One finger beside the ball turns the play's camera around its pivot, the farther the better the player's vision.
class CameraPivotRotation : public engine::Component {
public:
    bool InvertControl = true;
    bool enableRotationAndZoom = true;

    void EnableZoom(bool enabled);
    static float ClampAngle(float angle, float min, float max);

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    void Turn();
    const TouchSwipeLauncher* Swipe() const;

    float m_dragAmount = 30, m_swipeVelocity = 5;
    bool m_turns = false;  // not with a finger that was down before the play began, or that zoomed
    float m_startX = 0, m_startAngle = 0;
};

}  // namespace kickvane
