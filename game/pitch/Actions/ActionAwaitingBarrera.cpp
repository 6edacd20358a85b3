#include "engine/core/Random.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {

// Stands in the wall before a free kick.
class ActionAwaitingBarrera final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        const Vector3 way = (npc.Ball().Position() - npc.Object().Position()).Flat();
        if (way.Normalized() != Zero3) npc.Object().SetRotation(Quaternion::LookAlong(way));
        npc.Mover().doAnim(AnimState::BarreraParado1, true, {}, {}, 0.01F);  // already as the play is seen
        npc.Timers().After(LooksRandom().Real(0, 0.5F), [&npc] {
            if (npc.CurrentStateID() == ActionType::ActionAwaitingBarrera)
                npc.Mover().doAnim(LooksRandom().Int(0, 2) ? AnimState::BarreraParado1 : AnimState::BarreraParado2,
                                   true);
        });
    }
};
IA_ACTION(ActionAwaitingBarrera);

}  // namespace
}  // namespace kickvane
