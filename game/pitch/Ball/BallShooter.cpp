#include "game/pitch/Ball/BallShooter.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/graphics/Trail.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Scenes.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pitch/Ball/DianasPrefab.h"
#include "game/pitch/Ball/GoalTrigger.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/BocadillosManager.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Cameras/CameraFollowBall.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Figures/TeammateShootController.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(BallShooter);

namespace {

constexpr float MostPhysicalSpeed = 64;  // more would go through things
constexpr float StepSeconds = Clock::PhysicsStepSeconds;
constexpr float KeptOnGrass = 0.77F;  // the share of a push's speed that is left once the ball rolls
// What a bounce gives: the reflected way times this.
constexpr float OffPost = 20, OffNet = 15, OffAnything = 15, OffGround = 3.5F, OffKeeper = 55;

constexpr std::uint32_t SweptLayers = Mask(PlayLayer::InteractWithBall) | Mask(PlayLayer::Net) |
                                      Mask(PlayLayer::OutOfBounds) | Mask(PlayLayer::Goal) | Mask(PlayLayer::Ground) |
                                      Mask(PlayLayer::Targets);

Vector3 Reflect(Vector3 way, Vector3 normal) { return way - normal * (2 * Dot(way, normal)); }

// A ball that comes down on the ground at the end of its path jumps up, the more the longer it flew.
float BounceSpeed(float pathLength) {
    const float share = pathLength < 20 ? 0.5F : (std::min(pathLength, 250.0F) - 20) / 230 + 0.5F;
    return std::min(share, 1.5F) * 25;
}

std::optional<SkillTypes> SkillLackedFor(Vector3 drawnTo, Vector3 target, const ShotCurve::Effect& effect) {
    constexpr float ClearlyShort = 2 * UnitsPerMetre, ClearlyStraighter = UnitsPerMetre / 2;
    if (IsAtGoal(drawnTo) && Distance(drawnTo, target) > ClearlyShort) return SkillTypes::Potencia;
    if (effect.lost > ClearlyStraighter) return SkillTypes::Tecnica;
    return std::nullopt;
}

template <typename Method>
void Play(Method sound) {
    (SoundMNG::Required().*sound)();
}

}  // namespace

// --- life

void BallShooter::OnCreated() {
    OvGameEventsMNG::Instance().ClearQueue();
    m_body = Get<RigidBody>();
    m_ownDrag = m_body->Drag();
    m_collider = Get<SphereCollider>();
    m_trail = Find<Trail>("Trail");
    m_camera = Object().Parent()->Find<CameraFollowBall>(PlayPath::Camera);
}

void BallShooter::OnStart() { m_keeper = ComponentOf<PorteroIANuevo>(Scenes::FindTagged(PlayTag::Keeper)); }

TouchSwipeLauncher* BallShooter::Swipe() const { return Get<TouchSwipeLauncher>(); }

void BallShooter::InitBall() {
    m_state = BallStates::Init;
    m_bouncesReady = false;
    Swipe()->InitSwipe();
    if (m_goalTrigger) m_goalTrigger->OnFullyInsideCallback.RemoveAllOf(this);
    m_goalTrigger = ComponentOf<GoalTrigger>(Scenes::FindTagged(PlayTag::Goal));
    m_goalTrigger->OnFullyInsideCallback.AddOnce(this, &BallShooter::HandleOnFullyInside);
    ResetBallParams();
    m_curve = {};
    m_curvePositions.clear();
}

void BallShooter::ResetBallParams() {
    m_stopped = false;
    m_path = Path::None;
    m_measuredSteps = 0;
    m_body->SetKinematic(true);
    m_body->Halt();
    m_body->SetDrag(m_ownDrag);
    Object().SetLocalRotation({});
    Find<SphereCollider>("touchLauncher")->SetEnabled(true);
    EndTrail();
    m_inPlay = true;
    m_held = m_parried = false;
    m_previous = Position();
    m_swept.reset();
}

