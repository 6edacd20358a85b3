#include "game/pitch/Cameras/CameraFollowBall.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/RunningPlay.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Cameras/CameraPinchZoom.h"
#include "game/pitch/Cameras/CameraPivotRotation.h"
#include "game/pitch/Cameras/CloseUp.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CameraFollowBall);

namespace {
constexpr float Chest = 5;
constexpr float DuelLens = 18, ChaseLens = 32, WidestLens = 64;  // degrees from the lower to the upper edge
constexpr float Margin = 0.75F;                                  // of the picture, in which ball and keeper stay

float LensOf(float halfTangent) { return 2 * std::atan(halfTangent) / DegreesToRadians; }

Vector3 Towards(Vector3 from, Vector3 to, float distance) {
    const float whole = Distance(from, to);
    return whole > 0 ? from + (to - from) * std::min(distance / whole, 1.0F) : to;
}
}  // namespace

void CameraFollowBall::DescribeFields(FieldList& fields) {
    fields("height", CameraHeight);
    fields("depth", CameraDepth);
    fields("celebrationHeight", m_celebrationHeight);
}

void CameraFollowBall::OnCreated() {
    m_defaultHeight = CameraHeight;
    m_defaultDepth = CameraDepth;
    m_camera = Get<Camera>();
}

void CameraFollowBall::OnStart() {
    m_ball = ComponentOf<BallShooter>(Scenes::FindTagged(PlayTag::Ball));
    m_ball->lUpdateIADelegate.AddOnce(this, &CameraFollowBall::HandleBallLaunched);
    OvGameEventsMNG& arbiter = OvGameEventsMNG::Instance();
    arbiter.OnGoalEventInsertedCallback.AddOnce(this, &CameraFollowBall::HandleGoalEvent);
    arbiter.OnFailEventInsertedCallback.AddOnce(this, &CameraFollowBall::HandleJugadaFinalizada);
    arbiter.OnResultCallback.AddOnce(this, &CameraFollowBall::HandleResult);
}

void CameraFollowBall::OnDisabled() {
    if (m_ball) m_ball->lUpdateIADelegate.RemoveAllOf(this);
    OvGameEventsMNG::Instance().OnGoalEventInsertedCallback.RemoveAllOf(this);
    OvGameEventsMNG::Instance().OnFailEventInsertedCallback.RemoveAllOf(this);
    OvGameEventsMNG::Instance().OnResultCallback.RemoveAllOf(this);
}

void CameraFollowBall::UseDefaults() {
    CameraHeight = m_defaultHeight;
    CameraDepth = m_defaultDepth;
    m_mate = nullptr;
}

void CameraFollowBall::HandleBallLaunched() {
    Require<CameraPivotRotation>().SetEnabled(false);
    Require<CameraPinchZoom>().SetEnabled(false);
    const NPCBaseController* kicker = m_ball->Kicker();
    const bool clears = kicker && kicker->Info().team == NpcTeam::Defensor;
    m_shot = clears ? Shot::None : Shot::Ball;
    if (clears) return;
    m_shooter = m_ball->Kicker();
    UseDefaults();
}

// Whoever let a chance go is seen while it's told.
void CameraFollowBall::HandleResult(int) {
    const ResultTypes result = OvGameEventsMNG::Instance().Result();
    const bool missed = result >= ResultTypes::Enemigo && result < ResultTypes::FueraJuego;
    if (!missed || !m_shooter || !Surroundings::IsMatch()) return;
    m_shot = Shot::None;
    m_ball->EndTrail();
    CloseUp::OfRegret(*m_camera, *m_shooter);
}

