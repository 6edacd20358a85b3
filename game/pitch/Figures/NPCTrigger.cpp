#include "engine/scene/Component.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

// Tells the footballer above what comes close to him.
class NPCTrigger : public engine::Component {
public:
    void OnTriggerEnter(engine::Collider& other) override {
        if (auto* footballer = Object().GetInParents<NPCBaseController>()) footballer->HandleOnTriggerEnter(other);
    }
};
ENGINE_COMPONENT(NPCTrigger);

}  // namespace kickvane
