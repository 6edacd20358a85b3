#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Component.h"

namespace kickvane {

// How the race is seen: the runners at their stalls, coming towards the viewer, and from beside the finishing line.
class RaceLens : public engine::Component {
public:
    enum class Shot { Stalls, Run, Finish };
    void Show(Shot shot);
    std::shared_ptr<engine::Texture> TakePhoto(int width, int height) const;

    void OnStart() override { Show(Shot::Stalls); }
    void OnLateFrame() override;

private:
    void Aim(float part);
    Shot m_shot = Shot::Stalls;
    engine::Vector3 m_place, m_target;  // in the space of the object around it
    float m_fieldOfView = 0;
};

}  // namespace kickvane
