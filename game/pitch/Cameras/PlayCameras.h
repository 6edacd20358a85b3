#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class BallShooter;

// Shows as much of the width on narrow windows as on 9:16. Acts once, and again for whoever has set a new lens.
class CameraAspectRatioFix : public engine::Component {
public:
    void Widen();
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override { Widen(); }

private:
    float m_targetAspect = 0.5625F;
};

// Glides towards its target. No template carries it yet.
class CameraReplays : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnFrame() override;

private:
    engine::Ref<engine::SceneObject> m_target;
};

// Looks after a moving ball and goes back to its place when the ball rests. No template carries it yet.
class SmoothLookCamera : public engine::Component {
public:
    bool bStart = false, bResetCam = false;

    void ResetCamPos();
    // Each waits a moment and then makes one step.
    engine::Task<> SmoothLookTravel();
    engine::Task<> SmoothLook();
    void DescribeFields(engine::FieldList& fields) override;
    void OnLateFrame() override;

private:
    void TurnTo(engine::Vector3 point, float share);

    engine::Ref<BallShooter> m_ball;
    float m_damping = 0.5F;
    bool m_smooth = true;
};

}  // namespace kickvane
