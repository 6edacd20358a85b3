#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Two fingers move the play's camera between a near and a far place.
class CameraPinchZoom : public engine::Component {
public:
    enum class Zoom { None, ZoomIn, ZoomOut };

    void SetDefaultZoom();
    // Moves the camera to the object's place. Nothing calls it yet.
    engine::Task<> FadeTo(engine::SceneObject* target, float seconds);

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    void FindAnchors();
    void Pinch(float change);
    void MoveTowards(const engine::SceneObject& target, float share);

    engine::Ref<engine::SceneObject> m_near, m_far;
    float m_amount = 0, m_defaultAmount = 0.5F;
    Zoom m_zoom = Zoom::None;
};

}  // namespace kickvane
