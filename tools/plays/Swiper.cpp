#include "tools/plays/Swiper.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/IAComunicator.h"
#include "game/Plays/JugadaParams.h"
#include "game/Plays/JugadasMNG.h"
#include "game/Plays/NPCBaseController.h"
#include "game/Plays/PlayLayers.h"
#include "game/Plays/PorteroIANuevo.h"
#include "game/Plays/Surroundings.h"
#include "game/Plays/TouchSwipeLauncher.h"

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

}  // namespace

float Swiper::Spread(float good, float fair, float bad) {
    const float most = m_skill == Skill::Good ? good : m_skill == Skill::Fair ? fair : bad;
    return m_random.Real(-most, most);
}

// The slider of the first match waits for his tap.
float Swiper::Tap() { return m_skill == Skill::Newcomer ? 0 : Spread(0.25F, 0.6F, 2); }

std::vector<Vector3> Swiper::Swipe() {
    const JugadasMNG& plays = JugadasMNG::Required();
    const Vector3 ball = plays.Ball()->Position();
    const auto* params = plays.CurrentJugada()->Get<JugadaParams>();
    if (m_skill == Skill::Newcomer) return FollowHint(ball);
    m_bow = 0;
    if (const SceneObject* board = Scenes::FindTagged("Dianas"))  // a drill
        return PointsOf(ball, board->Position() + Vector3{Spread(2, 5, 14), Spread(2, 5, 14), 0}, Spread(0.5F, 2, 5));
    const Vector3 target = params && params->tipoJugada == JugadaParams::TipoJugada::Pase ? Pass(ball) : Shot(ball);
    return PointsOf(ball, target, m_bow);
}

std::vector<Vector3> Swiper::FollowHint(Vector3 ball) {
    const JugadasMNG& plays = JugadasMNG::Required();
    const Vector3 hint = plays.LastJugada() == "jugadatut/2"
                             ? plays.CurrentJugada()->Child("Atacante 1")->Position()
                             : Vector3{plays.Portero()->Object().Position().x < 0 ? 5.0F : -5.0F, 3.5F, GoalLine - 1};
    const Camera& camera = *Camera::Main();
    // Up to a sixth of the window's width aside, and a twelfth of its height short or long; mostly less.
    const auto off = [this](float most) { return (m_random.Real(-most, most) + m_random.Real(-most, most)) / 2; };
    const auto onScreen = [&camera](Vector3 point) {  // in a plane one unit ahead
        const Vector3 seen = camera.Object().ToLocal(point);
        return seen / seen.z;
    };
    const float height = 2 * std::tan(camera.FieldOfView() * DegreesToRadians / 2);
    const Vector3 to = onScreen(hint) + Vector3{off(height * camera.Aspect() / 6), off(height / 12), 0};
    std::vector<Vector3> points;
    for (int i = 4; i <= 8; ++i) {
        const Vector3 way = camera.Object().Rotation() * Lerp(onScreen(ball), to, static_cast<float>(i) / 8);
        if (const auto hit = Physics::RayCast(camera.Object().Position(), way, 5000, Mask(PlayLayer::SwipeGround),
                                              Triggers::Include))
            points.push_back(hit->point);
    }
    return points;
}

std::vector<Vector3> Swiper::PointsOf(Vector3 ball, Vector3 target, float bow) {
    std::vector<Vector3> points;
    const Vector3 side = Cross(target - ball, Up).Normalized();
    constexpr int Count = 12;
    for (int i = 1; i <= Count; ++i) {
        const float way = static_cast<float>(i) / Count;
        points.push_back((Lerp(ball, target, way) + side * (bow * std::sin(way * 3.14159F))).Flat());
    }
    points.back().y = target.y;  // the finger ends in the goal
    return points;
}

// The place in the goal that the keeper leaves free, over or round everybody in between.
Vector3 Swiper::Shot(Vector3 ball) {
    const Vector3 keeper = JugadasMNG::Required().Portero()->Object().Position();
    constexpr float BehindLine = GoalLine - 2;
    constexpr float Covered = 6;  // to each side of the keeper
    std::vector<float> places{-12.5F, -10.0F, 0.0F, 10.0F, 12.5F};
    if (std::abs(keeper.x) > Covered)  // who is given half a goal aims at its middle, and not at the post
        places = {(keeper.x - std::copysign(Covered + PostDistance, keeper.x)) / 2};
    Vector3 best{0, 2, BehindLine};
    float most = -1000;
    for (const float across : places)
        for (const float height : {0.5F, 3.0F, 6.0F})
            for (const float bow : {0.0F, 3.0F, -3.0F}) {
                const Vector3 end{across, height, BehindLine};
                const float value = ValueOf(ball, end, bow, keeper) + m_random.Real(0, m_skill == Skill::Good ? 1 : 12);
                if (value <= most) continue;
                most = value;
                best = end;
                m_bow = bow;
            }
    m_bow += Spread(0.8F, 2, 5);
    best.x += Spread(3.2F, 7, 26);
    best.y = std::max(best.y + Spread(2.4F, 4, 14), 0.0F);
    return best;
}

// How well a shot ends, if nothing is off.
float Swiper::ValueOf(Vector3 ball, Vector3 end, float bow, Vector3 keeper) const {
    const ShotCurve::Effect effect =
        ShotCurve::CalculateCurveEffect(ball, end, PointsOf(ball, end, bow), Surroundings::Technique());
    const ShotCurve curve = ShotCurve::CreateCurve(ball, end + Up * 0.25F, effect, true);
    float value = -std::abs(bow) * 0.3F;
    for (float length = 0; length < curve.path.Length(); length += 1.5F) {
        const Vector3 point = curve.path.PointAtLength(length);
        if (point.z <= GoalLine) {
            const bool inside = std::abs(point.x) < PostDistance - 1.5F && point.y < 9.3F;
            return value + (inside ? std::abs(point.x - keeper.x) + point.y * 0.5F : -30);
        }
        for (const auto& npc : IAComunicator::Instance().GetTeamInfo(NpcTeam::Defensor).allNpcs)
            if (npc && point.y < 9.3F && Distance((npc->Object().Position() - point).Flat(), Zero3) < 3.2F) value -= 12;
    }
    return value - 30;
}

// A teammate whom no opponent is closer to, a step ahead of him.
Vector3 Swiper::Pass(Vector3 ball) {
    const NPCBaseController* best = nullptr;
    float most = -1000;
    IAComunicator& footballers = IAComunicator::Instance();
    for (const auto& npc : footballers.GetTeamInfo(NpcTeam::Atacante).allNpcs) {
        if (!npc || !npc->Name().starts_with("Atacante")) continue;  // the others are out of his sight
        const Vector3 place = npc->Object().Position();
        float free = 60;
        for (const auto& other : footballers.GetTeamInfo(NpcTeam::Defensor).allNpcs)
            if (other) free = std::min(free, Distance(other->Object().Position(), place));
        const float value =
            free - std::max(Distance(place, ball) - JugadasMNG::Required().Ball()->Swipe()->MaxDistance(), 0.0F) * 5 +
            Spread(4, 20, 60) - Distance(place, Vector3{0, 0, GoalLine}) * 0.15F;
        if (value <= most) continue;
        most = value;
        best = npc;
    }
    Vector3 aim = best ? best->Object().Position() : Vector3{0, 0, GoalLine};
    if (JugadasMNG::Required().TipoJugada().contains("corner")) aim = OntoHead(ball, aim);
    return aim + Vector3{Spread(4, 11, 60), 0, Spread(4, 11, 60)};
}
