#pragma once

#include <string>

#include "engine/core/DateTime.h"

namespace kickvane {

// A reminder that the device shows while the game is not running.
struct TamskNotificationData {
    std::string Text, Title;
    std::string Icon;       // empty: the game's own
    engine::DateTime When;  // in the device's local time
    std::string Id;         // given by the device once it is scheduled; empty before
};

}  // namespace kickvane
