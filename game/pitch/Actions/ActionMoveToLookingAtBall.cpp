#include <limits>

#include "engine/physics/RigidBody.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Runs to the meeting point and waits there, facing the ball.
class ActionMoveToLookingAtBall final : public IAStatus {
public:
    void onSet(NPCBaseController&) override { m_lastDistance = std::numeric_limits<float>::max(); }

    void checkWorld(NPCBaseController& npc) override {
        if (!npc.CheckLimitesCampo())
            npc.setTransition(IATransition::Go2Sleep);
        else if (npc.Ball().FollowsPath())
            AwaitFlyingBall(npc);
        else
            MeetLooseBall(npc);
    }
    void updateIA(NPCBaseController& npc) override {
        npc.Mover().moveWithSpeed(npc.CurrentSpeed, npc.Ball().Position());
    }

private:
    void AwaitFlyingBall(NPCBaseController& npc) {
        if (Distance(npc.Object().Position(), npc.Mover().destIAPosition) > 1) {
            const float distance = Distance(npc.Object().Position(), npc.Ball().Position());
            if (distance - m_lastDistance < 1)
                m_lastDistance = distance;
            else
                npc.setTransition(IATransition::ImCloseTheBall);  // it flies away from him
        } else if (npc.getBallType() == BallType::Alta) {
            npc.Mover().ResetAnimatorValues();
            npc.setTransition(IATransition::IGetTheHighBall);
        } else {
            npc.CurrentSpeed = 0;
        }
    }
    static void MeetLooseBall(NPCBaseController& npc) {
        const Vector3 velocity = npc.Ball().Body().Velocity();
        const float squared = velocity.LengthSquared();
        constexpr float Slow = 512;
        if (squared != 0 && squared < Slow) {
            npc.setTransition(IATransition::ImCloseTheBall);
            return;
        }
        const Vector3 soon = (npc.Ball().Position() + velocity * 0.25F).Flat();
        if (Distance(npc.Object().Position(), soon) > 1.5F) {
            npc.Mover().destIAPosition = soon;
            npc.CurrentSpeed = npc.DefaultSpeed + (NPCBaseController::MAX_SPEED_NPC - npc.DefaultSpeed) * 0.5F;
        } else {
            npc.CurrentSpeed = 0;
        }
    }
    float m_lastDistance = 0;
};
IA_ACTION(ActionMoveToLookingAtBall);

}  // namespace
}  // namespace kickvane