void CameraFollowBall::HandleGoalEvent() {
    if (!Surroundings::IsMatch() || !m_ball->Kicker()) return;
    m_scorer = m_ball->Kicker();
    m_celebration = m_scorer->GetClosestCelebrationTarget();
    m_goalSeconds = 0;
    UseDefaults();
    // What is seen before his joy.
    struct Prelude {
        Shot net;
        bool keeper;
    };
    constexpr std::array Preludes{Prelude{Shot::Net, false}, Prelude{Shot::BehindNet, false}, Prelude{Shot::Net, true}};
    const Prelude& prelude = LooksRandom().Another(Preludes);
    m_shot = prelude.net;
    m_showsKeeper = prelude.keeper;
    if (m_shot == Shot::BehindNet) CloseUp::OfNet(*m_camera, m_ball->Position());
}

void CameraFollowBall::ZoomToPlayer(NPCBaseController& mate) {
    m_shot = Shot::Ball;
    m_mate = &mate;
    m_arrival = 0;
    CameraHeight = 25;
    CameraDepth = 60;
}

void CameraFollowBall::ResetCamera() {
    const Ref<SceneObject> references = Scenes::FindTagged(PlayTag::References);
    m_goal = references->Child("PorteriaReference");
    m_behindGoal = references->Child("CameraReference");

    const SceneObject* start = Object().Parent()->Parent()->Child("CameraZoomDefault");
    Object().SetPosition(start->Position());
    Object().SetRotation(start->Rotation());
    Require<CameraPivotRotation>().SetEnabled(true);
    Require<CameraPinchZoom>().SetEnabled(true);
    Require<CameraPinchZoom>().SetDefaultZoom();
    m_shot = Shot::None;
    UseDefaults();
}

void CameraFollowBall::OnLateFrame() {
    const float seconds = Clock::FrameSeconds();
    if (m_shot == Shot::Scorer) return FrameScorer(seconds * 0.75F);
    m_goalSeconds += seconds;
    if ((m_shot == Shot::Net || m_shot == Shot::BehindNet) && HasSeenNet()) return FrameJoy();
    constexpr float KeeperSeconds = 1.2F;
    if (m_shot == Shot::Keeper && m_goalSeconds > KeeperSeconds) return FrameJoy();
    if (m_shot == Shot::BehindNet) KeepInPicture(m_ball->Position(), Margin);
    if (m_shot == Shot::Ball || m_shot == Shot::Net) FollowBall(seconds);
}

// It cuts to him: he is often behind it by now, and turning round would take most of the celebration.
void CameraFollowBall::FrameJoy() {
    m_ball->EndTrail();
    if (std::exchange(m_showsKeeper, false) && CloseUp::OfDespair(*m_camera, *RunningPlay::Required().Portero())) {
        m_shot = Shot::Keeper;
        m_goalSeconds = 0;
        return;
    }
    m_shot = Shot::Scorer;
    ClearViewOfScorer();
    FrameScorer(1);
}

void CameraFollowBall::TurnTo(Vector3 point, float share) {
    const Vector3 way = point - Object().Position();
    if (way.Normalized() != Zero3)
        Object().SetRotation(Slerp(Object().Rotation(), Quaternion::LookAlong(way), std::min(share, 1.0F)));
}

void CameraFollowBall::Fit(std::span<const Vector3> points, float leastLens, float seconds) {
    float half = 0;
    for (const Vector3& point : points) {
        const Vector3 seen = Object().ToLocal(point);
        const float aside = std::max(std::abs(seen.x) / m_camera->Aspect(), std::abs(seen.y));
        half = std::max(half, aside / (std::max(seen.z, 1.0F) * Margin));
    }
    const float now = m_camera->FieldOfView(), wanted = std::clamp(LensOf(half), leastLens, WidestLens);
    constexpr float Widens = 6, Narrows = 3.5F;  // a second
    m_camera->SetFieldOfView(Lerp(now, wanted, seconds * (wanted > now ? Widens : Narrows)));
}