void BallShooter::ResetAllBall() {
    InitBall();
    m_stopped = true;
    if (SceneObject* launcher = Scenes::FindTagged(PlayTag::Launcher); launcher && Object().Parent() != launcher)
        Object().SetParent(launcher);
    Object().SetLocalPosition({});
    m_previous = Position();
    m_camera->ResetCamera();
    m_trail->SetEnabled(true);
    m_launched = false;
    m_stepped = false;
    m_headed = false;
    Swipe()->ShowAim(true);
}

void BallShooter::EditorReset() {
    EditorResetVolea();
    if (SceneObject* line = Scenes::Find("LineRenderer")) line->Destroy();
}

void BallShooter::EditorResetVolea() {
    InitBall();
    Swipe()->TakeSwipePoints();
}

void BallShooter::NPCGetBall() {
    m_stopped = true;
    m_bouncesReady = false;
    m_path = Path::None;
    EndTrail();  // it would draw how he controls the ball
    m_body->SetKinematic(false);
    IAComunicator::Instance().StopChooseBallOwner();
}

void BallShooter::EndTrail() { m_trail->SetSeconds(0); }

void BallShooter::SetBlockBallPosition(bool held) {
    m_held = held;
    m_trail->SetEnabled(!held);
}

void BallShooter::ActivateRB() {
    if (!m_body->IsKinematic()) return;
    m_path = Path::None;
    m_body->SetKinematic(false);
}

// --- kicks

void BallShooter::OnTouchSwipeFinished() {
    IAComunicator& footballers = IAComunicator::Instance();
    footballers.SayGuy(footballers.PlayerPrincipal(), IATransition::PlayerShoot);
}

void BallShooter::LaunchBall(Vector3 start, Vector3 target, NPCBaseController* kicker, bool targetOnGround,
                             ShotCurve::Effect bow) {
    if (!IsPlayable()) return;  // the keeper was quicker, or the whistle
    const std::vector<Vector3> swipe = Swipe()->TakeSwipePoints();
    m_kicker = kicker;
    InitBall();
    m_state = BallStates::Starting;
    Find<SphereCollider>("touchLauncher")->SetEnabled(false);
    m_start = start;
    m_metres = static_cast<int>(std::nearbyint(Distance(start, target) / UnitsPerMetre));

    const ShotCurve::Effect effect =
        swipe.empty() ? bow : ShotCurve::CalculateCurveEffect(start, target, swipe, Surroundings::Technique());
    if (!swipe.empty()) m_lackedSkill = SkillLackedFor(swipe.back(), target, effect);
    const bool byUser = kicker && kicker->Name() == "PlayerPrincipal";
    m_curve = targetOnGround ? ShotCurve::CreateCurve(start, target, effect, byUser)
                             : ShotCurve::ShootCurveGeneration(start, target, effect, {});
    GetCurvePositions();
    constexpr float TrailSeconds = 3;
    m_trail->SetSeconds(TrailSeconds);
    m_collider->SetSurface(m_curve.follows ? 0.8F : 0.25F, 0.5F);
    m_launched = true;
    Play(&SoundMNG::SoundChute);
    constexpr float UntilBounces = 0.1F;
    m_timers.After(UntilBounces, [this] { m_bouncesReady = true; });

    if (m_curve.follows) {
        m_path = Path::Followed;
        m_location = 0;
    } else {
        RBShoot(target - start);
    }
    InicioJugadaEvent();
}

void BallShooter::GetCurvePositions() {
    constexpr float Longest = 1000;  // several pitches
    for (float length = 0; length < std::min(m_curve.path.Length(), Longest); length += 0.1F)
        m_curvePositions.push_back(m_curve.path.PointAtLength(length));
}

void BallShooter::RBShoot(Vector3 way) {
    m_body->SetKinematic(false);
    const float length = way.Length();
    const float strength = length < 25 ? 1.9F : length < 40 ? 1.5F : length < 50 ? 1.2F : 1.0F;
    m_body->SetDrag(strength * KeptOnGrass);  // so it comes to rest where it was swiped to
    Push({way.x * strength, length * strength / 10, way.z * strength});
}

void BallShooter::Push(Vector3 impulse) { m_body->AddImpulse(impulse); }

Vector3 BallShooter::GetClosestPointFromCurve(Vector3 point) const {
    return m_curve.path.PointAtLength(m_curve.path.NearestLength(point));
}
float BallShooter::GetIntersectionLenght(Vector3 point) const { return m_curve.path.NearestLength(point); }

