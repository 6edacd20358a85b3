#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

constexpr int IdleTopic = 10;

// Stands, turns with the ball, and now and then hops or asks for it.
class ActionAwaiting final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        npc.Mover().moveWithSpeed(0);
        if (npc.Info().team != NpcTeam::PlayerPrincipal) WaitForIdle(npc);
    }
    void updateIA(NPCBaseController& npc) override {
        const Vector3 way = (npc.Ball().Position() - npc.Object().Position()).Flat();
        if (way.Normalized() == Zero3 || npc.Mover().CurrentAnim() != AnimState::None) return;
        const float share = std::min(4 * Clock::PhysicsStepSeconds, 1.0F);
        npc.Object().SetRotation(Slerp(npc.Object().Rotation(), Quaternion::LookAlong(way), share));
    }

private:
    static void WaitForIdle(NPCBaseController& npc) {
        constexpr float Shortest = 6, Longest = 12;
        npc.Timers().After(
            LooksRandom().Real(Shortest, Longest),
            [&npc] {
                if (npc.Ball().BallLaunched()) return;
                const bool asks = npc.Info().team == NpcTeam::Atacante && LooksRandom().Int(0, 2) == 1;
                if (npc.CurrentStateID() == ActionType::ActionAwaiting)
                    npc.Mover().doAnim(asks ? AnimState::IdlePedirBalon : AnimState::IdleSaltitos, true);
                WaitForIdle(npc);
            },
            IdleTopic);
    }
};
IA_ACTION(ActionAwaiting);

}  // namespace
}  // namespace kickvane
