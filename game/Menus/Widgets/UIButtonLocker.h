#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// On a button: after a tap it takes no other for a while.
class UIButtonLocker : public engine::Component {
public:
    void LockButton();
    // Every button with a locker, wherever it is.
    static void ForceLockAllButton();
    void OnStart() override;

private:
    void UnlockButton();
};

}  // namespace kickvane
