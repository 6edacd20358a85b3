#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Touch.h"

namespace kickvane {

// A finger on this area turns another object: <UIDragRotateObject target="Stage/Turntable" dragEffect="Momentum"
// scale="300 0 0" RestrictX="true" RestrictZ="true"/>. The way of the finger counts in world units, of which the page
// is two high.
class UIDragRotateObject : public engine::Component, public engine::TouchTarget {
public:
    enum class DragEffect { None, Momentum };  // Momentum: it goes on turning, slower and slower

    void SetTarget(engine::SceneObject* target) { m_target = target; }
    void CancelRotation() { m_momentum = {}; }

    void OnPress(bool down) override;
    bool OnDragStart() override { return m_isPressed; }
    void OnDrag(engine::Vector2 delta) override;

    void DescribeFields(engine::FieldList& fields) override;
    void OnLateFrame() override;
    void OnDisabled() override { m_isPressed = false; }

private:
    void Turn(engine::Vector3 offset);
    engine::Vector3 Damp(float seconds);

    engine::Ref<engine::SceneObject> m_target;
    DragEffect m_dragEffect = DragEffect::None;
    float m_momentumAmount = 35;
    engine::Vector3 m_scale{1, 1, 0};
    bool m_inverseRotation = false, m_restrictX = false, m_restrictY = false, m_restrictZ = false;
    engine::Vector3 m_momentum;
    bool m_isPressed = false;
    int m_finger = 0;
};

}  // namespace kickvane
