#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Steps out of another one's way and goes on with what he did.
class ActionCollisionReaction final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        m_stepped = false;
        const Vector3 self = npc.Object().Position();
        const Vector3 other = npc.LastNpcCollided ? npc.LastNpcCollided->Position() : self;
        npc.Mover().destIAPosition = self + (self - other).Flat().Normalized() * 5;
        npc.CurrentSpeed = NPCBaseController::MAX_SPEED_NPC;
    }
    void checkWorld(NPCBaseController& npc) override {
        if (m_stepped || Distance(npc.Object().Position(), npc.Mover().destIAPosition) >= 1) return;
        npc.CurrentSpeed = 0;
        m_stepped = true;
        npc.Timers().After(0.5F, [&npc, before = npc.LastIA()] {
            npc.InCollision = false;
            if (auto* other = ComponentOf<NPCBaseController>(npc.LastNpcCollided)) other->InCollision = false;
            if (npc.CurrentStateID() == ActionType::ActionCollisionReaction) npc.ForceState(before);
        });
    }
    void updateIA(NPCBaseController& npc) override {
        npc.Mover().moveWithSpeed(npc.CurrentSpeed, npc.Ball().Position());
    }

private:
    bool m_stepped = false;
};
IA_ACTION(ActionCollisionReaction);

}  // namespace
}  // namespace kickvane
