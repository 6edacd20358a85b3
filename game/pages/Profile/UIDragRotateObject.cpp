#include "game/pages/Profile/UIDragRotateObject.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/ui/Page.h"

namespace kickvane {

using engine::Vector3;

namespace {

ENGINE_COMPONENT(UIDragRotateObject);

constexpr int RightMouseButton = -2, MiddleMouseButton = -3;
constexpr float Resting = 0.0001F;

}  // namespace

void UIDragRotateObject::DescribeFields(engine::FieldList& fields) {
    fields.Optional("target", m_target);
    fields("dragEffect", m_dragEffect);
    fields("momentumAmount", m_momentumAmount);
    fields("scale", m_scale);
    fields("InverseRotation", m_inverseRotation);
    fields("RestrictX", m_restrictX);
    fields("RestrictY", m_restrictY);
    fields("RestrictZ", m_restrictZ);
}

void UIDragRotateObject::OnPress(bool down) {
    const int finger = engine::Touch::Finger();
    if (!down) {
        if (finger == m_finger) m_isPressed = false;
        return;
    }
    const float pace = engine::Clock::Scale();
    const bool isNearlyStill = pace != 0 && pace < 0.01F;
    if (m_isPressed || !m_target || isNearlyStill || finger == RightMouseButton || finger == MiddleMouseButton) return;
    m_isPressed = true;
    m_finger = finger;
    CancelRotation();
}

void UIDragRotateObject::OnDrag(engine::Vector2 delta) {
    if (!m_isPressed || !m_target || engine::Touch::Finger() != m_finger) return;
    constexpr float UnitsPerWorld = engine::Page::Height / 2;
    const Vector3 offset{delta.x / UnitsPerWorld * m_scale.x, delta.y / UnitsPerWorld * m_scale.y, 0};
    if (m_dragEffect == DragEffect::Momentum) m_momentum = m_momentum + offset * (0.67F * m_momentumAmount * 0.01F);
    Turn(offset);
}

void UIDragRotateObject::Turn(Vector3 offset) {
    const float both = offset.x + offset.y;
    Vector3 angles = m_target->Rotation().EulerAngles();
    if (!m_restrictX) angles.x += both;
    if (!m_restrictY) angles.y += m_inverseRotation ? both : -both;
    if (!m_restrictZ) angles.z += offset.z;
    m_target->SetRotation(engine::Quaternion::Euler(angles));
}

// How far the momentum carries it in this time, losing nine thousandths each millisecond.
Vector3 UIDragRotateObject::Damp(float seconds) {
    constexpr float Kept = 1 - 9 * 0.001F, Pace = 0.06F;
    const float milliseconds = std::nearbyint(std::min(seconds, 1.0F) * 1000);
    const float factor = std::pow(Kept, milliseconds);
    const Vector3 way = m_momentum * ((factor - 1) / std::log(Kept) * Pace);
    m_momentum = m_momentum * factor;
    return way;
}

void UIDragRotateObject::OnLateFrame() {
    if (!m_target || m_momentum.Length() < Resting) return;
    const float seconds = engine::Clock::RealFrameSeconds();
    const Vector3 way = Damp(seconds);
    if (m_isPressed) return;
    Turn(way);
    Damp(seconds);
    if (m_momentum.Length() < Resting) CancelRotation();
}

}  // namespace kickvane
