/*
 * Turns a swipe over the ground into a target for the ball. OnFrame runs a state machine: Idle
 * waits for a press, Began looks for the launcher's collider beneath it, Moved gathers ground
 * points, and Ended accepts or drops the swipe. Accept turns the last point into m_target and then
 * tells the BallShooter on the same object. Shoot takes ready-made points instead of a finger, but
 * they pass the same CheckSpline and Accept. ShootEnabled gates both ways in.
 */
#include "game/Plays/TouchSwipeLauncher.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/Tween.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/CameraPivotRotation.h"
#include "game/Plays/PlayLayers.h"
#include "game/Plays/SlowSwipeHint.h"
#include "game/Plays/Surroundings.h"
#include "game/Plays/SwipeTrail.h"
#include "game/Presentation/RMath.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(TouchSwipeLauncher);

namespace {

constexpr float MaxShotSeconds = 2.5F, MinShotSeconds = 0.15F;
constexpr float BaseReach = 110;
constexpr float PointSpacing = 2;
constexpr float MostCrooked = 1.15F;  // length of the swipe in lengths of its chord
constexpr float RayLength = 5000;

// Gives nullopt both when the ray misses the layer and when there is no main camera, so callers
// treat the two alike.
std::optional<CastHit> HitUnderFinger(PlayLayer layer, Vector2 pixels = Input::Position()) {
    const Camera* camera = Camera::Main();
    if (!camera) return std::nullopt;
    const Ray ray = camera->RayThrough(pixels);
    return Physics::RayCast(ray.origin, ray.direction, RayLength, Mask(layer), Triggers::Include);
}

}  // namespace

void TouchSwipeLauncher::DescribeFields(FieldList& fields) {
    fields("useMinTime", UseMinTime);
    fields("lineLeft", m_lineLeft);
    fields("lineRight", m_lineRight);
    fields.Optional("triangle", m_triangle);
    fields("scaleCurve", m_scaleCurve);
}

void TouchSwipeLauncher::OnStart() {
    // Vision 0 gives MinAngle, 100 gives MaxAngle and 50 the middle. Remap doesn't clamp, so a
    // Vision beyond 100 widens the cone further.
    m_coneAngle = RMath::Remap(Surroundings::Vision(), 0, 100, MinAngle, MaxAngle);
    if (m_triangle && m_triangle->Parent() && !m_scaleCurve.IsEmpty())
        m_triangle->Parent()->SetLocalScale({m_scaleCurve.At(m_coneAngle), 1, 1});
    InitSwipe();
}

void TouchSwipeLauncher::InitSwipe() {
    m_finished = false;
    m_state = BallMouseState::Idle;
    // A sixth of the screen's height, but at least 100 pixels: 1080 gives 180, while 480 gives 100
    // instead of 80.
    m_leastPixels = std::max(static_cast<float>(Screen::Height()) / 6, 100.0F);
    m_reach = Surroundings::Power() + BaseReach;
    // The lines are turned by the same angle that CheckShootZone tests, so a change to the cone
    // must reach both.
    if (m_lineLeft) m_lineLeft->SetLocalEuler({0, m_coneAngle, 0});
    if (m_lineRight) m_lineRight->SetLocalEuler({0, -m_coneAngle, 0});
}

void TouchSwipeLauncher::ShowAim(bool shown) {
    if (m_lineLeft) m_lineLeft->SetActive(shown);
    if (m_lineRight) m_lineRight->SetActive(shown);
}

// --- the finger

void TouchSwipeLauncher::OnFrame() {
    if (!ShootEnabled) return;
    switch (m_state) {
        case BallMouseState::Idle:
            if (!Input::PressBegan() || Get<BallShooter>()->isBallMoving()) return;
            m_state = BallMouseState::Began;
            if (auto* trail = Get<SwipeTrail>()) trail->InitSwipeTrail();
            TryBegin();
            break;
        case BallMouseState::Began:
            // A press that has hit no trigger yet is tried again each frame, so the finger may
            // slide onto the launcher.
            TryBegin();
            break;
        case BallMouseState::Moved:
            if (Input::IsPressed()) {
                Follow();
            } else {
                bTouchBussy = false;
                m_state = BallMouseState::Ended;
                CatchUp();
            }
            break;
        case BallMouseState::Ended:
            Finish();
            break;
    }
}

