#include "game/pitch/Figures/PorteroIANuevo.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Scenes.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/BocadillosManager.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Figures/FigureMotion.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(PorteroIANuevo);

// A way to save: how far the hands come to the side, and when.
struct PorteroIANuevo::Dive {
    const char* clip;
    float reach, seconds;
    bool catches;
    float highest;                 // where the hands of its highest clip are; 0 when there is only one
    const char* emptyHanded = "";  // how his arms go on when the ball doesn't come
};

// Off the ground until his hands are at the ball, and down again.
float PorteroIANuevo::Leap::Height() const {
    constexpr float TakeOff = 0.3F, FallSeconds = 0.3F;
    const float before = std::clamp((top - seconds) / (top * (1 - TakeOff)), 0.0F, 1.0F);
    const float after = std::clamp((seconds - top) / FallSeconds, 0.0F, 1.0F);
    return height * (1 - before * before - after * after);
}

namespace {
constexpr float RunSpeed = 14;  // units a second at full speed
constexpr float CatchDistance = 3;
}  // namespace

// --- life

void PorteroIANuevo::OnCreated() {
    m_motion = Object().GetInChildren<FigureMotion>(true);
    if (m_motion) m_motion->SetLegs(FigureMotion::Legs::Keeper);
    m_mouth = Find<Collider>("ColliderPorteria");
    m_leftHand = PutOnBone("LeftHand", "Player:LeftHand");
    m_rightHand = PutOnBone("RightHand", "Player:RightHand");
    PutOnBone("PorteroCuerpo", "Player:Spine1");
    PutOnBone("PorteroPiernaIzq", "Player:LeftLeg");
    PutOnBone("PorteroPiernaDer", "Player:RightLeg");
    m_goalCentre = {0, 0, GoalLine};
    if (const SceneObject* references = Scenes::FindTagged(PlayTag::References)) {
        m_goalCentre = references->Child("CentroPorteriaRef")->Position();
        m_parryRight = references->Child("DespejeDerReference");
        m_parryLeft = references->Child("DespejeIzqReference");
        m_postRight = references->Child("PosteDerReference");
        m_postLeft = references->Child("PosteIzqReference");
    }
}

void PorteroIANuevo::OnStart() {
    MaterialsMNG::Required().SetupPortero(Object());
    m_ball = ComponentOf<BallShooter>(Scenes::FindTagged(PlayTag::Ball));
    if (m_ball) m_ball->lUpdateIADelegate.AddOnce(this, &PorteroIANuevo::CalcularInterseccionPorteria);
    OvGameEventsMNG::Instance().OnGoalEventInsertedCallback.AddOnce(this, &PorteroIANuevo::OnGoalEvent);
}
void PorteroIANuevo::OnDisabled() {
    if (m_ball) m_ball->lUpdateIADelegate.RemoveAllOf(this);
    OvGameEventsMNG::Instance().OnGoalEventInsertedCallback.RemoveAllOf(this);
}

// What stops the ball moves with his body.
SceneObject* PorteroIANuevo::PutOnBone(const char* name, const char* boneName) {
    SceneObject* object = ChildOptional(name);
    SceneObject* bone = Object().DescendantOptional(boneName);
    if (object && bone) object->SetParent(bone, Keep::Local);
    return object;
}

void PorteroIANuevo::InitPortero() {
    m_resetPosition = Object().Position();
    m_resetRotation = Object().Rotation();
    if (!m_ball) m_ball = ComponentOf<BallShooter>(Scenes::FindTagged(PlayTag::Ball));
    if (m_ball) LookAtTarget(Ball());
}

void PorteroIANuevo::ResetStatus() {
    Object().SetPosition(m_resetPosition);
    Object().SetRotation(m_resetRotation);
    m_timers.Clear();
    m_lunge = {};
    m_leap = {};
    m_saveTarget = m_runTarget = {};
    m_dive = nullptr;
    m_sideways = m_height = m_reach = 0;
    m_parries = m_reaches = ForceGoalkeeperCatchFail = false;
    m_catches = m_conceded = false;
    StopPortero();
    if (m_motion) m_motion->Stop(0.01F);
    m_mouth->SetEnabled(true);
    EnableHandsCollider(true);
    if (!m_ball) return;
    m_ball->SetEnJuego(true);
}

