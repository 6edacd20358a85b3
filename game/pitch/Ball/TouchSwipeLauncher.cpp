#include "game/pitch/Ball/TouchSwipeLauncher.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Tween.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/SwipeTrail.h"
#include "game/pitch/Basics/BocadillosManager.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Figures/CharacterIdentityEntity.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/system/Basics/RMath.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(TouchSwipeLauncher);

namespace {

constexpr float MaxShotSeconds = 2.5F, MinShotSeconds = 0.15F;
constexpr float BaseReach = 110;
constexpr float PointSpacing = 2;
constexpr float MostCrooked = 1.15F;  // length of the swipe in lengths of its chord
constexpr float RayLength = 5000;

std::optional<CastHit> HitUnder(Vector2 pixel, PlayLayer layer) {
    const Ray ray = Camera::Main()->RayThrough(pixel);
    return Physics::RayCast(ray.origin, ray.direction, RayLength, Mask(layer), Triggers::Include);
}

// The grass at his feet and the number over his head are as much his as his body. Where the goal is behind it, a finger
// beside it means the goal.
const NPCBaseController* TeammateUnder(Vector2 pixel, Vector3 ground, bool atGoal) {
    constexpr float AtHisFeet = 4.5F;
    const auto hit = HitUnder(pixel, PlayLayer::Footballers);
    const auto* footballer = hit ? hit->collider->Object().GetInParents<NPCBaseController>() : nullptr;
    if (footballer && footballer->Info().team == NpcTeam::Atacante) return footballer;
    for (const auto& mate : IAComunicator::Instance().GetTeamInfo(NpcTeam::Atacante).allNpcs) {
        const auto* marker = mate ? mate->Object().GetInChildren<CharacterIdentityEntity>() : nullptr;
        if (!marker) continue;
        const bool atFeet = Distance(mate->Object().Position().Flat(), ground.Flat()) < AtHisFeet;
        if (atFeet || marker->IsMateUnder(pixel, atGoal)) return mate.Get();
    }
    return nullptr;
}

}  // namespace

void TouchSwipeLauncher::DescribeFields(FieldList& fields) {
    fields("useMinTime", UseMinTime);
    fields("lineLeft", m_lineLeft);
    fields("lineRight", m_lineRight);
    fields("triangle", m_triangle);
    fields("scaleCurve", m_scaleCurve);
}

void TouchSwipeLauncher::OnStart() {
    m_coneAngle = RMath::Remap(Surroundings::Vision(), 0, 100, MinAngle, MaxAngle);
    m_triangle->Parent()->SetLocalScale({m_scaleCurve.At(m_coneAngle), 1, 1});
    InitSwipe();
}

void TouchSwipeLauncher::InitSwipe() {
    m_state = BallMouseState::Idle;
    m_heedsFrom = Clock::RealTime() + SecondsToLook;
    m_reach = Surroundings::Power() + BaseReach;
    m_lineLeft->SetLocalEuler({0, m_coneAngle, 0});
    m_lineRight->SetLocalEuler({0, -m_coneAngle, 0});
}

// The window may change its size while a play waits.
float TouchSwipeLauncher::MinDistance() const { return std::max(static_cast<float>(Screen::Height()) / 6, 100.0F); }

float TouchSwipeLauncher::LeftToLook() const {
    return std::max(static_cast<float>((m_heedsFrom - Clock::RealTime()) / SecondsToLook), 0.0F);
}

void TouchSwipeLauncher::ShowAim(bool shown) {
    m_lineLeft->SetActive(shown);
    m_lineRight->SetActive(shown);
}

// --- the finger

void TouchSwipeLauncher::UsingMouseInputs() {
    if (IsSwipeFinished()) return;
    // The finger holds a card, or answers a question that lies over the pitch.
    if (!ShootEnabled || Clock::IsHeld()) return Cancel();
    if (Input::PressBegan() && Input::Time() < m_heedsFrom)
        m_state = BallMouseState::Cancelled;
    else if (Input::PressBegan() && !Require<BallShooter>().isBallMoving())
        Begin();
    else if (m_state == BallMouseState::Moved)
        Follow();  // also in the frame of the release, which may hold most of a quick swipe
    else if (!Input::IsPressed())
        m_state = BallMouseState::Idle;
}

bool TouchSwipeLauncher::GoesUp() const {
    const Vector2 way = Input::Position() - m_firstPosition;
    return way.y > std::abs(way.x);
}

void TouchSwipeLauncher::Begin() {
    m_firstPosition = m_lastPosition = Input::Position();
    const auto hit = HitUnder(m_firstPosition, PlayLayer::Triggers);
    const bool onBall = hit && hit->collider->Name() == "touchLauncher";
    m_state = onBall ? BallMouseState::Moved : BallMouseState::Began;
    if (!onBall) return;
    BocadillosManager::Required().HideAll();
    Require<SwipeTrail>().InitSwipeTrail();
    m_points.clear();
    m_fingerWay = 0;
    m_startTime = Clock::Time();
}

void TouchSwipeLauncher::Follow() {
    const auto seconds = static_cast<float>(Clock::Time() - m_startTime);
    if (Input::IsLost()) return Cancel();
    if (seconds > MaxShotSeconds) return Refuse();
    // A quick swipe is over within a few frames, on a slow machine within one: all of its way counts.
    for (const Vector2 place : Input::Way()) {
        const Vector2 from = std::exchange(m_lastPosition, place), way = place - from;
        m_fingerWay += way.Length();
        constexpr float PointsInLeastSwipe = 8;
        const float steps = std::max(std::ceil(way.Length() * PointsInLeastSwipe / MinDistance()), 1.0F);
        for (float step = 1; step <= steps; ++step) AddPoint(from + way * (step / steps));
    }
    if (!CheckSpline() && !ClimbsGoal()) return Refuse();
    if (Input::IsPressed()) return;
    const float pixels = Distance(m_firstPosition, m_lastPosition);
    if (UseMinTime && seconds < MinShotSeconds && pixels > static_cast<float>(Screen::Height() / 4))
        return RefuseTooFast();
    AimAtTeammate();
    if (!Accept()) Refuse();
}