void TouchSwipeLauncher::TryBegin() {
    if (!Input::IsPressed()) {
        m_state = BallMouseState::Idle;
        m_shooting = false;
        return;
    }
    // Taken anew on each try, so distances count from where the finger met the launcher and not
    // from where it first touched.
    m_firstPosition = Input::Position();
    const auto hit = HitUnderFinger(PlayLayer::Triggers);
    if (!hit) return;
    // Another trigger under the finger ends the attempt, and only a new press starts the next one.
    // A miss, just above, leaves the state at Began.
    if (hit->collider->Name() != "touchLauncher" || m_shooting) {
        m_state = BallMouseState::Idle;
        m_shooting = false;
        return;
    }
    m_points.clear();
    bTouchBussy = m_shooting = true;
    m_startTime = Clock::Time();
    m_state = BallMouseState::Moved;
}

void TouchSwipeLauncher::Follow() {
    const auto seconds = static_cast<float>(Clock::Time() - m_startTime);
    if (seconds > MaxShotSeconds) {
        Cancel();
        return;
    }
    const float pixels = Distance(m_firstPosition, Input::Position());
    // Too fast means over a quarter of the screen's height in less than 0.15 seconds: on a height
    // of 1080, more than 270 pixels.
    if (UseMinTime && seconds < MinShotSeconds && pixels > static_cast<float>(Screen::Height() / 4)) {
        Cancel();
        RefuseTooFast();
        return;
    }
    if (const auto hit = HitUnderFinger(PlayLayer::SwipeGround); hit && m_shooting) {
        if (auto* trail = Get<SwipeTrail>()) trail->AddSwipePoint(hit->point);
        // Nothing is recorded until the finger has gone m_leastPixels. The first three points need
        // no spacing, so that a short swipe can still reach the three that Accept asks for; later
        // ones must lie more than PointSpacing from the last.
        if (pixels > m_leastPixels && (m_points.size() < 3 || Distance(m_points.back(), hit->point) > PointSpacing))
            m_points.push_back(hit->point);
    }
    if (!CheckSpline()) Cancel();
}

// Where frames are few a whole swipe may pass between two of them. It counts as the straight line that it was.
void TouchSwipeLauncher::CatchUp() {
    const Vector2 last = Input::Position();
    // Three points are enough for Accept, and a movement within a quarter of the screen's height
    // is too short to be rebuilt.
    if (m_points.size() >= 3 || Distance(m_firstPosition, last) <= static_cast<float>(Screen::Height() / 4)) return;
    if (UseMinTime) {
        Cancel();
        return RefuseTooFast();
    }
    m_points.clear();
    // Samples only the last part of the line: from pixel height 100 to 500 these are 380, 440 and
    // 500. If one of them misses the ground, fewer than three points remain and Accept refuses.
    for (const float part : {0.7F, 0.85F, 1.0F})
        if (const auto hit = HitUnderFinger(PlayLayer::SwipeGround, Lerp(m_firstPosition, last, part)))
            m_points.push_back(hit->point);
}

// Only marks the swipe. Finish runs in a later frame, sees the flag, skips Accept and resets the
// state for the next press.
void TouchSwipeLauncher::Cancel() {
    m_cancelled = true;
    m_state = BallMouseState::Ended;
}

void TouchSwipeLauncher::Finish() {
    if (!m_cancelled) Accept();
    m_shooting = m_cancelled = false;
    m_state = BallMouseState::Idle;
    if (auto* trail = Get<SwipeTrail>()) trail->FadeTo(0, 0.5F);
}

// --- the target

bool TouchSwipeLauncher::Accept() {
    // The direction is judged by the last point alone; the points before it matter only for their
    // number here and for straightness in CheckSpline.
    if (m_points.size() < 3 || !CheckShootZone(m_points.back())) return false;
    const Vector3 ball = Object().Position(), way = m_points.back() - ball;
    // Keeps the swipe's direction but cuts its length to m_reach. With Power 50 the reach is 160,
    // so a swipe that ends 200 away aims at 160.
    m_target = ball + way.Normalized() * std::min(m_reach, way.Length());
    m_target.y += 0.25F;
    // Replaces the target set above, reach included, if the swipe ends near enough to the goal. It
    // must come before BallShooter is told.
    if (FindsGoal) AimIntoGoal(m_points.back());
    m_finished = true;
    ShowAim(false);
    Get<BallShooter>()->OnTouchSwipeFinished();
    bTouchBussy = true;
    return true;
}

