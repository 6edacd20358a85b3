#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/system/Basics/RMath.h"

namespace kickvane {

using namespace engine;

namespace {

// Moves along with the play towards where the ball comes down.
class ActionFollowPlay final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        const Vector3 self = npc.Object().Position(), way = npc.Ball().CurveEnd() - self;
        constexpr float DeadZone = 10;
        const Vector3 along = way.z < -DeadZone ? -Forward : way.z > DeadZone ? Forward : Zero3;
        // Halfway between straight along the field and straight to the ball, unless he would run into a shot.
        const float turn = npc.LeavesBall() ? 0 : RMath::AngleSigned(along, way.Flat()) / 2;
        npc.Mover().destIAPosition = (self + Quaternion::Yaw(turn) * along * (way.Length() * 0.75F)).Flat();
        const float speed = Random::Real(npc.CurrentSpeed - 1, npc.CurrentSpeed + 1);
        npc.Timers().After(Random::Real(0, 0.3F), [&npc, this, speed] {
            npc.CurrentSpeed = speed;
            m_canMove = true;
        });
    }
    void checkWorld(NPCBaseController& npc) override {
        if (!npc.CheckLimitesCampo())
            npc.setTransition(IATransition::Go2Sleep);
        else if (Distance(npc.Object().Position(), npc.Mover().destIAPosition) <= 1)
            npc.setTransition(IATransition::ReachTarget);
    }
    void updateIA(NPCBaseController& npc) override {
        if (m_canMove) npc.Mover().moveWithSpeed(npc.CurrentSpeed, npc.Ball().Position());
    }

private:
    bool m_canMove = false;
};
IA_ACTION(ActionFollowPlay);

}  // namespace
}  // namespace kickvane
