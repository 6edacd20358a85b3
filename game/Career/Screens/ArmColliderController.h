#pragma once

#include "engine/ui/Touch.h"

namespace kickvane {

class HandShakeMinigame;

// On the player's arm in the handshake game: it follows the finger.
class ArmColliderController : public engine::Component, public engine::TouchTarget {
public:
    void OnCreated() override;
    bool OnDragStart() override;
    void OnDrag(engine::Vector2 delta) override;
    void OnDragEnd() override;

private:
    engine::Ref<HandShakeMinigame> m_hsMinigame;
};

}  // namespace kickvane
