#include "engine/physics/RigidBody.h"

#include "engine/physics/PhysicsWorld.h"

namespace engine {

ENGINE_COMPONENT(RigidBody);
ENGINE_COMPONENT(StepSmoothing);

void RigidBody::DescribeFields(FieldList& fields) {
    fields("mass", m_mass);
    fields("drag", m_drag);
    fields("angularDrag", m_angularDrag);
    fields("kinematic", m_kinematic);
    fields("continuous", m_continuous);
}

void RigidBody::OnEnabled() { Rebuild(); }
void RigidBody::OnDisabled() { Rebuild(); }
RigidBody::~RigidBody() = default;
void RigidBody::Rebuild() { PhysicsWorld::Get().Rebuild(*this); }

void RigidBody::SetKinematic(bool kinematic) {
    if (m_kinematic == kinematic) return;
    m_kinematic = kinematic;
    Halt();
    Rebuild();
}

void StepSmoothing::OnEnabled() {
    m_known = 0;
    m_shown = false;
    PhysicsWorld::Get().smoothed.push_back(this);
}
void StepSmoothing::OnDisabled() {
    TakeBack();
    std::erase(PhysicsWorld::Get().smoothed, this);
}
StepSmoothing::~StepSmoothing() { std::erase(PhysicsWorld::Get().smoothed, this); }

void StepSmoothing::TakeBack() {
    if (!m_shown) return;
    m_shown = false;
    // Somebody who moved it between the steps meant it: that place counts.
    if (Object().LocalPosition() == m_shownPosition)
        Object().SetLocalPosition(m_now.position);
    else
        m_known = 0;
    if (Object().LocalRotation() == m_shownRotation) Object().SetLocalRotation(m_now.rotation);
}

void StepSmoothing::AfterStep() {
    const Place now{Object().LocalPosition(), Object().LocalRotation()};
    constexpr float JumpDistance = 2.5F;  // nothing covers so much in one step
    if (m_known > 0 && Distance(now.position, m_now.position) > JumpDistance) m_known = 0;
    m_before = m_known > 0 ? m_now : now;
    m_now = now;
    m_known = 1;
}

void StepSmoothing::Show(float share) {
    if (m_known == 0) return;
    if (m_shown && (Object().LocalPosition() != m_shownPosition)) {
        m_shown = false;
        m_known = 0;
        return;
    }
    if (!m_shown && (Object().LocalPosition() != m_now.position)) {
        m_known = 0;
        return;
    }
    m_shownPosition = Lerp(m_before.position, m_now.position, share);
    m_shownRotation = Slerp(m_before.rotation, m_now.rotation, share);
    Object().SetLocalPosition(m_shownPosition);
    Object().SetLocalRotation(m_shownRotation);
    m_shown = true;
}

}  // namespace engine
