#include "game/pitch/Actions/Placement.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Figures/FigureMotion.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

namespace {

constexpr float HeaderSeconds = 0.5F, BicycleSeconds = 0.625F;  // from the clip's start to the ball
constexpr float Reach = 10;
constexpr float FarthestFromGoal = 120;

// A header, or a bicycle kick with the back to the goal.
class ActionRemateAlto final : public IAStatus {
public:
    void onSet(NPCBaseController& npc) override {
        BallShooter& ball = npc.Ball();
        const Vector3 self = npc.Object().Position(), toGoal = npc.PorteriaPosition() - self;
        m_offside = npc.InOffside;
        m_header = npc.Info().team == NpcTeam::Defensor || AngleBetween(npc.Object().ForwardAxis(), toGoal) < 100;
        ball.SetState(BallShooter::BallStates::Moving);
        const float lead = m_header ? HeaderSeconds : BicycleSeconds;
        const float way =
            ball.GetIntersectionLenght(npc.Mover().destIAPosition) - ball.GetIntersectionLenght(ball.Position());
        const float seconds = way / ball.GetVelocity();
        if (seconds < lead || toGoal.Length() >= FarthestFromGoal) {
            npc.Mover().destIAPosition = ball.CurveEnd();
            npc.setTransition(IATransition::IWantTheBall);
            return;
        }
        IAComunicator::Instance().DisableCollidersWhileShooting(2 * seconds);
        IAComunicator::Instance().SayOtherTeam(npc.Info().team, IATransition::ILostTheBall);
        // Nobody is sent for the ball, nor he away from it, until he met it: that begins the next choice.
        IAComunicator::Instance().StopChooseBallOwner();
        if (npc.PorteroIA()) npc.PorteroIA()->RecuperarPosicion();
        npc.Timers().After(seconds - lead, [&npc, this, lead] { Strike(npc, lead); });
    }
    void updateIA(NPCBaseController& npc) override { m_turn.Update(npc.Object()); }

private:
    void Strike(NPCBaseController& npc, float lead) {
        if (npc.CurrentStateID() != Type()) return;
        if (m_header) {
            const bool attacks = npc.Info().team == NpcTeam::Atacante;
            const Vector3 facing = attacks ? (npc.PorteriaPosition() - npc.Object().Position()).Flat() : Forward;
            m_turn.Begin(npc.Object(), npc.Object().Position(), Quaternion::LookAlong(facing), lead);
        }
        npc.Mover().doAnim(
            m_header ? AnimState::RemateCabeza : AnimState::RemateChilena, false, [&npc, this] { OnAnimFinished(npc); },
            [&npc, this] { Hit(npc); });
    }

    void Hit(NPCBaseController& npc) {
        BallShooter& ball = npc.Ball();
        auto* body = npc.Get<FigureMotion>();
        const Vector3 striker =
            body ? body->PlaceOf(m_header ? "Player:HeadTop_End" : "Player:LeftToeBase") : npc.BocadilloPosition();
        m_hit = ball.IsPlayable() && Distance(striker, ball.Position()) < Reach;
        if (m_hit) {
            const bool attacks = npc.Info().team == NpcTeam::Atacante;
            const Vector3 target = attacks ? npc.CalcularDireccionDisparo() : npc.CalculateClearance(ball.Position());
            ball.LaunchBall(ball.Position(), target, &npc, true);
            // At once: before its clip ends a header from near by is in the goal, and still the user's assist, and one
            // that clears is out of the picture.
            if (attacks) {
                if (m_header) ball.SetRemateCabeza(true);
                npc.ReportPass(1.5F);
            } else {
                ball.SetEnJuego(false);
                npc.Report(OvGameEvents::Enemigo);
            }
        } else {
            ball.InicioJugadaEvent();
            IAComunicator::Instance().DisableCollidersWhileShooting(0.15F);
        }
        if (!m_offside) return;
        SoundMNG::Required().SoundUy();
        npc.Report(OvGameEvents::OutSide);
    }

    void OnAnimFinished(NPCBaseController& npc) {
        BallShooter& ball = npc.Ball();
        if (m_hit && !ball.Gol()) npc.setTransition(IATransition::Go2Sleep);
        if (!m_offside) return;
        npc.Mover().doAnim(AnimState::DobleManos, true);
        ball.SetEnJuego(false);
    }

    Placement m_turn;
    bool m_header = true, m_hit = false, m_offside = false;
};
IA_ACTION(ActionRemateAlto);

}  // namespace
}  // namespace kickvane
