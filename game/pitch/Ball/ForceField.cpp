#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Component.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"

namespace kickvane {

using namespace engine;

namespace {
RigidBody* PushedBody(const Collider& other) {
    const OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    if (!arbiter.IsQueued(OvGameEvents::Gol) && !arbiter.IsQueued(OvGameEvents::Fuera)) return nullptr;
    RigidBody* body = other.Body();
    return body && !body->IsKinematic() ? body : nullptr;
}
}  // namespace

// Keeps the ball in the net, or off the boards, once a goal or a shot out is decided.
class ForceField : public Component {
public:
    // Only what came in from the front is pushed on while it stays.
    bool ExecuteOnlyEnterFront = true;
    Vector3 Force;

    void DescribeFields(FieldList& fields) override {
        fields("onlyFromFront", ExecuteOnlyEnterFront);
        fields("force", Force);
    }
    void OnTriggerEnter(Collider& other) override {
        RigidBody* body = PushedBody(other);
        if (!body) return;
        const Vector3 towards = (other.Object().Position() - Object().Position()).Normalized();
        m_enteredFront = !ExecuteOnlyEnterFront || Dot(Object().ForwardAxis(), towards) >= 0 || m_enteredFront;
        body->AddImpulse(Force * 0.33F);
    }
    void OnTriggerStay(Collider& other) override {
        RigidBody* body = PushedBody(other);
        if (body && (m_enteredFront || !ExecuteOnlyEnterFront)) body->AddForce(Force);
    }
    void OnTriggerExit(Collider&) override { m_enteredFront = false; }

private:
    bool m_enteredFront = false;
};
ENGINE_COMPONENT(ForceField);

}  // namespace kickvane
