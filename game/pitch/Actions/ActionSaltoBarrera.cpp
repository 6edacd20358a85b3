#include "engine/core/Random.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// The wall jumps, then steps away.
class ActionSaltoBarrera final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        npc.Mover().EnableIK(false);
        npc.Mover().doAnim(LooksRandom().Int(0, 2) ? AnimState::BarreraSalto1 : AnimState::BarreraSalto2, false,
                           [&npc, this] { OnLanded(npc); });
    }
    void updateIA(NPCBaseController& npc) override {
        if (!m_walksAway) return;
        npc.Mover().moveWithSpeed(NPCBaseController::MAX_SPEED_NPC * 0.5F, npc.Ball().Position());
        if (Distance(npc.Object().Position(), npc.Mover().destIAPosition) > 1) return;
        m_walksAway = false;
        npc.Mover().ResetAnimatorValues();
        npc.setTransition(IATransition::Go2Sleep);
    }

private:
    void OnLanded(NPCBaseController& npc) {
        if (!npc.Ball().EnJuego() || npc.CurrentStateID() != Type()) return;
        npc.Timers().After(Random::Real(0, 0.5F), [&npc, this] {
            constexpr float Away = 20;
            const Vector3 way{Random::Real(-1, 1), 0, Random::Real(-1, 1)};
            npc.Mover().destIAPosition = npc.Object().Position() + way.Normalized() * Away;
            m_walksAway = true;
            npc.Mover().EnableIK(true);
        });
    }
    bool m_walksAway = false;
};
IA_ACTION(ActionSaltoBarrera);

}  // namespace
}  // namespace kickvane
