#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Swallows all taps of the menu until what he has opened stands, with its object's first child: a panel over everything
// that is active only meanwhile.
class LockScreen : public engine::Component {
public:
    static constexpr float DEFAULT_LOCKTIME = 1;

    static bool Locked();
    // In game time. Of several locks the first to end opens the screen: what comes up can shorten that of its opener.
    static void Lock(float lockTime = DEFAULT_LOCKTIME);
    static void UnlockImmediate();

    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> m_panel;
};

}  // namespace kickvane
