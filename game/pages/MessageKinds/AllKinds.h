#pragma once

#include <span>

#include "game/pages/Messages/MessageKind.h"

namespace kickvane {

// Of equal priorities the earlier one wins.
std::span<const MessageKind> AllMessageKinds();

}  // namespace kickvane