void PorteroIANuevo::SuperHands(bool on) {
    for (SceneObject* hand : {m_leftHand.Get(), m_rightHand.Get()})
        if (auto* box = ComponentOf<BoxCollider>(hand))
            box->SetSize(on ? Vector3{2.5F, 3.75F, 1} : Vector3{1, 1.25F, 1});
}
void PorteroIANuevo::EnableHandsCollider(bool enabled) {
    for (BoxCollider* box : Object().GetAllInChildren<BoxCollider>(true))
        if (box != m_mouth) box->SetEnabled(enabled);
}

Vector3 PorteroIANuevo::Ball() const { return m_ball->Position(); }
Vector3 PorteroIANuevo::BocadilloPosition() const { return Child("Jugador/BocadilloPosition")->Position(); }

void PorteroIANuevo::LookAtTarget(Vector3 point) {
    const Vector3 way = (point - Object().Position()).Flat();
    if (way.Normalized() == Zero3) return;
    constexpr float FastestTurn = 600;
    Object().SetRotation(
        RotateTowards(Object().Rotation(), Quaternion::LookAlong(way), FastestTurn * Clock::PhysicsStepSeconds));
}

// --- every step

void PorteroIANuevo::OnPhysicsStep() {
    if (!m_ball) return;
    m_timers.Step();
    HoldBall();
    if (!m_ball->EnJuego()) {
        StopPortero();
    } else {
        if (m_action == AccionPortero::Salida) RunOut();
        if (m_action == AccionPortero::RecuperarPosicion) {
            LookAtTarget(Ball());
            StepToPost(false);
        }
        if (m_action == AccionPortero::Parada && m_dive && m_dive->reach > 0 && !m_motion->IsPlaying()) TurnToDive();
        if (m_catches) TryCogerPelota();
        if (m_action == AccionPortero::Idle) {
            LookAtTarget(Ball());
            if (Surroundings::IsMatch() && !Surroundings::InTutorial() &&
                !RunningPlay::Required().IsJugadaBalonParado())
                StepToPost(true);
            CalcularSalida();
        }
    }
    Walk();
}

void PorteroIANuevo::TakePose() {
    if (m_motion && m_action != AccionPortero::Idle) m_motion->ApplyPose();
}

// Steps as the last decision says; a running clip has its own way.
void PorteroIANuevo::Walk() {
    if (!m_motion) return;
    const bool walks = !m_motion->IsPlaying() && m_speed > 0;
    const Vector3 velocity = walks ? m_direction.Flat().Normalized() * (m_speed * RunSpeed) : Zero3;
    m_leap.seconds += Clock::PhysicsStepSeconds;
    Vector3 place = Object().Position() + (Object().Rotation() * velocity + m_lunge) * Clock::PhysicsStepSeconds;
    place.y = m_resetPosition.y + m_leap.Height();
    Object().SetPosition(place);
    m_motion->SetGait(velocity);
    m_motion->SetRuns(m_action == AccionPortero::Salida && !m_catches);
    const float distance = Distance(Object().Position(), Ball());
    m_motion->Look(Ball(), m_motion->IsPlaying() || distance < 2 ? 0 : 0.8F);
    const bool right = m_sideways >= 0;
    const SceneObject* hand = right ? m_rightHand : m_leftHand;
    const float toBall = hand ? Distance(hand->Position(), Ball()) : 10;
    constexpr float FullStretch = 1.4F;  // from here on the hand is at the ball
    const float reach = m_reaches ? std::min(FullStretch / std::max(toBall, 0.01F), 1.0F) : 0;
    constexpr float Quickest = Clock::PhysicsStepSeconds / 0.12F;
    m_reach += std::clamp(reach - m_reach, -Quickest, Quickest);
    m_motion->ReachFor(m_saveTarget, m_reach, right);
}

void PorteroIANuevo::StepToPost(bool withFactor) {
    const Vector3 way = CalcularPosicion(withFactor) - Object().Position();
    if (way.Flat().Length() <= 0.5F) {
        StopPortero();
        return;
    }
    m_direction = Object().Rotation().Inverse() * way;
    m_speed = 1;
}

Vector3 PorteroIANuevo::CalcularPosicion(bool withFactor) const {
    const Vector3 towards = (Ball() - m_goalCentre).Normalized();
    Vector3 post = m_goalCentre + Forward * 5;
    constexpr float Straight = 15;
    if (AngleBetween(towards, Forward) > Straight) {
        const SceneObject* goalpost = Ball().x > 0 ? m_postRight : m_postLeft;
        const Vector3 side = goalpost ? goalpost->Position() - m_goalCentre : Zero3;
        const Vector3 own = Object().RightAxis();
        post = m_goalCentre + towards * (side - own * Dot(side, own)).Length();
    }
    post.y = m_resetPosition.y;
    return withFactor ? engine::Lerp(m_resetPosition, post, std::clamp(FactorPosicionamiento, 0.0F, 1.0F)) : post;
}

