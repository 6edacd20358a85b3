#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Tells the footballer above what comes close to him.
class NPCTrigger : public engine::Component {
public:
    void OnTriggerEnter(engine::Collider& other) override;
};

}  // namespace kickvane
