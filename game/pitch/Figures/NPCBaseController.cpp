#include "game/pitch/Figures/NPCBaseController.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Scenes.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/BocadillosManager.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Figures/CharacterIdentityEntity.h"
#include "game/pitch/Figures/FigureMotion.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/system/Basics/RMath.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(NPCBaseController);

namespace {
constexpr float DeepestHeader = 30;
constexpr float GoalLineTarget = -82;
constexpr float FieldLeft = -143, FieldRight = 143, FieldNear = 358, FieldFar = -84;
constexpr std::array BaseActions{ActionType::ActionAwaiting, ActionType::ActionShoot, ActionType::ActionPursueBall,
                                 ActionType::ActionMoveToLookingAtBall};
}  // namespace

void NPCBaseController::DescribeFields(FieldList& fields) {
    fields("info", m_info);
    fields("defaultIA", m_default);
    fields("stopDistance", StopDistance);
    fields("IAOverwriteConfiguration", m_overwriteConfiguration);
}

void NPCBaseController::Init() {
    m_info.name = Name();
    m_startPosition = Object().Position();
    m_startRotation = Object().Rotation();
    SetupNulls();
    SetupIA();
    if (auto* motion = Object().GetInChildren<FigureMotion>(true); motion && m_info.team == NpcTeam::Defensor)
        motion->SetLegs(FigureMotion::Legs::Defender);
    if (Name() != "PlayerPrincipal") MaterialsMNG::Required().SetupEquipacion(Object(), m_info.number, m_info.team);
}

void NPCBaseController::SetupNulls() {
    m_goal = Scenes::Find("PorteriaReference");
    m_keeper = ComponentOf<PorteroIANuevo>(Scenes::FindTagged(PlayTag::Keeper));
    m_celebrations.clear();
    if (const SceneObject* places = Scenes::FindTagged(PlayTag::Celebrations))
        for (SceneObject* place : places->Children()) m_celebrations.emplace_back(place);
}

void NPCBaseController::SetupIA() {
    // Actions that only the play gives him come first.
    std::vector<ActionType> actions(BaseActions.begin(), BaseActions.end());
    std::size_t place = 0;
    for (const IAConfigure& one : m_overwriteConfiguration)
        if (std::ranges::find(actions, one.IA) == actions.end())
            actions.insert(actions.begin() + static_cast<std::ptrdiff_t>(place++), one.IA);
    for (const ActionType type : actions) {
        const IAConfigure* configuration = nullptr;  // the last one counts
        for (const IAConfigure& one : m_overwriteConfiguration)
            if (one.IA == type) configuration = &one;
        std::unique_ptr<IAStatus> state = IAStatus::Make(type);
        if (!state) continue;
        state->Configure(configuration, *this);
        addIAState(std::move(state));
    }
    IAComunicator::Instance().AddNpc(*this);
    if (m_default != ActionType::None) {
        m_defaultStatus = m_default;
        ForceState(m_default);
    }
}

void NPCBaseController::Reset() {
    Object().SetPosition(m_startPosition);
    Object().SetRotation(m_startRotation);
    InCollision = InOffside = false;
    m_timers.Clear();
    ResetStatus(m_defaultStatus);
    m_mover->ResetAnimatorValues();
    ShowCharacterIdentityEntity();
}

void NPCBaseController::NPCUpdate() {
    m_timers.Step();
    if (CurrentState()) CurrentState()->checkWorld(*this);
    if (CurrentState()) CurrentState()->updateIA(*this);
}

void NPCBaseController::IWantTheBall(float aggroDifference) {
    velocityForced = aggroDifference;
    if (const Meeting meeting = getBestPosition2Ball(); meeting.known) m_mover->destIAPosition = meeting.target;
    setTransition(IATransition::IWantTheBall);
}

bool NPCBaseController::LeavesBall() const { return LeavesShot && m_ball->FollowsPath(); }

// --- contacts

