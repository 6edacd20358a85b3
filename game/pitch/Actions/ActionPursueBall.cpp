#include "engine/physics/RigidBody.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Runs straight at the ball.
class ActionPursueBall final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        if (npc.CurrentSpeed == 0) npc.CurrentSpeed = npc.DefaultSpeed;
    }
    void checkWorld(NPCBaseController& npc) override {
        if (!npc.CheckLimitesCampo()) {
            npc.setTransition(IATransition::Go2Sleep);
        } else if (npc.Ball().FollowsPath()) {
            npc.Mover().destIAPosition = npc.Ball().CurveEnd();
        } else {
            const Vector3 velocity = npc.Ball().Body().Velocity();
            const bool fast = velocity.LengthSquared() >= 512;
            npc.Mover().destIAPosition = (npc.Ball().Position() + velocity * (fast ? 0.25F : 0)).Flat();
        }
    }
    void updateIA(NPCBaseController& npc) override { npc.Mover().moveWithSpeed(npc.velocityForced + npc.CurrentSpeed); }
};
IA_ACTION(ActionPursueBall);

}  // namespace
}  // namespace kickvane
