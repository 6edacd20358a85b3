#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Runs to where he covers after his side lost the ball.
class ActionCoverPosition final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        constexpr float Away = 20;
        const Vector3 ball = npc.Ball().Position();
        npc.Mover().destIAPosition = npc.Info().team == NpcTeam::Defensor
                                         ? (ball + (npc.PorteriaPosition() - ball).Normalized() * Away).Flat()
                                         : Vector3{ball.x, 0, ball.z + Away};
    }
    void checkWorld(NPCBaseController& npc) override {
        if (Distance(npc.Object().Position(), npc.Mover().destIAPosition) <= 1.75F)
            npc.setTransition(IATransition::ReachTarget);
    }
    void updateIA(NPCBaseController& npc) override {
        npc.Mover().moveWithSpeed(npc.CurrentSpeed - 1.5F, npc.Ball().Position());
    }
};
IA_ACTION(ActionCoverPosition);

}  // namespace
}  // namespace kickvane