void CameraFollowBall::KeepInPicture(Vector3 point, float share) {
    const Vector3 way = point - Object().Position(), ahead = Object().ForwardAxis();
    const float half = std::tan(m_camera->FieldOfView() * DegreesToRadians / 2) * share;
    const auto yawOf = [](Vector3 v) { return std::atan2(v.x, v.z) / DegreesToRadians; };
    const auto pitchOf = [](Vector3 v) { return std::atan2(-v.y, v.Flat().Length()) / DegreesToRadians; };
    const auto within = [](float angle, float wanted, float most) {
        return wanted + std::clamp(std::remainder(angle - wanted, 360.0F), -most, most);
    };
    Object().SetRotation(
        Quaternion::Euler({within(pitchOf(ahead), pitchOf(way), LensOf(half) / 2),
                           within(yawOf(ahead), yawOf(way), LensOf(half * m_camera->Aspect()) / 2), 0}));
}

// The place from which nobody hides the teammate who takes aim: no farther round him than it takes.
Vector3 CameraFollowBall::PastOthers(Vector3 place) const {
    const Vector3 self = m_mate->Object().Position(), way = place - self;
    constexpr float Tall = 8;
    const float seenOver = way.Flat().Length() * Tall / std::max(way.y, Tall);  // those who are farther from him
    std::vector<Vector3> others;
    const auto add = [&](const NPCBaseController* other) {
        if (other && other != m_mate) others.push_back((other->Object().Position() - self).Flat());
    };
    IAComunicator& all = IAComunicator::Instance();
    for (const NpcTeam team : {NpcTeam::Atacante, NpcTeam::Defensor})
        for (const auto& other : all.GetTeamInfo(team).allNpcs) add(other);
    add(all.PlayerPrincipal());
    const auto hidden = [&](Vector3 ahead) {
        constexpr float Hides = 2.4F;
        return std::ranges::any_of(others, [&](Vector3 other) {
            const float along = Dot(other, ahead);
            return along > 0 && along < seenOver && (other - ahead * along).Length() < Hides;
        });
    };
    const Vector3 straight = way.Flat().Normalized(), now = (Object().Position() - self).Flat();
    const float across = std::min(straight.z, 0.5F);  // no farther round towards the goal line
    constexpr float Step = 5, Most = 35;
    float least = std::numeric_limits<float>::max();
    for (float turn = -Most; turn <= Most; turn += Step) {
        const Vector3 ahead = Quaternion::Yaw(turn) * straight;
        const float effort = std::abs(turn) + AngleBetween(ahead, now) / 2;  // rather on the side where it is
        if (ahead.z < across || effort >= least || hidden(ahead)) continue;
        least = effort;
        place = self + Quaternion::Yaw(turn) * way;
    }
    return place;
}

void CameraFollowBall::FollowBall(float seconds) {
    const Vector3 ball = m_ball->Position();
    const Vector3 back = (ball - m_behindGoal->Position()).Normalized() * CameraDepth;
    Vector3 place{ball.x + back.x, CameraHeight, ball.z + back.z};
    float pace = 1;
    if (m_mate) {
        seconds = Clock::RealFrameSeconds();  // the game's hardly passes while the user times the shot
        place = PastOthers(place);
        pace += 2 * m_arrival;
    }
    Object().SetPosition(Lerp(Object().Position(), place, seconds * pace));
    constexpr float AheadOfBall = 35;
    TurnTo(Towards(ball, m_goal->Position(), AheadOfBall), seconds * 2.5F);

    // The ball and whoever it comes to: a teammate while a pass flies, else the keeper.
    const Vector3 keeper = RunningPlay::Required().Portero()->Object().Position() + Up * Chest;
    const Vector3 end = m_ball->CurveEnd().Flat() + Up * Chest;
    constexpr float SavesWithin = 35, NearMate = 45, NearKeeper = 70, Beaten = 20, MatesRoom = 9, KeepersArm = 4;
    const bool passes = m_ball->FollowsPath() && !m_ball->BallStoped() && Distance(end, keeper) > SavesWithin;
    const Vector3 receiver = passes ? end : keeper;
    constexpr Vector3 Room{3, 0, 0};  // for who has it
    std::vector<Vector3> matter{ball - Room, ball + Room};
    const bool arrives = m_mate || (passes ? Distance(ball, receiver) < NearMate
                                           : Distance(ball, receiver) < NearKeeper && keeper.z - ball.z < Beaten);
    constexpr float EaseSeconds = 0.3F;  // nothing begins with a jerk
    if (std::exchange(m_followsPass, passes) != passes || !arrives) m_arrival = 0;
    m_arrival = std::min(m_arrival + seconds / EaseSeconds, 1.0F);
    if (arrives) {
        const Vector3 aside = Right * (passes ? MatesRoom : KeepersArm);
        matter.insert(matter.end(), {receiver - aside, receiver + aside});
        TurnTo(Lerp(ball, receiver, 0.5F), seconds * 6 * m_arrival);  // with both in the middle the lens can stay long
    }
    Fit(matter, arrives ? DuelLens : ChaseLens, arrives ? seconds * m_arrival : seconds);
    // A ball that comes back past the camera is let go.
    constexpr float BeforeCamera = 12;
    if (Object().ToLocal(ball).z > BeforeCamera) KeepInPicture(ball, Margin);
}

