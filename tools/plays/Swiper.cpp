#include "tools/plays/Swiper.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/scene/Scenes.h"
#include "game/career/Match/PlayKind.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/JugadaParams.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Basics/Surroundings.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"
#include "game/pitch/Figures/TeammateShootController.h"
#include "game/pitch/Plays/JugadasMNG.h"

using namespace engine;
using namespace kickvane;

namespace {
constexpr float GoalLine = -84, PostDistance = 15.4F;

// The place on the grass behind a footballer for which the ball comes down on his head.
Vector3 OntoHead(Vector3 ball, Vector3 feet) {
    constexpr float Head = 8;
    Vector3 aim = feet;
    for (int step = 0; step < 50; ++step, aim += (feet - ball).Flat() / 100) {
        const ShotCurve curve = ShotCurve::CreateCurve(ball, aim, {}, true);
        if (curve.path.PointAtLength(curve.path.NearestLength(feet + Up * Head)).y >= Head) break;
    }
    return aim;
}

// A way over the window and what lies under it. The finger is told in page units, of which the window is 2048 high.
std::vector<Vector3> Draw(Vector3 ball, Vector3 aim, float bow, Vector2 off = {}) {
    const Camera& camera = *Camera::Main();
    const float unit = static_cast<float>(Screen::Height()) / 2048;
    const Vector2 from = camera.ToScreen(ball).XY(), to = camera.ToScreen(aim).XY() + off * unit;
    const Vector2 way = to - from, aside = Vector2{way.y, -way.x} / std::max(way.Length(), 1.0F);
    std::vector<Vector3> points;
    constexpr int Count = 12;
    for (int i = Count / 3; i <= Count; ++i) {
        const float share = static_cast<float>(i) / Count;
        const Ray ray = camera.RayThrough(from + way * share + aside * (bow * unit * std::sin(share * 3.14159F)));
        if (const auto hit =
                Physics::RayCast(ray.origin, ray.direction, 5000, Mask(PlayLayer::SwipeGround), Triggers::Include))
            points.push_back(hit->point);
    }
    return points;
}

}  // namespace

// Mostly less than the most, as fingers are.
float Swiper::Off(float good, float fair, float bad, float newcomer) {
    const float most = std::array{good, fair, bad, newcomer}[static_cast<std::size_t>(m_skill)];
    return (m_random.Real(-most, most) + m_random.Real(-most, most)) / 2;
}

// In time, as people are: the slider sweeps three times its range. That of the first match waits for him.
float Swiper::Tap() {
    constexpr float RangesInSweep = 3;
    return Off(0.06F, 0.14F, 0.4F) * RangesInSweep / TeammateShootController::CalculateShootDifficulty();
}

std::vector<Vector3> Swiper::Swipe() {
    const JugadasMNG& plays = JugadasMNG::Required();
    const Vector3 ball = plays.Ball()->Position();
    const SceneObject* board = Scenes::FindTagged("Dianas");  // in a drill
    m_bow = 0;
    const Vector3 target = aim                                                            ? *aim
                           : m_skill == Skill::Newcomer                                   ? Hint()
                           : board                                                        ? board->Position()
                           : JugadaParams::Is(*plays.CurrentJugada(), JugadaParams::Pase) ? Pass(ball)
                                                                                          : Shot(ball);
    if (exact) return Draw(ball, target, 0);
    const Vector2 off{Off(60, 170, 420, 190), Off(60, 170, 420, 170)};
    return Draw(ball, target, m_bow + Off(15, 40, 90), off);
}

Vector3 Swiper::Hint() const {
    const JugadasMNG& plays = JugadasMNG::Required();
    if (plays.LastJugada() == "jugadatut/2") return plays.CurrentJugada()->Child("Atacante 1")->Position();
    return {plays.Portero()->Object().Position().x < 0 ? 5.0F : -5.0F, 3.5F, GoalLine - 1};
}

