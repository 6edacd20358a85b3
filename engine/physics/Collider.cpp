#include "engine/physics/Collider.h"

#include "engine/physics/PhysicsWorld.h"

namespace engine {

ENGINE_COMPONENT(BoxCollider);
ENGINE_COMPONENT(SphereCollider);
ENGINE_COMPONENT(CapsuleCollider);

void Collider::DescribeFields(FieldList& fields) {
    fields("centre", m_centre);
    fields("trigger", m_trigger);
    fields("bounce", m_bounce);
    fields("friction", m_friction);
}

void Collider::OnEnabled() { PhysicsWorld::Get().Add(*this); }
void Collider::OnDisabled() { PhysicsWorld::Get().Remove(*this); }
Collider::~Collider() { PhysicsWorld::Get().Remove(*this); }

void Collider::Rebuild() {
    if (!m_inWorld) return;
    PhysicsWorld::Get().Remove(*this);
    PhysicsWorld::Get().Add(*this);
}

RigidBody* Collider::Body() const { return Object().GetInParents<RigidBody>(); }

void Collider::SetSurface(float bounce, float friction) {
    m_bounce = bounce;
    m_friction = friction;
    Rebuild();
}

void BoxCollider::DescribeFields(FieldList& fields) {
    Collider::DescribeFields(fields);
    fields("size", m_size);
}
void BoxCollider::SetSize(Vector3 size) {
    m_size = size;
    Rebuild();
}
void* BoxCollider::MakeShape(Vector3 scale) const { return new btBoxShape(ToBullet(m_size * scale / 2)); }

void SphereCollider::DescribeFields(FieldList& fields) {
    Collider::DescribeFields(fields);
    fields("radius", m_radius);
}
void* SphereCollider::MakeShape(Vector3 scale) const {
    return new btSphereShape(m_radius * std::max({scale.x, scale.y, scale.z}));
}

void CapsuleCollider::DescribeFields(FieldList& fields) {
    Collider::DescribeFields(fields);
    fields("radius", m_radius);
    fields("height", m_height);
}
void* CapsuleCollider::MakeShape(Vector3 scale) const {
    const float radius = m_radius * std::max(scale.x, scale.z);
    return new btCapsuleShape(radius, std::max(m_height * scale.y - 2 * radius, 0.0F));
}

}  // namespace engine
