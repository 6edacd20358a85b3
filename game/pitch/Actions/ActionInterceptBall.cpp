#include "engine/physics/RigidBody.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Runs to the meeting point, the faster the more he wants the ball than the other side.
class ActionInterceptBall final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        if (npc.CurrentSpeed == 0) npc.CurrentSpeed = npc.DefaultSpeed;
    }
    void checkWorld(NPCBaseController& npc) override {
        if (!npc.CheckLimitesCampo()) {
            npc.setTransition(IATransition::Go2Sleep);
            return;
        }
        const float speed = npc.Ball().Body().Velocity().Length();
        if (npc.Ball().FollowsPath() || speed == 0 || speed >= NPCBaseController::MIN_FORCE_PURSUE_BALL) return;
        npc.setTransition(IATransition::ImCloseTheBall);
        npc.Mover().UltraRunMode(false);
    }
    void updateIA(NPCBaseController& npc) override {
        const bool sprints = npc.getBallType() != BallType::Alta && npc.Mover().isUltraRun();
        const float stopDistance = sprints ? npc.StopDistance : 4;
        if (Distance(npc.Object().Position(), npc.Mover().destIAPosition) <= stopDistance && npc.CurrentSpeed > 0) {
            npc.CurrentSpeed = 0;
            npc.setTransition(IATransition::ImCloseTheBall);  // which gives him his speed back
        }
        npc.Mover().moveWithSpeed(npc.CurrentSpeed + npc.velocityForced);
    }
};
IA_ACTION(ActionInterceptBall);

}  // namespace
}  // namespace kickvane
