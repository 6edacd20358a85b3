#include "game/pitch/Plays/Opening.h"

#include <algorithm>
#include <array>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/scene/Scenes.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Cameras/CameraFollowBall.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(Opening);

namespace {

using Flight = Opening::Flight;
constexpr std::array Flights{Flight{24, 1.1F, 0.5F},   Flight{-26, 1.15F, 0.6F}, Flight{8, 1.3F, 1.35F},
                             Flight{-14, 1.1F, 0.35F}, Flight{30, 1.2F, 0.9F},   Flight{-6, 0.9F, 1.5F}};
// From where the ball rolls to him, seen from the launcher.
constexpr std::array Rolls{Vector3{-13, 0, 6}, Vector3{-8, 0, 14}, Vector3{-14, 0, -5}, Vector3{7, 0, -13}};

}  // namespace

void Opening::Begin(SceneObject& play, BallShooter& ball, bool runs) {
    auto* opening = SceneObject::Make("Opening", &play)->Add<Opening>();
    opening->m_ball = &ball;
    opening->m_runs = runs;
}

void Opening::OnStart() {
    m_flight = LooksRandom().Another(Flights);
    if (!m_runs) return;
    m_ballFrom = LooksRandom().Another(Rolls);
    const Vector3 ball = m_ball->Object().Parent()->Position();
    for (NPCBaseController* footballer : Scenes::FindComponents<NPCBaseController>()) {
        if (footballer->CurrentStateID() != ActionType::ActionAwaiting) continue;  // he has his own way
        SceneObject& object = footballer->Object();
        const Vector3 place = object.Position();
        const float side = place.x < ball.x ? -1 : 1;
        // Rivals close in from the wings, his side comes from behind.
        const Vector3 from =
            footballer->Info().team == NpcTeam::Defensor ? Vector3{side * 10, 0, 7} : Vector3{side * 2, 0, 6};
        m_runners.push_back({footballer, place});
        object.SetPosition(place + from);
    }
}

void Opening::OnPhysicsStep() {
    std::erase_if(m_runners, [this](const Runner& runner) { return !Run(runner); });
    if (m_left <= 0 || m_ballFrom == Zero3 || m_ball->BallLaunched()) return;
    m_left = std::max(m_left - static_cast<float>(Clock::PhysicsStepSeconds / TouchSwipeLauncher::SecondsToLook), 0.0F);
    RollBall(m_ballFrom * (m_left * m_left));
}

void Opening::RollBall(Vector3 place) const {
    constexpr float Radius = 0.45F;
    m_ball->Object().SetLocalPosition(place);
    m_ball->Object().SetLocalRotation(
        Quaternion::AngleAxis(place.Length() / Radius / DegreesToRadians, Cross(Up, place).Normalized()));
}

// Until he is there, or has something else to do.
bool Opening::Run(const Runner& runner) const {
    NPCBaseController* footballer = runner.footballer;
    if (!footballer || footballer->CurrentStateID() != ActionType::ActionAwaiting) return false;
    constexpr float Speed = 9, There = 0.3F;
    MoveIAController& mover = footballer->Mover();
    mover.destIAPosition = runner.place;
    if (Distance(footballer->Object().Position().Flat(), runner.place.Flat()) > There) {
        mover.moveWithSpeed(Speed, m_ball->Position());
        return true;
    }
    mover.moveWithSpeed(0);
    if (footballer->Info().team == NpcTeam::Atacante && m_ball->Swipe()->CheckShootZone(runner.place))
        mover.doAnim(AnimState::IdlePedirBalon, true);
    return false;
}

// At rest as soon as a finger counts: a camera that moves would bend its swipe.
void Opening::OnLateFrame() {
    if (m_landed || m_ball->BallLaunched()) return;
    const float left = m_ball->Swipe()->LeftToLook();
    m_landed = left <= 0;
    const SceneObject &launcher = *m_ball->Object().Parent(), &rest = *launcher.Child("CameraZoomDefault");
    const Vector3 to = rest.LocalPosition();
    Vector3 from = Quaternion::Yaw(m_flight.yaw) * to * m_flight.distance;
    from.y = to.y * m_flight.height;
    constexpr Vector3 Him{2, 5, 4};
    SceneObject& camera = m_ball->Camera().Object();
    camera.SetPosition(launcher.ToWorld(Lerp(to, from, left * left)));
    camera.SetRotation(
        Slerp(rest.Rotation(), Quaternion::LookAlong(launcher.ToWorld(Him) - camera.Position()), left * left));
}

}  // namespace kickvane
