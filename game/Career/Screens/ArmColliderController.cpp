/*
 * Passes drags on the arm to the handshake game, which does the moving; it must sit on a parent
 * object.
 */
#include "game/Career/Screens/ArmColliderController.h"

#include "game/Career/Screens/HandShakeMinigame.h"

namespace kickvane {

ENGINE_COMPONENT(ArmColliderController);

void ArmColliderController::OnCreated() { m_hsMinigame = Object().GetInParents<HandShakeMinigame>(); }

bool ArmColliderController::OnDragStart() {
    // Comes first, as a return still under way would work against the finger.
    m_hsMinigame->CancelReset();
    m_hsMinigame->SetInitialY(engine::Touch::PagePoint().y);
    return true;
}

void ArmColliderController::OnDrag(engine::Vector2) { m_hsMinigame->MoveArm(engine::Touch::PagePoint().y); }
void ArmColliderController::OnDragEnd() { m_hsMinigame->ResetArmPosition(); }

}  // namespace kickvane
