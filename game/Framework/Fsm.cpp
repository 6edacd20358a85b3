/*
 * Gives out the app root's ReferenceComponent, or a singleton that is added on demand.
 */
#include "game/Framework/Fsm.h"

#include "game/Framework/GameRoot.h"

namespace kickvane {

ReferenceComponent& GameFsmHome::Pool() {
    return GameRoot::Reference ? *GameRoot::Reference
                               : *ComponentFactory::GetOrAddSingletonComponent<ReferenceComponent>();
}

}  // namespace kickvane
