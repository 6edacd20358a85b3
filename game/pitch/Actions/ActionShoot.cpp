#include <cmath>

#include "game/pitch/Actions/Placement.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/WayIntoGoal.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Figures/TeammateShootController.h"

namespace kickvane {

using namespace engine;

namespace {

// Seen from the kicking spot.
constexpr Vector3 ShotOffset{-1.5F, 0, -1.5F}, ClearanceOffset{1.5F, 0, 1.5F};

// Kicks the ball: a teammate at the goal, with the precision that the user taps; an opponent far up the field.
class ActionShoot final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        if (!npc.Ball().IsPlayable()) return;
        const Vector3 self = npc.Object().Position(), ball = npc.Ball().Position();
        if (npc.Info().team == NpcTeam::Atacante) {
            const Quaternion facing = Quaternion::LookAlong((npc.PorteriaPosition() - self).Flat());
            m_placement.Begin(npc.Object(), ball - ShotOffset, facing, 0.25F);
            TeammateShootController::Begin(npc, [this](NPCBaseController& mate, float precision) {
                m_target = mate.CalculateShootTarget(precision);
            });
        } else {
            m_target = npc.CalculateClearance(ball);
            m_placement.Begin(npc.Object(), ball - ClearanceOffset, Quaternion::LookAlong((m_target - self).Flat()),
                              0.25F);
        }
        npc.Mover().doAnim(AnimState::ShootIdle, false, [&npc] { OnAnimFinished(npc); }, [&npc, this] { Kick(npc); });
    }
    void updateIA(NPCBaseController& npc) override { m_placement.Update(npc.Object()); }

private:
    void Kick(NPCBaseController& npc) {
        const bool attacks = npc.Info().team == NpcTeam::Atacante;
        const Vector3 ball = npc.Ball().Position();
        constexpr float CloseToLine = -78, BehindLine = -92;
        if (!attacks) m_target = npc.CalculateClearance(ball);  // they have moved since
        const bool isCloseToLine = ball.z <= CloseToLine;
        if (attacks && isCloseToLine) m_target.z = BehindLine;
        WayIntoGoal way{m_target, {}};
        const PorteroIANuevo* keeper = attacks ? npc.PorteroIA() : nullptr;
        const bool beatsEverybody = keeper && keeper->ForceGoalkeeperCatchFail;
        constexpr float MeetsNobody = 0.5F;  // for so many seconds
        // From beside a post the straight way would end in the side of the net.
        if (beatsEverybody || (keeper && isCloseToLine && std::abs(m_target.x) < PostDistance))
            way = WayIntoGoal::Find(ball, m_target, keeper->Object().Position());
        else if (attacks)
            way.bow = npc.CalculateBow(ball, m_target, MeetsNobody);
        IAComunicator::Instance().DisableCollidersWhileShooting(beatsEverybody ? 2 : MeetsNobody);
        npc.Ball().LaunchBall(ball, way.target, &npc, !attacks, way.bow);
    }
    static void OnAnimFinished(NPCBaseController& npc) {
        if (!npc.Ball().Gol()) npc.setTransition(IATransition::Go2Sleep);
        // Unless somebody has it again by now.
        if (npc.Info().team == NpcTeam::Defensor && !npc.Ball().BallStoped()) npc.Ball().SetEnJuego(false);
    }

    Placement m_placement;
    Vector3 m_target;
};
IA_ACTION(ActionShoot);

}  // namespace
}  // namespace kickvane