// The goal lies towards negative z. A swipe that ends before NearLine leaves m_target as it was.
void TouchSwipeLauncher::AimIntoGoal(Vector3 swipeEnd) {
    constexpr float NearLine = -66, BehindLine = -85, BesideKeeper = 8.5F, BesidePost = 12.5F, BelowBar = 6;
    if (swipeEnd.z > NearLine) return;
    const Vector3 ball = Object().Position(), way = swipeEnd - ball;
    // Extends the line from ball to swipe end as far as BehindLine. From x 0, z -45 through x 4, z
    // -70 it arrives at 4 * -40 / -25 = 6.4, which the next line moves out to 8.5; copysign keeps
    // the side.
    const float x = ball.x + way.x * (BehindLine - ball.z) / way.z;
    const float place = std::copysign(std::clamp(std::abs(x), BesideKeeper, BesidePost), x);
    m_target = {place, std::clamp(swipeEnd.y, 1.0F, BelowBar), BehindLine};
}

bool TouchSwipeLauncher::Shoot(std::vector<Vector3> groundPoints) {
    if (!ShootEnabled || Get<BallShooter>()->isBallMoving()) return false;
    m_points = std::move(groundPoints);
    // An empty list passes CheckSpline, which lets three or fewer points through; Accept then
    // refuses it.
    const bool accepted = CheckSpline() && Accept();
    bTouchBussy = false;
    return accepted;
}

bool TouchSwipeLauncher::CheckShootZone(Vector3 target) {
    const SceneObject* launcher = Object().Parent();
    if (!launcher) return true;
    // Measured from the launcher against its forward axis, because shots go out behind it. Without
    // a parent there is no cone, and every target passes.
    const bool inside = AngleBetween(target - launcher->Position(), -launcher->ForwardAxis()) <= m_coneAngle;
    if (!inside && m_triangle)
        if (auto* flash = m_triangle->Get<Tween>()) {
            // Back to the start first, so that a second refusal flashes again in full.
            flash->JumpToStart();
            flash->PlayForward();
        }
    return inside;
}

// Over the ground: where the finger climbs up the goal it is still a straight swipe.
float TouchSwipeLauncher::SwipeLength() const {
    float length = 0;
    for (std::size_t i = 1; i < m_points.size(); ++i) length += (m_points[i] - m_points[i - 1]).Flat().Length();
    return length;
}

bool TouchSwipeLauncher::CheckSpline() const {
    // Up to three points count as straight. Beyond that the path may be 15 percent longer than its
    // chord: 23 for a chord of 20.
    return m_points.size() <= 3 || SwipeLength() <= MostCrooked * (m_points.back() - m_points.front()).Flat().Length();
}

// --- too fast

void TouchSwipeLauncher::RefuseTooFast() {
    ShootEnabled = false;
    if (const SceneObject* launcher = Object().Parent())
        if (auto* pivot = launcher->GetInChildren<CameraPivotRotation>(true)) pivot->SetEnabled(false);
    SlowSwipeHint::Show(*this, &TouchSwipeLauncher::KillPopUp);
    constexpr float HintSeconds = 10;
    After(HintSeconds, &TouchSwipeLauncher::KillPopUp);
}

void TouchSwipeLauncher::KillPopUp() {
    // Drops the pending timer, which could otherwise close a later hint too early.
    CancelAfter(&TouchSwipeLauncher::KillPopUp);
    SlowSwipeHint::Dismiss();
    ShootEnabled = true;
    if (!Surroundings::MayTurnCamera()) return;
    if (const SceneObject* launcher = Object().Parent())
        if (auto* pivot = launcher->GetInChildren<CameraPivotRotation>(true)) pivot->SetEnabled(true);
}

}  // namespace kickvane