void NPCBaseController::HandleOnTriggerEnter(Collider& other) {
    if (other.Object().Tag() == PlayTag::Ball) {
        // Who can't control it lets it pass, or it would hang at him.
        if (m_ball->BallLaunched() && m_ball->IsPlayable() && !m_ball->BallStoped() &&
            FindState(ActionType::ActionControlBall) && !LeavesBall())
            TakeBall();
        return;
    }
    if (other.Object().Tag() != PlayTag::Player || InCollision || other.Object().Parent() == &Object()) return;
    if (auto* footballer = other.Object().GetInParents<NPCBaseController>()) {
        LastNpcCollided = &footballer->Object();
        IAComunicator::Instance().OnNpcCollision(*this, *footballer);
    }
}

void NPCBaseController::TakeBall() {
    m_ball->NPCGetBall();
    m_ball->Body().SetKinematic(true);
    setTransition(IATransition::IGetTheBall);
    IAComunicator::Instance().SayOtherTeam(m_info.team, IATransition::ILostTheBall);
    if (m_keeper) m_keeper->RecuperarPosicion();
    if (!InOffside) IAComunicator::Instance().ResetOffside();
}

void NPCBaseController::Report(OvGameEvents kind) const {
    OvGameEventsMNG::Instance().InsertEvent(kind);
    BocadillosManager::Required().Exclaim(BocadilloPosition());
}

void NPCBaseController::ReportPass(float delay) const {
    auto pass = std::make_shared<OvGameEvent>(OvGameEvents::Pase);
    pass->DistanceBall = Distance(m_ball->CurveStart(), m_ball->CurveEnd()) / UnitsPerMetre;
    pass->DistanceToTarget = Distance(Object().Position(), PorteriaPosition());
    if (pass->DistanceToTarget <= Surroundings::MaxShootDistance())
        pass->priority = 4;  // the shot decides
    else
        pass->Delay = delay;
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    const bool isRebound = arbiter.IsQueued(OvGameEvents::PorteroDespeje) || arbiter.IsQueued(OvGameEvents::Poste);
    arbiter.InsertEvent(std::move(pass));
    if (!isRebound) BocadillosManager::Required().Exclaim(BocadilloPosition());
}

void NPCBaseController::EnableColliders(bool enabled) {
    for (const char* name : {"NpcTrigger", "NpcCollision"}) Find<Collider>(name)->SetEnabled(enabled);
}

// --- places

Vector3 NPCBaseController::PorteriaPosition() const { return m_goal->Position(); }
Vector3 NPCBaseController::BocadilloPosition() const { return Child("BocadilloPosition")->Position(); }

bool NPCBaseController::CheckLimitesCampo() const {
    const Vector3 place = Object().Position();
    return place.z > FieldFar && place.z < FieldNear && place.x > FieldLeft && place.x < FieldRight;
}

Vector3 NPCBaseController::CalculateShootTarget(float shootPrecision) const {
    const Vector3 goal = PorteriaPosition(), self = Object().Position();
    const Vector3 keeper = m_keeper ? m_keeper->Object().Position() : goal;
    const auto covered = [&](float post) { return AngleBetween(keeper - self, Vector3{post, 0, goal.z} - self); };
    // To the post that the keeper covers less.
    const bool towardsLess = covered(goal.x + PostDistance) < covered(goal.x - PostDistance);
    const float base = towardsLess ? goal.x - PostDistance + 2 : goal.x + PostDistance - 2;
    const float inwards = towardsLess ? 1 : -1;
    const float off = std::abs(shootPrecision);
    if (off <= 0.03F) return {base, Random::Real(7.5F, 8.75F), GoalLineTarget};
    if (off <= 0.525F)
        return {RMath::Remap(off, 0.03F, 0.525F, base + inwards, base + 7 * inwards), Random::Real(5, 8),
                GoalLineTarget};
    return {RMath::Remap(off, 0.525F, 2.53F, base - 4 * inwards, base - 10 * inwards), Random::Real(5, 13),
            GoalLineTarget};
}

