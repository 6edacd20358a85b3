/*
 * Passes each trigger entry on to the footballer found among its parents, and drops it if there is
 * none.
 */
#include "game/Plays/NPCTrigger.h"

#include "game/Plays/NPCBaseController.h"

namespace kickvane {

ENGINE_COMPONENT(NPCTrigger);

void NPCTrigger::OnTriggerEnter(engine::Collider& other) {
    if (auto* footballer = Object().GetInParents<NPCBaseController>()) footballer->HandleOnTriggerEnter(other);
}

}  // namespace kickvane