// The place in the goal that the keeper leaves free, over or round everybody in between.
Vector3 Swiper::Shot(Vector3 ball) {
    const Vector3 keeper = JugadasMNG::Required().Portero()->Object().Position();
    Vector3 best{0, 2, GoalLine};
    float most = -1000;
    for (const float across : {-13.0F, -11.0F, 0.0F, 11.0F, 13.0F})
        for (const float height : {1.5F, 5.0F, 8.0F})
            for (const float bow : {0.0F, 60.0F, -60.0F}) {
                const Vector3 end{across, height, GoalLine};
                const float value = ValueOf(ball, end, bow, keeper) + m_random.Real(0, m_skill == Skill::Good ? 1 : 12);
                if (value <= most) continue;
                most = value;
                best = end;
                m_bow = bow;
            }
    return best;
}

// How well a shot ends, if nothing is off.
float Swiper::ValueOf(Vector3 ball, Vector3 end, float bow, Vector3 keeper) const {
    const std::vector<Vector3> swipe = Draw(ball, end, bow);
    const Vector3 target = swipe.back() + Up * 0.25F;
    const ShotCurve::Effect effect = ShotCurve::CalculateCurveEffect(ball, target, swipe, Surroundings::Technique());
    const ShotCurve curve = ShotCurve::CreateCurve(ball, target, effect, true);
    float value = -std::abs(bow) * 0.02F, fromKeeper = 30;
    for (float length = 0; length < curve.path.Length(); length += 1.5F) {
        const Vector3 point = curve.path.PointAtLength(length);
        if (point.z <= GoalLine) {
            const bool inside = std::abs(point.x) < PostDistance - 1.5F && point.y < 9.3F;
            return value + (inside ? 2 * fromKeeper : -30);
        }
        constexpr float FarOut = 10, OverHisHands = 10.5F;
        if (keeper.z < GoalLine + FarOut || point.y < OverHisHands)
            fromKeeper = std::min(fromKeeper, Distance(keeper.Flat(), point.Flat()));
        const float run = 20 * length / curve.speed;  // how far a defender comes meanwhile
        for (const SceneObject* dummy : JugadasMNG::Required().CurrentJugada()->Children()) {
            constexpr float HalfWidth = 2.2F, Height = 8.7F;
            if (dummy->Name().starts_with("Muneco") && point.y < Height * dummy->LocalScale().y &&
                Distance(dummy->Position().Flat(), point.Flat()) < HalfWidth)
                value -= 12;
        }
        for (const auto& npc : IAComunicator::Instance().GetTeamInfo(NpcTeam::Defensor).allNpcs) {
            constexpr float Body = 3.2F, Head = 9.3F;
            if (!npc || point.y >= Head) continue;
            const float distance = Distance(npc->Object().Position().Flat(), point.Flat());
            value -= distance < Body ? 12.0F : distance < Body + run ? 1.0F : 0.0F;
        }
    }
    return value - 30;
}

// The teammate whom no opponent is close to, nor to the ball's way there.
Vector3 Swiper::Pass(Vector3 ball) {
    const NPCBaseController* best = nullptr;
    float most = -1000;
    IAComunicator& footballers = IAComunicator::Instance();
    for (const auto& npc : footballers.GetTeamInfo(NpcTeam::Atacante).allNpcs) {
        if (!npc || !npc->Name().starts_with("Atacante")) continue;  // the others are out of his sight
        const Vector3 place = npc->Object().Position();
        float free = 60;
        for (const auto& other : footballers.GetTeamInfo(NpcTeam::Defensor).allNpcs)
            for (const float share : {0.4F, 0.6F, 0.8F, 1.0F})
                if (other) free = std::min(free, Distance(other->Object().Position(), Lerp(ball.Flat(), place, share)));
        const float value =
            free - std::max(Distance(place, ball) - JugadasMNG::Required().Ball()->Swipe()->MaxDistance(), 0.0F) * 5 +
            Off(4, 20, 60) - Distance(place, Vector3{0, 0, GoalLine}) * 0.15F;
        if (value <= most) continue;
        most = value;
        best = npc;
    }
    const Vector3 place = best ? best->Object().Position() : Vector3{0, 0, GoalLine};
    return PlayKind::Of(JugadasMNG::Required().Kind()).high ? OntoHead(ball, place) : place;
}
