#pragma once

#include "engine/core/Clock.h"

namespace kickvane {

// Lets one tap through in half a second.
class TapLock {
public:
    bool Take() {
        const double now = engine::Clock::RealTime();
        if (now < m_until) return false;
        m_until = now + 0.5;
        return true;
    }

private:
    double m_until = 0;
};

}  // namespace kickvane
