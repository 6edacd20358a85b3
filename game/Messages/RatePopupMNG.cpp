/*
 * Holds the ENGINE_COMPONENT entry of RatePopupMNG, whose methods are inline in its header.
 */
#include "game/Messages/RatePopupMNG.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(RatePopupMNG);
}
}  // namespace kickvane
