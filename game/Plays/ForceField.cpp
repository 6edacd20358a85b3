/*
 * Pushes bodies that touch its trigger, but only while a goal or a shot out is queued with the
 * arbiter. Entering gives one impulse and notes the side, staying adds a steady force, and leaving
 * clears the note.
 */
#include "game/Plays/ForceField.h"

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "game/Match/OvGameEventsMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(ForceField);

namespace {
RigidBody* PushedBody(const Collider& other) {
    const OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    if (!arbiter.IsQueued(OvGameEvents::Gol) && !arbiter.IsQueued(OvGameEvents::Fuera)) return nullptr;
    RigidBody* body = other.Body();
    // A kinematic body does not react to forces, so it is passed over.
    return body && !body->IsKinematic() ? body : nullptr;
}
}  // namespace

void ForceField::DescribeFields(FieldList& fields) {
    fields("onlyFromFront", ExecuteOnlyEnterFront);
    fields("force", Force);
}

void ForceField::OnTriggerEnter(Collider& other) {
    RigidBody* body = PushedBody(other);
    if (!body) return;
    const Vector3 towards = (other.Object().Position() - Object().Position()).Normalized();
    // The front is the half that the forward axis points to; exactly sideways, a product of 0,
    // still counts. Once set, the flag holds until something leaves.
    m_enteredFront = !ExecuteOnlyEnterFront || Dot(Object().ForwardAxis(), towards) >= 0 || m_enteredFront;
    body->AddImpulse(Force * 0.33F);
}
void ForceField::OnTriggerStay(Collider& other) {
    RigidBody* body = PushedBody(other);
    if (body && (m_enteredFront || !ExecuteOnlyEnterFront)) body->AddForce(Force);
}
void ForceField::OnTriggerExit(Collider&) { m_enteredFront = false; }

}  // namespace kickvane
