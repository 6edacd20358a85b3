#include "engine/core/LimitWait.h"

#include "engine/core/Clock.h"

namespace engine {

bool LimitWait(DateTime& endUtc, TimeSpan wholeWait) {
    const DateTime latest = Clock::UtcNow() + wholeWait;
    if (endUtc <= latest) return false;
    endUtc = latest;
    return true;
}

}  // namespace engine
