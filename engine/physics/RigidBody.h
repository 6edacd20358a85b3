#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Lets the colliders on and below its object move: by forces, or kinematically, by code that moves the object.
class RigidBody final : public Component {
public:
    bool IsKinematic() const { return m_kinematic; }
    void SetKinematic(bool kinematic);
    // The share of speed lost in a second.
    float Drag() const { return m_drag; }
    void SetDrag(float share) { m_drag = share; }

    Vector3 Velocity() const { return m_velocity; }
    void SetVelocity(Vector3 velocity) { m_velocity = velocity; }
    void AddImpulse(Vector3 impulse) { m_velocity += impulse / m_mass; }
    void AddForce(Vector3 force) { m_force += force; }  // for the next step
    void Halt() { m_velocity = m_angularVelocity = m_force = {}; }

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    ~RigidBody() override;

private:
    friend class PhysicsWorld;
    void Rebuild();

    Vector3 m_velocity, m_angularVelocity, m_force;
    float m_mass = 1, m_drag = 0, m_angularDrag = 0.05F;
    bool m_kinematic = false;
    bool m_continuous = false;  // fast ones go through nothing thin, and thin triggers notice them
};

// Draws an object that moves in physics steps smoothly at any frame rate. Between the steps it stands where it was
// seen to pass; in the steps, and for everything they decide, it stands where it really is.
class StepSmoothing final : public Component {
public:
    // The next place counts as a jump, not as a way.
    void Jump() { m_known = 0; }
    void OnEnabled() override;
    void OnDisabled() override;
    ~StepSmoothing() override;

private:
    friend class PhysicsWorld;
    void TakeBack();
    void AfterStep();
    void Show(float share);

    struct Place {
        Vector3 position;
        Quaternion rotation;
    };
    Place m_before, m_now;
    Vector3 m_shownPosition;
    Quaternion m_shownRotation;
    int m_known = 0;
    bool m_shown = false;
};

}  // namespace engine
