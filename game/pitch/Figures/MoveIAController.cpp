#include "game/pitch/Figures/MoveIAController.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/EnumNames.h"
#include "engine/scene/Scenes.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Figures/Elbowroom.h"
#include "game/pitch/Figures/FigureMotion.h"
#include "game/system/Basics/RMath.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(MoveIAController);

namespace {

constexpr float UnitsPerSpeed = 4;  // units a second
constexpr float FastestSpeed = 10;
constexpr float SpeedDampSeconds = 0.1F;
constexpr float TurnResponseSeconds = 0.35F;
constexpr float FastestTurn = 540;  // degrees a second
constexpr float LookDistance = 40;

}  // namespace

void MoveIAController::OnCreated() { m_motion = Get<FigureMotion>(); }

void MoveIAController::OnStart() { m_ball = ComponentOf<BallShooter>(Scenes::FindTagged(PlayTag::Ball)); }

void MoveIAController::Turn(float degrees, float most) {
    Object().SetRotation(Object().Rotation() * Quaternion::Yaw(std::clamp(degrees, -most, most)));
}

void MoveIAController::moveWithSpeed(float speed, std::optional<Vector3> facing) {
    if (speed == 0) {
        ResetAnimatorValues();
        return;
    }
    if (m_anim == AnimState::RemateCabeza || m_anim == AnimState::RemateChilena) return;
    if (m_anim == AnimState::IdleSaltitos || m_anim == AnimState::IdlePedirBalon) {  // now there is something to do
        m_anim = AnimState::None;
        m_motion->Stop();
    }
    m_moved = true;
    const Vector3 position = Object().Position(), straight = (destIAPosition - position).Flat();
    const float wanted = std::clamp(speed, 0.0F, FastestSpeed) * UnitsPerSpeed * (isUltraRun() ? 1.45F : 1);
    // He brakes rather than running past.
    const float allowed = std::min(wanted, straight.Length() * 6);
    const Vector3 way = Elbowroom::Required().WayRound(Object(), straight, allowed);

    const Vector3 towards = facing ? (*facing - position).Flat() : way;
    const float angle = RMath::AngleSigned(Object().ForwardAxis().Flat(), towards);
    Vector3 heading = way.Normalized();
    if (facing) {
        Turn(angle, FastestTurn * float{Clock::PhysicsStepSeconds});
    } else {
        Turn(angle,
             std::clamp(std::abs(angle) / TurnResponseSeconds, 90.0F, FastestTurn) * float{Clock::PhysicsStepSeconds});
        // He runs where he looks, and slower through sharp turns.
        const float ahead = std::clamp(std::cos(angle * DegreesToRadians), 0.15F, 1.0F);
        heading = (Object().ForwardAxis().Flat() + way.Normalized() * 0.5F).Normalized() * ahead;
    }
    m_velocity +=
        (heading * allowed - m_velocity) * std::min(float{Clock::PhysicsStepSeconds} / SpeedDampSeconds, 1.0F);
}

void MoveIAController::ResetAnimatorValues() {
    m_velocity = {};
    m_moved = false;
}

void MoveIAController::OnPhysicsStep() {
    if (!m_motion) return;
    if (!m_moved) m_velocity *= 1 - std::min(float{Clock::PhysicsStepSeconds} / SpeedDampSeconds, 1.0F);
    m_moved = false;
    // His legs run the way that he really goes, also when somebody holds him off.
    const Vector3 went =
        (Object().Position() - std::exchange(m_place, Object().Position())) / Clock::PhysicsStepSeconds;
    constexpr float Jump = 80;
    const Vector3 gait = went.Length() < Jump ? went.Flat() : m_velocity;
    if (m_anim == AnimState::None && m_velocity.LengthSquared() > 0.01F)
        Object().SetPosition(Object().Position() + m_velocity * float{Clock::PhysicsStepSeconds});
    m_motion->SetGait(m_anim == AnimState::None ? Object().Rotation().Inverse() * gait : Zero3);
    if (!m_ball) return;
    const float distance = Distance(Object().Position(), m_ball->Position());
    const bool looks = m_looksAtBall && m_anim != AnimState::RemateCabeza && m_anim != AnimState::RemateChilena;
    m_motion->Look(m_ball->Position(), looks ? std::min(distance / LookDistance, 1.0F) * 0.8F : 0);
}

void MoveIAController::doAnim(AnimState anim, bool rootMotion, Callback end, Callback event, float blendSeconds) {
    if (!m_motion || anim == AnimState::None) return;
    m_anim = anim;
    m_velocity = {};
    FigureMotion::Options options;
    options.travels = rootMotion;
    options.blendSeconds = blendSeconds;
    options.onEnd = [this, anim, end = std::move(end)] {
        if (m_anim == anim) m_anim = AnimState::None;
        if (end) end();
    };
    if (event)
        options.onEvent = [event = std::move(event)](const std::string& name) {
            if (name == "callEventAnimDelegate") event();
        };
    m_motion->Play("Anim" + std::string(EnumName(anim)), std::move(options));
}

void MoveIAController::CutInto(std::string_view clip, float seconds) {
    m_anim = AnimState::DobleManos;  // he goes nowhere
    m_motion->Play(clip, {.staysAtEnd = true, .blendSeconds = 0, .from = seconds});
}

void MoveIAController::UltraRunMode(bool on) {
    if (m_motion) m_motion->SetSpeed(on ? 1.45F : 1);
}
bool MoveIAController::isUltraRun() const { return m_motion && m_motion->Speed() > 1; }

}  // namespace kickvane
