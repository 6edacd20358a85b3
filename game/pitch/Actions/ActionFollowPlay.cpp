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

// The target, or a place beside it, so that who runs there stays on his side of the ball's way.
Vector3 BesideShot(const BallShooter& ball, Vector3 self, Vector3 target) {
    constexpr float Room = 5;
    const auto aside = [&ball](Vector3 place) { return place.x - ball.GetClosestPointFromCurve(place).x; };
    const float side = aside(self) < 0 ? -1.0F : 1.0F;
    return target + Right * (side * std::max(Room - side * aside(target), 0.0F));
}

// Moves along with the play towards where the ball comes down.
class ActionFollowPlay final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        const Vector3 self = npc.Object().Position(), way = npc.Ball().CurveEnd() - self;
        constexpr float DeadZone = 10;
        const Vector3 along = way.z < -DeadZone ? -Forward : way.z > DeadZone ? Forward : Zero3;
        // Halfway between straight along the field and straight to the ball.
        const float angle = RMath::AngleSigned(along, way.Flat());
        const Vector3 target = (self + Quaternion::Yaw(angle / 2) * along * (way.Length() * 0.75F)).Flat();
        npc.Mover().destIAPosition = npc.LeavesBall() ? BesideShot(npc.Ball(), self, target) : target;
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