// He dives to his side: so he turns until the ball will pass there.
void PorteroIANuevo::TurnToDive() {
    const Vector3 way = (m_saveTarget - Object().Position()).Flat(), aside = Cross(way, Up);
    LookAtTarget(Object().Position() + (Dot(aside, Ball() - Object().Position()) > 0 ? aside : -aside));
    m_direction = Object().Rotation().Inverse() * way;
}

// --- running out

void PorteroIANuevo::SalidaPortero(Vector3 point, float speed) {
    m_action = AccionPortero::Salida;
    m_runTarget = point.Flat();
    m_direction = Forward;
    m_speed = speed;
}

void PorteroIANuevo::CalcularSalida() {
    if (m_ball->FollowsPath() || Distance(Ball(), m_goalCentre) >= 50) return;
    const Vector3 start = m_ball->CurveStart(), line = (m_ball->CurveEnd() - start).Normalized();
    m_looseBall = true;
    SalidaPortero(start + line * Dot(Object().Position() - start, line), 1);
}

void PorteroIANuevo::RunOut() {
    const auto distance = [this](Vector3 point) { return Distance(Object().Position(), point); };
    constexpr float SlowBall = 40;
    const bool rolls = !m_ball->FollowsPath() && m_ball->Body().Velocity().Length() < SlowBall;
    if (!m_looseBall) {
        if (distance(m_runTarget) <= 2) {
            LookAtTarget(Ball());
            m_speed = 0;
            m_looseBall = m_runTargetReached = rolls;  // before somebody else has it
        } else {
            LookAtTarget(m_runTarget);
        }
    } else if (m_runTargetReached) {
        m_runTarget = Ball().Flat();
        LookAtTarget(m_runTarget);
        m_speed = 1;
    } else {
        if (!m_catches) LookAtTarget(m_runTarget);
        m_runTargetReached = distance(m_runTarget) <= 2 || rolls;
    }
    constexpr float PickUpDistance = 10;
    if (m_catches || distance(Ball()) > PickUpDistance) return;
    StopPortero();
    m_sideways = 0;
    m_catches = true;
    // His last steps bring his hands to the ball.
    static constexpr Dive PickUp{"CogerSalida", 0, 0.32F, true, 0, "BalonSuelto"};
    constexpr float HandsAhead = 4.4F;
    const Vector3 way = (Ball() - Object().Position()).Flat();
    LookAtTarget(Ball());
    Throw(PickUp);
    Lunge(way.Normalized() * std::max(way.Length() - HandsAhead, 0.0F), PickUp.seconds);
}

// --- saving

void PorteroIANuevo::CalcularInterseccionPorteria() {
    m_timers.Cancel(LanzarParada);  // the ball was headed on, or a header missed it
    const Vector3 start = m_ball->CurveStart(), end = m_ball->CurveEnd(), way = end - start;
    const bool comesToRest = !m_ball->Curve().follows && end.z > GoalLine - 1;  // a push that ends before the line
    // The mouth stays where the goal is, wherever he goes.
    m_mouth->Object().SetPosition(m_goalCentre);
    m_mouth->Object().SetRotation({});
    const auto hit = Physics::RayCast(start, way, way.Length() * 1.5F, Mask(PlayLayer::GoalMouth), Triggers::Include);
    const bool isCleared = way.z > 0;  // from his own line, perhaps
    if (hit && hit->collider == m_mouth && !comesToRest && !isCleared) {
        m_saveTarget = WhereItPasses(m_ball->GetClosestPointFromCurve(hit->point));
        m_mouth->SetEnabled(false);
        CalcularParada();
        return;
    }
    constexpr float RunOutDistance = 30;
    if (!m_parries && end.z > GoalLine - 1 && Distance(end, Object().Position()) <= RunOutDistance) {
        m_looseBall = false;
        SalidaPortero(end, 1);
    }
}

// The place of the path that is right beside him, unless it is over his hands there; or else the last one before the
// line.
Vector3 PorteroIANuevo::WhereItPasses(Vector3 inGoal) const {
    constexpr float BeforeLine = 1.5F, Highest = 10.5F;
    const Vector3 self = Object().Position(), ahead = (Ball() - self).Flat();
    for (const Vector3 point : m_ball->CurvePositions())
        if ((Dot(point - self, ahead) <= 0 && point.y <= Highest) || point.z <= m_goalCentre.z + BeforeLine)
            return point;
    return inGoal;
}