float BallShooter::SecondsTo(Vector3 point) const {
    const float way = GetIntersectionLenght(point) - GetIntersectionLenght(Position());
    if (m_curve.follows) return way / m_curve.speed;
    constexpr float AlmostAll = 0.98F;  // it creeps to its end
    return -std::log(1 - std::min(way / m_curve.path.Length(), AlmostAll)) / m_body->Drag();
}

// --- flight

bool BallShooter::FollowsPath() const { return m_body->IsKinematic(); }

bool BallShooter::isBallMoving() const {
    if (m_body->IsKinematic()) return m_launched;
    return !m_stepped || m_body->Velocity().LengthSquared() >= 3;
}

void BallShooter::CheckBallState() {
    if (m_state == BallStates::Goal || IsOver()) return;
    constexpr float Still = 0.15F;  // in one step
    if (m_state != BallStates::Init) {
        const BallStates seen = Distance(Position(), m_previous) <= Still ? BallStates::Stopped : BallStates::Moving;
        if (seen == BallStates::Stopped && m_state != BallStates::Stopped) m_stoppedSince = PlayClock::Now();
        m_state = seen;
    }
    if (m_state != BallStates::Stopped || PlayClock::Now() - m_stoppedSince <= Surroundings::TimeOutSeconds()) return;
    if (!OvGameEventsMNG::Instance().IsQueued(OvGameEvents::TimeOut))
        OvGameEventsMNG::Instance().InsertEvent(OvGameEvents::TimeOut);
    m_state = BallStates::Dead;
}

void BallShooter::OnPhysicsStep() {
    m_timers.Step();
    CheckBallState();
    HandOver();
    PathShoot();
    BounceOffPost();
    if (!m_held && isBallMoving()) {
        if (m_keeper) m_keeper->TakePose();
        Sweep();
        const Vector3 velocity = m_body->Velocity();
        if (velocity.Length() >= MostPhysicalSpeed) m_body->SetVelocity(velocity.Normalized() * MostPhysicalSpeed);
    }
    // The sweep misses a ball that creeps in, starts on the line, or ended its last step there.
    if (m_launched)
        if (const auto entry = m_goalTrigger->FindCrossing(m_previous, Position(), m_collider->Radius()))
            HandleTriggerEvent(m_goalTrigger->Require<Collider>(), *entry);
    m_stepped = m_stepped || !m_body->IsKinematic();
    m_previous = Position();
}

void BallShooter::OnFrame() {
    if ((m_state != BallStates::Sleeping && m_state != BallStates::Goal) || !Surroundings::IsMatch() ||
        !Input::PressBegan())
        return;
    CelebrationEnded();
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    if (arbiter.IsQueued(OvGameEvents::Gol) && !arbiter.IsQueued(OvGameEvents::Terminate))
        arbiter.InsertEvent(OvGameEvents::Terminate);
}

// The ball leaves its path and goes on by itself.
void BallShooter::HandOver() {
    if (!m_body->IsKinematic() || m_held || (m_path != Path::Ended && m_path != Path::Touched)) return;
    const bool landed = m_path == Path::Ended && m_curve.end.y < 0.2499F;
    Vector3 velocity = m_measuredSteps > 0 ? m_measured / static_cast<float>(m_measuredSteps) : Zero3;
    if (landed) velocity.y = BounceSpeed(m_curve.path.Length());
    m_body->SetKinematic(false);
    if (m_measuredSteps > 0) Push(velocity);
    m_path = Path::None;
    m_measuredSteps = 0;
}

void BallShooter::PathShoot() {
    if (m_path != Path::Followed) return;
    const float length = m_curve.path.Length();
    constexpr float LastShare = 0.05F;
    if (length <= 0 || std::abs(m_location / length - 1) <= LastShare) {
        m_path = Path::Ended;
        return;
    }
    m_location = std::min(m_location + m_curve.speed * StepSeconds, length);
    const Vector3 from = Position(), to = m_curve.path.PointAtLength(m_location);
    Object().SetPosition(to);
    const Vector3 way = to - from;
    const Vector3 axis = Cross(Up, way.Normalized());
    if (axis != Zero3)
        Object().SetRotation(
            Quaternion::AngleAxis(StepSeconds * Surroundings::BallTurnsDegreesPerSecond(), axis.Normalized()) *
            Object().Rotation());
    if (++m_measuredSteps > 3) m_measuredSteps = 1;
    m_measured = (m_measuredSteps == 1 ? Zero3 : m_measured) + way / StepSeconds;
    m_state = BallStates::Moving;
}

