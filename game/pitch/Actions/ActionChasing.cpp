#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Keeps close to something that moves.
class ActionChasing final : public IAStatus {
public:
    void Configure(const IAConfigure* configuration, NPCBaseController& npc) override {
        if (!configuration || !configuration->Gameobject) return;
        m_target = configuration->Gameobject;
        IAStatus::Configure(configuration, npc);
    }
    void onSet(NPCBaseController& npc) override {
        if (npc.CurrentSpeed == 0) npc.CurrentSpeed = npc.DefaultSpeed;
    }
    void checkWorld(NPCBaseController& npc) override {
        if (!m_target) npc.setTransition(IATransition::LostTarget);
    }
    void updateIA(NPCBaseController& npc) override {
        if (!m_target) return;
        npc.Mover().destIAPosition = m_target->Position();
        const float distance = Distance(npc.Object().Position(), m_target->Position());
        if (npc.CurrentSpeed > 0 && distance <= npc.StopDistance * 0.5F)
            npc.CurrentSpeed = 0;
        else if (npc.CurrentSpeed == 0 && distance > npc.StopDistance)
            npc.CurrentSpeed = npc.DefaultSpeed;
        npc.Mover().moveWithSpeed(npc.CurrentSpeed, npc.Ball().Position());
    }

private:
    Ref<SceneObject> m_target;
};
IA_ACTION(ActionChasing);

}  // namespace
}  // namespace kickvane
