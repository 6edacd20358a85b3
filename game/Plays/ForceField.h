#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Keeps the ball in the net, or off the boards, once a goal or a shot out is decided.
class ForceField : public engine::Component {
public:
    // Only what came in from the front is pushed on while it stays.
    bool ExecuteOnlyEnterFront = true;
    engine::Vector3 Force;

    void DescribeFields(engine::FieldList& fields) override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    bool m_enteredFront = false;
};

}  // namespace kickvane
