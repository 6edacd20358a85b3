/*
 * Makes HelpMNG known to the engine as a component.
 */
#include "game/Tutorial/HelpMNG.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(HelpMNG);
}
}  // namespace kickvane
