/*
 * Registers the component with the engine; its behaviour is inline in the class.
 */
#include "game/Training/BootsTestingMNG.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(BootsTestingMNG);
}
}  // namespace kickvane