const PorteroIANuevo::Dive& PorteroIANuevo::CalcularTipoParada(float sideways, float height) {
    static constexpr Dive ParryRight{"DespejeDerecha", 7, 0.3F, false, 5.5F},
        ParryLeft{"DespejeIzquierda", 7, 0.3F, false, 5.5F},
        CatchRight{"CogerDerecha", 4, 0.35F, true, 6.5F, "DespejeDerecha.Bajo"},
        CatchLeft{"CogerIzquierda", 4, 0.35F, true, 6.5F, "DespejeIzquierda.Bajo"},
        TipRight{"DespejeCentroDer", 0.5F, 0.525F, false, 0}, TipLeft{"DespejeCentroIzq", 0.5F, 0.525F, false, 0},
        CatchCentre{"CogerCentro", 0, 0.2F, true, 8, "BalonSuelto"};
    const bool right = sideways >= 0;
    const float distance = std::abs(sideways);
    if (distance >= 8) return right ? ParryRight : ParryLeft;
    if (distance >= 5.5F) return right ? CatchRight : CatchLeft;
    if (distance > 4) {
        if (height > 0.8F) return right ? TipRight : TipLeft;
        return right ? CatchRight : CatchLeft;
    }
    if (height > 0.7F) return right ? TipRight : TipLeft;
    return CatchCentre;
}

void PorteroIANuevo::CalcularParada() {
    const Vector3 way = (m_saveTarget - Object().Position()).Flat();
    const float distance = way.Length();
    m_sideways = way.x >= 0 ? distance : -distance;
    m_height = std::clamp(m_saveTarget.y / 10, 0.0F, 1.0F);
    m_dive = &CalcularTipoParada(m_sideways, m_height);
    m_catches = m_dive->catches;
    m_parries = !m_dive->catches;
    m_action = AccionPortero::Parada;
    m_direction = Object().Rotation().Inverse() * way;
    const float wait = m_ball->SecondsTo(m_saveTarget) - m_dive->seconds;
    const float needed = (distance - m_dive->reach) / (wait * (1 + FactorFallo)) / RunSpeed;
    m_speed = needed > 0 ? std::min(needed, 1.0F) : 0;
    if (ForceGoalkeeperCatchFail && m_dive->catches) return;
    const auto dive = [this] {
        if (!m_ball->BallStoped()) Throw(*m_dive);  // else somebody has it
    };
    if (wait > 0)
        m_timers.After(wait, dive, LanzarParada);
    else
        dive();
}

void PorteroIANuevo::Lunge(Vector3 way, float seconds) {
    m_lunge = way / seconds;
    m_timers.After(seconds, [this] { m_lunge = {}; });
}

void PorteroIANuevo::Throw(const Dive& dive) {
    m_reaches = !dive.catches;
    m_timers.Cancel(DisableIK);
    m_timers.After(dive.seconds + 0.25F, [this] { m_reaches = false; }, DisableIK);
    m_awaitsBall = true;
    m_timers.Cancel(BallIsDue);
    m_timers.After(dive.seconds + 0.1F, [this] { m_awaitsBall = false; }, BallIsDue);
    if (!m_motion) return;
    FigureMotion::Options options;
    options.blendSeconds = 0.08F;
    options.staysAtEnd = dive.catches;  // hugging the ball
    options.emptyHanded = dive.emptyHanded;
    options.onEvent = [this](const std::string& event) { OnClipEvent(event); };
    options.onEnd = [this] {
        if (m_conceded)
            Despair();
        else if (!m_ball->BlockBallPosition())
            m_motion->Stop();
    };
    const std::string clip = dive.clip;
    if (dive.highest > 0) {
        const std::string low = clip + ".Bajo", high = clip + ".Alto";
        constexpr float LowHands = 0.7F;
        const float share = std::clamp((m_saveTarget.y - LowHands) / (dive.highest - LowHands), 0.0F, 1.0F);
        if (m_leap.Height() <= 0)  // or he comes down first
            m_leap = {.height = std::max(m_saveTarget.y - dive.highest, 0.0F), .top = dive.seconds};
        constexpr float WayLostByHeight = 0.015F;  // who jumps higher doesn't get quite as far
        const Vector3 back = (Object().Position() - m_saveTarget).Flat().Normalized();
        Lunge(back * (m_leap.height * WayLostByHeight), dive.seconds);
        m_motion->Play({{low, 1 - share}, {high, share}}, std::move(options));
    } else {
        m_motion->Play(clip, std::move(options));
    }
}

