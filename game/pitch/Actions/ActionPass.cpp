#include "game/pitch/Actions/Placement.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Cameras/CameraFollowBall.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Kicks the ball to the nearest teammate.
class ActionPass final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        const Vector3 self = npc.Object().Position();
        const NPCBaseController* receiver = IAComunicator::Instance().FindClosestTeammate(npc);
        m_target = receiver ? receiver->Object().Position() : npc.PorteriaPosition();
        m_placement.Begin(npc.Object(), npc.Ball().Position() + Vector3{1.5F, 0, 1.5F},
                          Quaternion::LookAlong((m_target - self).Flat()), 0.25F);
        npc.Mover().doAnim(AnimState::ShootIdle, false, {}, [&npc, this] {
            IAComunicator::Instance().DisableCollidersWhileShooting(0.5F);
            npc.Ball().LaunchBall(npc.Ball().Position(), m_target, &npc, true);
            npc.Ball().Camera().HandleJugadaFinalizada();  // it doesn't follow passes
        });
    }
    void updateIA(NPCBaseController& npc) override { m_placement.Update(npc.Object()); }

private:
    Placement m_placement;
    Vector3 m_target;
};
IA_ACTION(ActionPass);

}  // namespace
}  // namespace kickvane
