#include <algorithm>

#include "engine/physics/RigidBody.h"
#include "game/pitch/Actions/Placement.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Cameras/CameraFollowBall.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

namespace {

constexpr float SlideSeconds = 0.25F;
// Where the ball is touched, seen from the footballer.
constexpr Vector3 LowControl{1.25F, 0.75F, 1.75F}, HighControl{0, 6, 1};

// Takes the ball that touched him, tells the arbiter, and goes on to shoot, to turn, or only keeps it.
class ActionControlBall final : public IAStatus {
    enum class Control { None, DisparoDirecto, Control, ControlGiro, ControlDisparo, ControlGiroDisparo };

public:
    void onSet(NPCBaseController& npc) override {
        BallShooter& ball = npc.Ball();
        m_control = Control::None;
        if (ball.BlockBallPosition()) return;
        const float angle = AngleBetween(npc.Object().ForwardAxis(), npc.PorteriaPosition() - npc.Object().Position());
        const float height = std::clamp(ball.Position().y / 10, 0.0F, 1.0F);
        ball.SetState(BallShooter::BallStates::Moving);
        Decide(npc, angle, height);
        if (m_control == Control::DisparoDirecto) {
            ball.ActivateRB();
            ball.Body().Halt();
            npc.setTransition(IATransition::IGetTheBall);
            return;
        }
        const bool low = height < 0.5F;
        const Vector3 touch = npc.Object().Rotation() * (low ? LowControl : HighControl);
        m_placement.Begin(npc.Object(), ball.Position() - touch, npc.Object().Rotation(), SlideSeconds);
        m_ballFrom = ball.Position();
        m_touch = low ? LowControl : HighControl;
        m_since = PlayClock::Now();
        m_takesBall = true;
        npc.Mover().doAnim(
            low ? AnimState::ControlParadoBajo : AnimState::ControlParadoPecho, false,
            [&npc, this] { OnControlled(npc); },
            [&ball, this] {
                m_takesBall = false;
                ball.ActivateRB();
                ball.Body().Halt();
                ball.SetState(BallShooter::BallStates::Moving);
            });
    }
    void updateIA(NPCBaseController& npc) override {
        if (m_control == Control::None || m_control == Control::DisparoDirecto) return;
        m_placement.Update(npc.Object());
        if (!m_takesBall || npc.Ball().BlockBallPosition()) return;
        // The ball comes to his foot or chest rather than hanging in the air.
        const Vector3 touch = npc.Object().Position() + npc.Object().Rotation() * m_touch;
        const auto since = static_cast<float>(PlayClock::Now() - m_since);
        npc.Ball().Object().SetPosition(Lerp(m_ballFrom, touch, since / SlideSeconds));
    }

private:
    void Decide(NPCBaseController& npc, float angle, float height) {
        if (npc.InOffside || npc.Info().team == NpcTeam::Defensor) {
            const bool clears = angle > 120 && height < 0.3F;
            m_control = npc.InOffside ? Control::Control : clears ? Control::DisparoDirecto : Control::ControlDisparo;
            if (npc.InOffside)
                npc.Report(OvGameEvents::OutSide);
            else
                OvGameEventsMNG::Instance().InsertEvent(OvGameEvents::Enemigo);
            SoundMNG::Required().SoundUy();
            return;
        }
        if (Distance(npc.Object().Position(), npc.PorteriaPosition()) <= Surroundings::MaxShootDistance()) {
            m_control = angle < 90    ? Control::DisparoDirecto
                        : angle < 120 ? Control::ControlDisparo
                                      : Control::ControlGiroDisparo;
            npc.Ball().Camera().ZoomToPlayer(npc);
        } else {
            m_control = Control::ControlGiro;
        }
        SoundMNG::Required().SoundSfxPase2();
        npc.ReportPass(1.1F);
    }

    void OnControlled(NPCBaseController& npc) {
        BallShooter& ball = npc.Ball();
        if (m_control == Control::ControlGiro || m_control == Control::ControlGiroDisparo) {
            m_placement.Stop();
            npc.Mover().doAnim(
                AnimState::Giro180, true,
                [&npc, this] {
                    if (m_control == Control::ControlGiroDisparo) npc.setTransition(IATransition::IGetTheBall);
                },
                [&npc, &ball] { ball.Body().AddImpulse(npc.Object().ForwardAxis() * -18); });
        } else if (m_control == Control::ControlDisparo) {
            npc.setTransition(IATransition::IGetTheBall);
        } else {
            npc.setTransition(IATransition::Go2Sleep);
            ball.SetEnJuego(false);
            if (npc.InOffside) npc.Mover().doAnim(AnimState::DobleManos, true);
        }
        ball.SetState(BallShooter::BallStates::Moving);
    }

    Placement m_placement;
    Vector3 m_ballFrom, m_touch;
    double m_since = 0;
    bool m_takesBall = false;
    Control m_control = Control::None;
};
IA_ACTION(ActionControlBall);

}  // namespace
}  // namespace kickvane