void PorteroIANuevo::OnClipEvent(const std::string& event) {
    if (event == "OnParadaFinalizada") {
        if (!m_ball->EnJuego()) {
            StopPortero();
        } else if (m_action != AccionPortero::RecuperarPosicion) {
            constexpr float StillClose = 20;
            m_catches = m_parries = false;
            if (Distance(Object().Position(), Ball()) < StillClose)
                SalidaPortero(Ball(), 1);
            else
                RecuperarPosicion();
        }
    } else if (event == "OnCogerPelotaFinished" && !m_ball->BlockBallPosition()) {
        m_catches = false;
        if (m_motion) m_motion->Play("BalonSuelto", {});
        RecuperarPosicion();
    }
}

void PorteroIANuevo::TryCogerPelota() {
    if (m_ball->BlockBallPosition() || ForceGoalkeeperCatchFail) return;
    TakePose();
    SceneObject* holding = Object().DescendantOptional(m_sideways >= 0 ? "rigPelotaLeft" : "rigPelotaRight");
    if (!holding || Distance(Ball(), holding->Position()) >= CatchDistance) return;
    m_action = AccionPortero::Parada;
    m_catches = false;
    m_ball->NPCGetBall();
    m_ball->Body().SetKinematic(true);
    m_ball->Object().SetParent(holding);
    m_ball->SetBlockBallPosition(true);
    if (m_motion && !m_motion->IsPlaying()) Throw(CalcularTipoParada(0, 0));  // it came to him after his dive
    m_timers.After(0.25F, [this] { ReportCatch(); }, ResultadoCogerPelota);
}

// It gives way a little into his hands, and rests between them. They pull him out of his goal when he fell towards it.
void PorteroIANuevo::HoldBall() {
    const bool holds = m_ball->Object().GetInParents<PorteroIANuevo>() == this;
    if (m_motion) m_motion->SetEmptyHanded(!holds && !m_awaitsBall);
    if (!holds) return;
    m_motion->ApplyPose();
    const Vector3 between =
        Lerp(Object().Descendant("rigPelotaLeft")->Position(), Object().Descendant("rigPelotaRight")->Position(), 0.5F);
    constexpr float CloserEachStep = 0.3F;
    const Vector3 out = Forward * std::max(GoalLine - between.z, 0.0F);
    Object().SetPosition(Object().Position() + out);
    m_ball->Object().SetPosition(Lerp(Ball(), between + out, CloserEachStep));
}

void PorteroIANuevo::ReportCatch() {
    if (!m_ball->EnJuego() || m_ball->Gol()) return;
    m_ball->SetEnJuego(false);
    SoundMNG::Required().SoundUy();
    OvGameEventsMNG::Instance().InsertEvent(OvGameEvents::PorteroParada);
    BocadillosManager::Required().Exclaim(BocadilloPosition());
}

Vector3 PorteroIANuevo::GetDireccionDespeje() const {
    if (!m_parries) return {};
    const SceneObject* aim = m_sideways > 2 ? m_parryRight : m_sideways < -2 ? m_parryLeft : nullptr;
    if (aim) return (aim->Position() - Object().Position()).Normalized();
    return m_height > 0.8F ? Vector3{0, 1, -0.5F} : Forward;
}

// --- between saves

void PorteroIANuevo::RecuperarPosicion() {
    if (m_action == AccionPortero::Salida) StopPortero();
    m_action = AccionPortero::RecuperarPosicion;
    m_mouth->SetEnabled(true);
    m_speed = 1;
}

// He lands first: nobody stands up in the air.
void PorteroIANuevo::OnGoalEvent() {
    StopPortero();
    m_conceded = true;
    if (m_motion && !m_motion->IsPlaying()) Despair();
}
void PorteroIANuevo::Despair(float from) {
    m_motion->Play("GolEncajado", {.staysAtEnd = true, .blendSeconds = from > 0 ? 0 : 0.3F, .from = from});
}

void PorteroIANuevo::StopPortero() {
    m_action = AccionPortero::Idle;
    m_looseBall = m_runTargetReached = false;
    m_speed = 0;
    m_direction = {};
}

}  // namespace kickvane
