#include "game/Messages/MessagesMNG.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(MessagesMNG);
}
}  // namespace kickvane
