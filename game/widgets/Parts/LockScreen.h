#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Swallows all taps of the menu for a while, with its object's first child: a panel over everything that is active only
// while it is locked.
class LockScreen : public engine::Component {
public:
    static constexpr float DEFAULT_LOCKTIME = 1;

    static bool Locked();
    // In game time. Of several locks the first to end opens the screen.
    static void Lock(float lockTime = DEFAULT_LOCKTIME);
    static void UnlockImmediate();

    void OnCreated() override;

private:
    void Unlock();
    bool m_locked = false;
};

}  // namespace kickvane
