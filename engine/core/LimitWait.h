#pragma once

#include "engine/core/DateTime.h"

namespace engine {

// The rule for all that waits for a date: nobody waits longer than the whole wait, whatever was done to the clock since
// its end was set. True when the end had to be moved, and should be saved.
bool LimitWait(DateTime& endUtc, TimeSpan wholeWait);

}  // namespace engine