// A ball that has left its path would stop dead at a post: physics takes the speed of whatever comes so fast.
void BallShooter::BounceOffPost() {
    if (m_body->IsKinematic() || m_held) return;
    constexpr float KeptSpeed = 0.4F;
    const Vector3 velocity = m_body->Velocity(), way = velocity * StepSeconds;
    for (const CastHit& hit :
         Physics::SphereCastAll(Position(), m_collider->Radius(), way, way.Length(), Mask(PlayLayer::InteractWithBall)))
        if (hit.collider && hit.collider->Object().Tag() == PlayTag::Post && Dot(velocity, hit.normal) < 0) {
            Object().SetPosition(Position() + way.Normalized() * hit.distance);
            m_body->SetVelocity(Reflect(velocity, hit.normal) * KeptSpeed);
            if (std::exchange(m_bouncesReady, false)) HitPost();
            return;
        }
}

void BallShooter::Sweep() {
    const Vector3 from = m_previous, way = Position() - from;
    const float length = way.Length();
    if (length < 1e-4F) return;
    const Vector3 direction = way / length;
    const float backOff = m_collider->Radius() * 0.9F;
    const std::vector<CastHit> hits =
        Physics::SphereCastAll(from, m_collider->Radius(), direction, length, SweptLayers, Triggers::Include);
    const auto wasMet = [before = std::exchange(m_swept, hits)](const Collider* collider) {
        return !before || std::ranges::any_of(*before, [&](const CastHit& hit) { return hit.collider == collider; });
    };
    for (const CastHit& hit : hits) {
        if (!hit.collider) continue;
        // A sweep may end right at something and not meet it: then the next one begins there. What the ball touched
        // from its start on is no news, but it may roll out slowly.
        const bool isNew = hit.distance > 1e-4F || !wasMet(hit.collider.Get()) ||
                           (hit.collider->Object().Tag() == PlayTag::Out &&
                            Bounds::Of(*hit.collider).Contains(Bounds::Of(*m_collider)));
        if (!isNew) continue;
        if (hit.collider->IsTrigger()) {
            HandleTriggerEvent(*hit.collider, hit.point);
        } else if (m_body->IsKinematic() && !m_held) {
            const Vector3 before = Position();
            Object().SetPosition(hit.point - direction * backOff);
            HandleCollisionEvent(hit);
            if (m_body->IsKinematic()) Object().SetPosition(before);  // nothing came of it
        } else if (!m_inPlay && hit.collider->Object().Tag() == PlayTag::Net &&
                   hit.collider->Name() == "ColliderRedFuera") {
            Object().SetPosition(hit.point - direction * backOff);
            m_path = Path::None;
        }
    }
}

// --- contacts

void BallShooter::HandleTriggerEvent(Collider& collider, Vector3 point) {
    const SceneObject& object = collider.Object();
    if (object.Tag() == PlayTag::Goal) {
        if (m_path == Path::Followed) m_path = Path::Touched;
        m_goalTrigger->CheckGoal(*m_collider, point);
    }
    if (object.Tag() == PlayTag::Out && m_inPlay) {
        HandleOut();
        return;
    }
    OvGameEvents kind = OvGameEvents::Diana;
    if (object.Tag() == PlayTag::Target) {
        if (auto* target = object.Get<DianasPrefab>()) target->PlayAnimation();
    } else if (object.Name() == "Aro") {
        kind = OvGameEvents::Ring;
    } else {
        return;
    }
    m_inPlay = false;
    Report(kind, 0, static_cast<float>(m_metres));
}