Vector3 NPCBaseController::CalcularDireccionDisparo() const {
    const Vector3 goal = PorteriaPosition(), self = Object().Position();
    const float aside = goal.x - self.x;
    float low = goal.x - PostDistance + 0.2F * aside, high = goal.x + PostDistance + 0.2F * aside;
    const float width = (high - low) * 3 / 5;
    if (m_keeper && m_keeper->Object().Position().x < goal.x)
        low += width;
    else
        high -= width;
    const float least = std::abs(aside) < PostDistance ? 20.0F : 0.0F;
    const float half = (self.z - goal.z) * 0.5F;
    const float depth = half < least ? least : std::min(half, DeepestHeader);
    const float factor = FactorFalloAttacks;
    const float x = Random::Real(low * factor, high * factor);
    return {x, 0, Random::Real(factor * (goal.z - depth), goal.z - depth / 3)};
}

float NPCBaseController::RoomBeside(const BezierPath& path, float length) const {
    constexpr float HeadHeight = 9;
    const std::vector<NPCBaseController*> all = Scenes::FindComponents<NPCBaseController>();
    float room = std::numeric_limits<float>::max();
    for (float way = 0; way < length; ++way) {
        const Vector3 point = path.PointAtLength(way);
        if (point.y >= HeadHeight) break;
        for (const NPCBaseController* other : all)
            if (other != this) room = std::min(room, Distance(point.Flat(), other->Object().Position().Flat()));
    }
    return room;
}

ShotCurve::Effect NPCBaseController::CalculateBow(Vector3 ball, Vector3 target, float seconds) const {
    constexpr float Room = 3, Wider = 2, Widest = 12;
    ShotCurve::Effect best;
    float most = -1;
    for (float bow = 0; bow <= Widest && most < Room; bow += Wider)
        for (const float side : {1.0F, -1.0F}) {
            const ShotCurve::Effect effect{.distance = bow, .direction = side};
            const ShotCurve curve = ShotCurve::ShootCurveGeneration(ball, target, effect, {});
            const float room = RoomBeside(curve.path, std::min(curve.speed * seconds, curve.path.Length()));
            if (room > most) best = effect;
            most = std::max(most, room);
        }
    return best;
}

Vector3 NPCBaseController::CalculateClearance(Vector3 ball) const {
    constexpr float Room = 7, Turn = 6, MostTurn = 60;
    const auto roomTo = [&](Vector3 target) {
        const BezierPath path = ShotCurve::CreateCurve(ball, target, {}, false).path;
        return std::min(RoomBeside(path, path.Length()), Room);
    };
    Vector3 best;
    float most = -1;
    for (float turn = 0; turn <= MostTurn && most < Room; turn += Turn)
        for (const float side : {turn, -turn}) {
            const Vector3 target = Object().Position().Flat() + Quaternion::Yaw(side) * Forward * ClearanceLength;
            const float room = roomTo(target);
            if (room > most) best = target;
            most = std::max(most, room);
        }
    return best;
}

Vector3 NPCBaseController::GetClosestCelebrationTarget() const {
    Vector3 closest;
    float least = std::numeric_limits<float>::max();
    for (const Ref<SceneObject>& place : m_celebrations) {
        if (!place) continue;
        const float distance = Distance(place->Position(), Object().Position());
        if (distance >= least) continue;
        least = distance;
        closest = place->Position();
    }
    return closest;
}

// --- marker

void NPCBaseController::SetCharacterIdentityEntity(CharacterIdentityEntity* marker) { m_marker = marker; }
void NPCBaseController::ShowCharacterIdentityEntity() {
    if (m_marker) m_marker->Object().SetActive(true);
}

void NPCBaseController::HideCharacterIdentityEntity() {
    if (m_marker) m_marker->Object().SetActive(false);
}

}  // namespace kickvane
