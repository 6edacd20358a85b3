#include "engine/core/Random.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Runs to a marked point, then takes the ball.
class ActionMoveTo final : public IAStatus {
public:
    void Configure(const IAConfigure* configuration, NPCBaseController& npc) override {
        if (!configuration || !configuration->Gameobject) return;
        m_point = configuration->Gameobject->Position();
        IAStatus::Configure(configuration, npc);
    }
    void onSet(NPCBaseController& npc) override {
        npc.Mover().destIAPosition = m_point;
        npc.CurrentSpeed = 0;
        npc.Timers().After(Random::Real(0.33F, 0.66F), [&npc] { npc.CurrentSpeed = npc.DefaultSpeed; });
    }
    void checkWorld(NPCBaseController& npc) override {
        if (Distance(npc.Object().Position(), m_point) <= 1) npc.setTransition(IATransition::ReachTarget);
    }
    void updateIA(NPCBaseController& npc) override { npc.Mover().moveWithSpeed(npc.CurrentSpeed); }

private:
    Vector3 m_point;
};
IA_ACTION(ActionMoveTo);

}  // namespace
}  // namespace kickvane
