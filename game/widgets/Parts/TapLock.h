#pragma once

#include <limits>

#include "engine/core/Clock.h"

namespace kickvane {

// Keeps a button deaf for a moment after a tap, so that a quick second one doesn't do the same once more:
//     if (!m_buttonLock.Take()) return;
// What comes up below his finger needs none: taps that come too early for it count for nothing.
class TapLock {
public:
    // Seconds of game time.
    static constexpr double Moment = 0.5, UntilUnlocked = std::numeric_limits<double>::infinity();

    bool IsLocked() const { return engine::Clock::Time() < m_until; }
    void Lock(double seconds = Moment) { m_until = engine::Clock::Time() + seconds; }
    void Unlock() { m_until = 0; }
    // False while it is locked.
    bool Take(double seconds = Moment) {
        if (IsLocked()) return false;
        Lock(seconds);
        return true;
    }

private:
    double m_until = 0;
};

}  // namespace kickvane