// Who swipes a pass onto a team-mate means him, and not the grass far behind. Only a corner has to come down there, for
// a header. All of the swipe turns to him, so that a straight one stays straight.
void TouchSwipeLauncher::AimAtTeammate() {
    if (m_points.empty() || !RunningPlay::Required().IsPass()) return;
    const NPCBaseController* mate = TeammateUnder(m_lastPosition, m_points.back(), IsAtGoal(m_points.back()));
    if (!mate) return;
    const Vector3 ball = Object().Position(), drawn = m_points.back() - ball,
                  turn = mate->Object().Position().Flat() - m_points.back();
    for (Vector3& point : m_points) point += turn * (Dot(point - ball, drawn) / Dot(drawn, drawn));
}

void TouchSwipeLauncher::AddPoint(Vector2 pixel) {
    const auto hit = HitUnder(pixel, PlayLayer::SwipeGround);
    if (!hit) return;
    Require<SwipeTrail>().AddSwipePoint(hit->point);
    if (Distance(m_firstPosition, pixel) <= MinDistance()) return;
    // The last point is always where the finger is; it stays once the finger is far enough from the one before.
    const std::size_t count = m_points.size();
    if (count >= 3 && Distance(m_points[count - 2], hit->point) <= PointSpacing) m_points.pop_back();
    m_points.push_back(hit->point);
}

// He sees where a swipe belongs.
void TouchSwipeLauncher::Refuse() {
    auto& flash = m_triangle->Require<Tween>();
    flash.JumpToStart();
    flash.PlayForward();
    Cancel();
}

void TouchSwipeLauncher::Cancel() {
    m_state = Input::IsPressed() ? BallMouseState::Cancelled : BallMouseState::Idle;
    Require<SwipeTrail>().FadeTo(0, 0.5F);
}

// --- the target

bool TouchSwipeLauncher::Accept() {
    if (m_points.size() < 3 || !CheckShootZone(m_points.back())) return false;
    const Vector3 ball = Object().Position(), way = m_points.back() - ball;
    m_target = ball + way.Normalized() * std::min(m_reach, way.Length());
    m_target.y += 0.25F;
    m_state = BallMouseState::Ended;
    ShowAim(false);
    Require<SwipeTrail>().FadeTo(0, 0.5F);
    Require<BallShooter>().OnTouchSwipeFinished();
    return true;
}

bool TouchSwipeLauncher::Shoot(std::vector<Vector3> groundPoints) {
    if (!ShootEnabled || Require<BallShooter>().isBallMoving()) return false;
    m_points = std::move(groundPoints);
    return CheckSpline() && Accept();
}

bool TouchSwipeLauncher::CheckShootZone(Vector3 target) const {
    const SceneObject& launcher = *Object().Parent();
    return AngleBetween(target - launcher.Position(), -launcher.ForwardAxis()) <= m_coneAngle;
}

// Over the ground: where the finger climbs up the goal it is still a straight swipe.
float TouchSwipeLauncher::SwipeLength() const {
    float length = 0;
    for (std::size_t i = 1; i < m_points.size(); ++i) length += (m_points[i] - m_points[i - 1]).Flat().Length();
    return length;
}

bool TouchSwipeLauncher::CheckSpline() const {
    return m_points.size() <= 3 || SwipeLength() <= MostCrooked * (m_points.back() - m_points.front()).Flat().Length();
}

// Seen from the side, the finger's straight way up the goal is crooked only over the ground. It has to end there.
bool TouchSwipeLauncher::ClimbsGoal() const {
    constexpr float AlmostStraight = 1.05F;
    return m_fingerWay <= AlmostStraight * Distance(m_firstPosition, m_lastPosition) &&
           (Input::IsPressed() || IsAtGoal(m_points.back(), PostDistance));
}

// --- too fast

void TouchSwipeLauncher::RefuseTooFast() {
    Cancel();
    ShootEnabled = false;
    OvPopUpMNG::Required().ShowPopUpOkCustomBackgroundColor(
        Localized("K_MoveSlowly"), "", Localized("K_ACCEPT"),
        [self = Ref<TouchSwipeLauncher>(this)](PopUpButtons) {
            self ? self->OnPopUpOK() : OvPopUpMNG::Required().DismissPopUp();
        },
        0, 0, 0, 0);
    constexpr float HintSeconds = 10;
    After(HintSeconds, &TouchSwipeLauncher::KillPopUp);
}

void TouchSwipeLauncher::OnPopUpOK() {
    KillPopUp();
    CancelAfter(&TouchSwipeLauncher::KillPopUp);
}

void TouchSwipeLauncher::KillPopUp() {
    OvPopUpMNG::Required().DismissPopUp();
    ShootEnabled = true;
}

void TouchSwipeLauncher::InitDebugMaxDistance() {
    const SceneObject& launcher = *Object().Parent();
    auto& trail = Require<SwipeTrail>();
    trail.InitDebugTrail();
    for (const float angle : {m_coneAngle, 0.0F, -m_coneAngle})
        trail.AddSwipePoint(launcher.Position() + Quaternion::Yaw(angle) * launcher.ForwardAxis() * -m_reach);
}

}  // namespace kickvane