void BallShooter::HandleOut() {
    const Vector3 way = Position() - m_previous;
    for (const CastHit& hit : Physics::SphereCastAll(m_previous, m_collider->Radius(), way, way.Length(),
                                                     Mask(PlayLayer::InteractWithBall), Triggers::Include))
        if (hit.collider && hit.collider->Object().Tag() == PlayTag::Post) return;  // the post decides
    if (m_path == Path::Followed) m_path = Path::Touched;
    Report(OvGameEvents::Fuera, 0, 0);
    m_inPlay = false;
    BocadillosManager::Required().Exclaim(Position());
    if (!std::exchange(m_parried, false)) Play(&SoundMNG::SoundGolContra);
}

void BallShooter::HandleCollisionEvent(const CastHit& hit) {
    const std::string& tag = hit.collider->Object().Tag();
    const Vector3 reflected = Reflect(hit.point - m_previous, hit.normal);
    const auto bounce = [this](Vector3 impulse) {
        m_path = Path::None;
        m_measuredSteps = 0;
        ActivateRB();
        Push(impulse);
        m_bouncesReady = false;
    };
    if (tag == PlayTag::KeeperHand) {
        if (!m_keeper || !m_keeper->DespejarPelota()) return;  // a catch is the keeper's own
        bounce(m_keeper->GetDireccionDespeje() * OffKeeper);
        Play(&SoundMNG::SoundChute);
        Play(&SoundMNG::SoundGolContra);
        HitKeeper();
    } else if (tag == PlayTag::Net) {
        bounce(reflected * OffNet);
    } else if (tag == PlayTag::Post) {
        bounce(reflected * OffPost);
        HitPost();
    } else if (m_bouncesReady) {
        bounce(tag == PlayTag::Ground ? (m_curve.lastLeg - Up) * OffGround : reflected * OffAnything);
        if (hit.collider->Object().GetInParents<PorteroIANuevo>()) HitKeeper();
    }
}

void BallShooter::HitKeeper() {
    m_parried = true;
    Report(OvGameEvents::PorteroDespeje, static_cast<float>(m_metres), 0);
}

void BallShooter::HitPost() {
    Play(&SoundMNG::SoundPost);
    Report(OvGameEvents::Poste, 0, static_cast<float>(m_metres));
}

// A ball that has left its path, as shots do just before the posts, bounces off them and off the keeper by itself.
void BallShooter::OnCollisionEnter(const CollisionInfo& hit) {
    if (!m_inPlay || m_held) return;
    if (m_bouncesReady && hit.other->Object().Tag() == PlayTag::Post) {
        m_bouncesReady = false;
        HitPost();
    } else if (m_launched && !m_stopped && !m_parried && hit.other->Object().GetInParents<PorteroIANuevo>()) {
        HitKeeper();
    }
}

void BallShooter::HandleOnFullyInside() {
    if (m_state == BallStates::Goal || m_held) return;
    m_state = BallStates::Goal;
    m_inPlay = false;
    Goal();
}

void BallShooter::Goal() {
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    if (arbiter.IsQueued(OvGameEvents::Gol)) return;
    const bool byUser = m_kicker && m_kicker->Info().team == NpcTeam::PlayerPrincipal;
    Report(OvGameEvents::Gol, 0, byUser ? static_cast<float>(m_metres) : 0);
    if (!arbiter.IsQueued(OvGameEvents::Gol)) return;
    Surroundings::GoalScored();

    const RunningPlay& plays = RunningPlay::Required();
    const bool match = plays.TipoMinijuego() == "Partido";
    if (!match && plays.Kind() != MiniGameType::skillTiroLibre) return;
    BocadillosManager::Required().Exclaim(m_goalTrigger->Object().Position());
    if (match) {
        Play(&SoundMNG::SoundSfxGoal);
        Celebrated();
        // A badly timed shot may go in, too.
        if (auto* slider = TeammateShootController::Instance()) slider->DisableContainer();
    }
    Play(&SoundMNG::SoundPitidoGol);
}

void BallShooter::Report(OvGameEvents kind, float ballMetres, float targetMetres) {
    auto event = std::make_shared<OvGameEvent>(kind);
    event->DistanceBall = ballMetres;
    event->DistanceToTarget = targetMetres;
    OvGameEventsMNG::Instance().InsertEvent(std::move(event));
}

}  // namespace kickvane
