#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// One flying picture: it drifts out with its first velocity, then homes in on the end faster and faster, and is gone
// there.
class TravelingParticle : public engine::Component {
public:
    engine::Vector3 velocity, end;  // world units
    float speed = 3.5F;
    float minScale = 0.5F;              // it shrinks down to this
    float scaleReductionSpeed = 3;      // share of its size a second
    float delayScaleReduction = 0.35F;  // seconds

    static engine::Vector3 RandomInCircle();  // of radius 1, on the page
    void OnFrame() override;

private:
    float m_seconds = 0;
};

}  // namespace kickvane
