#pragma once

#include "engine/scene/Component.h"

namespace engine {

class PhysicsWorld;
class RigidBody;

// A shape that things touch. Below a rigid body it moves with it; without one it stands still unless code moves it.
// A trigger lets everything through and tells both sides who enters, stays and leaves: OnTrigger... is called on the
// components of the collider's object and of its rigid body. Two colliders without rigid bodies never meet.
class Collider : public Component {
public:
    bool IsTrigger() const { return m_trigger; }
    // The rigid body that it belongs to; none when it has none.
    RigidBody* Body() const;
    // Both sides' values are averaged.
    void SetSurface(float bounce, float friction);
    float Bounce() const { return m_bounce; }
    float Friction() const { return m_friction; }
    Vector3 Centre() const { return m_centre; }

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    ~Collider() override;

protected:
    // After a change of its shape.
    void Rebuild();

    Vector3 m_centre;

private:
    friend class PhysicsWorld;
    // A new btCollisionShape of this size.
    virtual void* MakeShape(Vector3 scale) const = 0;

    float m_bounce = 0, m_friction = 0.6F;
    bool m_trigger = false;
    bool m_inWorld = false;
};

class BoxCollider final : public Collider {
public:
    Vector3 Size() const { return m_size; }
    void SetSize(Vector3 size);
    void DescribeFields(FieldList& fields) override;

private:
    void* MakeShape(Vector3 scale) const override;
    Vector3 m_size{1, 1, 1};
};

class SphereCollider final : public Collider {
public:
    float Radius() const { return m_radius; }
    void DescribeFields(FieldList& fields) override;

private:
    void* MakeShape(Vector3 scale) const override;
    float m_radius = 0.5F;
};

class CapsuleCollider final : public Collider {
public:
    void DescribeFields(FieldList& fields) override;

private:
    void* MakeShape(Vector3 scale) const override;
    float m_radius = 0.5F, m_height = 2;  // over both round ends
};

}  // namespace engine
