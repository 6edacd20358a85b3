#include "game/pitch/Actions/Placement.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// The user's footballer kicks where the swipe went.
class ActionPlayerShoot final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        const TouchSwipeLauncher* swipe = npc.Ball().Swipe();
        const Vector3 target = swipe->ShootTarget(), ball = npc.Ball().Position(), self = npc.Object().Position();
        npc.EnableColliders(false);
        // Behind the ball and to the left of the kick.
        constexpr float SpotDistance = 1.5F;
        const Vector3 spot = ball + Quaternion::Yaw(-135) * (target - ball).Normalized() * SpotDistance;
        m_placement.Begin(npc.Object(), spot, Quaternion::LookAlong((target - self).Flat()), 0.35F);

        constexpr float LongestPass = 45;
        const AnimState kick =
            Distance(target, ball) > LongestPass ? AnimState::DisparoJugadorPrincipal : AnimState::PaseJugadorPrincipal;
        npc.Mover().doAnim(
            kick, false, [&npc] { OnAnimFinished(npc); },
            [&npc, target] {
                IAComunicator::Instance().HideAllCharacterIdentityEntities();
                npc.Ball().LaunchBall(npc.Ball().Position(), target, &npc, true);
            });
    }
    void updateIA(NPCBaseController& npc) override { m_placement.Update(npc.Object()); }

private:
    static void OnAnimFinished(NPCBaseController& npc) {
        if (RunningPlay::Required().TipoMinijuego() == "Partido") npc.EnableColliders(true);
        if (npc.CurrentStateID() == ActionType::ActionPlayerShoot) npc.setTransition(IATransition::Go2Sleep);
    }
    Placement m_placement;
};
IA_ACTION(ActionPlayerShoot);

}  // namespace
}  // namespace kickvane
