#include "engine/ui/Touch.h"
#include "game/pages/Contracts/HandShakeMinigame.h"

namespace kickvane {

// On the player's arm in the handshake game: it follows the finger.
class ArmColliderController : public engine::Component, public engine::TouchTarget {
public:
    void OnCreated() override { m_hsMinigame = Object().GetInParents<HandShakeMinigame>(); }
    bool OnDragStart() override {
        m_hsMinigame->CancelReset();
        m_hsMinigame->SetInitialY(engine::Touch::PagePoint().y);
        return true;
    }
    void OnDrag(engine::Vector2) override { m_hsMinigame->MoveArm(engine::Touch::PagePoint().y); }
    void OnDragEnd() override { m_hsMinigame->ResetArmPosition(); }

private:
    engine::Ref<HandShakeMinigame> m_hsMinigame;
};
ENGINE_COMPONENT(ArmColliderController);

}  // namespace kickvane