// Who would stand before him is gone with the cut: opponents, and mates who cheer where they are, too far to come, or
// whose way to him leads past the camera. So are opponents whom he would half hide.
void CameraFollowBall::ClearViewOfScorer() const {
    constexpr float StepBehind = 10, StepAside = 9;
    const Vector3 scorer = m_scorer->Object().Position();
    const auto [low, high] = std::minmax({scorer.z, m_celebration.z});
    const auto [left, right] = std::minmax({scorer.x, m_celebration.x});
    IAComunicator& all = IAComunicator::Instance();
    for (const auto& rival : all.GetTeamInfo(NpcTeam::Defensor).allNpcs) {
        if (!rival) continue;
        const Vector3 place = rival->Object().Position();
        const bool isBehindHim = place.x > left - StepAside && place.x < right + StepAside;
        if (place.z > low - StepBehind || isBehindHim) rival->Object().SetActive(false);
    }
    for (const auto& mate : all.GetTeamInfo(NpcTeam::Atacante).allNpcs) {
        if (!mate || mate == m_scorer) continue;
        const Vector3 place = mate->Object().Position();
        const float ahead = place.z - high, aside = std::max({left - place.x, place.x - right, 0.0F});
        const bool runsPastCamera = aside * CameraDepth < StepAside * ahead;
        if (ahead > 0 && (runsPastCamera || mate->Mover().CurrentAnim() != AnimState::None))
            mate->Object().SetActive(false);
    }
}

// The ball in the net is seen until the scorer has turned round to celebrate, within limits.
bool CameraFollowBall::HasSeenNet() const {
    constexpr float LeastSeconds = 1, MostSeconds = 1.7F;
    const AnimState scorer = m_scorer->Mover().CurrentAnim();
    const bool celebrates = scorer >= AnimState::CorrerCuneo && scorer <= AnimState::VolteretaLateral;
    constexpr float Turned = 0.98F;  // towards the camera
    return m_goalSeconds >= (celebrates && m_scorer->Object().ForwardAxis().z > Turned ? LeastSeconds : MostSeconds);
}

void CameraFollowBall::FrameScorer(float share) {
    constexpr float AheadOfScorer = 5;
    constexpr Vector2 AroundScorer{4.5F, 8};  // half of what is seen where he stands
    const Vector3 scorer = m_scorer->Object().Position(), chest = scorer + Up * Chest;
    const Vector3 look = Towards(scorer, m_celebration, AheadOfScorer) + Up * Chest;
    Vector3 place = Lerp(Object().Position(), {look.x, m_celebrationHeight, look.z + CameraDepth}, share);
    place.z = std::max(place.z, chest.z + CameraDepth / 2);  // he runs at it
    Object().SetPosition(place);
    TurnTo(look, share);
    const float half = std::max(AroundScorer.x / m_camera->Aspect(), AroundScorer.y);
    m_camera->SetFieldOfView(LensOf(half / Distance(place, chest)));
    KeepInPicture(chest, 0.12F);
}

}  // namespace kickvane
