#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Sends due uploads of the cloud save, every frame and when the game is paused or ends. What doesn't arrive before it
// ends, or falls due later, goes with the next start.
class CloudSaveBootstrap : public engine::Component {
public:
    // Makes the one object with it, which survives all scenes. Called after the login.
    static void EnsureCreated();
    void TryPushThrottled();

    void OnFrame() override;
    void OnPaused(bool paused) override;
    void OnQuit() override { TryPushThrottled(); }

private:
    double m_nextAllowedPushTime = 0;
};

}  // namespace kickvane
