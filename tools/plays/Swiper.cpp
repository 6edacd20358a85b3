#include "tools/plays/Swiper.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Scenes.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/IAComunicator.h"
#include "game/Plays/JugadaParams.h"
#include "game/Plays/JugadasMNG.h"
#include "game/Plays/NPCBaseController.h"
#include "game/Plays/PorteroIANuevo.h"
#include "game/Plays/Surroundings.h"
#include "game/Plays/TouchSwipeLauncher.h"

using namespace engine;
using namespace kickvane;

namespace {
constexpr float GoalLine = -84;
}

float Swiper::Spread(float good, float fair, float bad) {
    const float most = m_skill == Skill::Good ? good : m_skill == Skill::Fair ? fair : bad;
    return m_random.Real(-most, most);
}

float Swiper::Tap() { return Spread(0.14F, 0.5F, 1.4F); }

std::vector<Vector3> Swiper::Swipe() {
    const JugadasMNG& plays = *JugadasMNG::Instance();
    const Vector3 ball = plays.Ball()->Position();
    const auto* params = plays.CurrentJugada()->Get<JugadaParams>();
    m_bow = 0;
    const Vector3 target = params && params->tipoJugada == JugadaParams::TipoJugada::Pase ? Pass(ball) : Shot(ball);
    // The finger starts a little beside the ball and may draw a bow.
    std::vector<Vector3> points;
    const Vector3 side = Cross(target - ball, Up).Normalized();
    constexpr int Count = 12;
    for (int i = 1; i <= Count; ++i) {
        const float way = static_cast<float>(i) / Count;
        points.push_back((Lerp(ball, target, way) + side * (m_bow * std::sin(way * 3.14159F))).Flat());
    }
    return points;
}

// The corner that keeper and defenders leave free, at a height that the bar allows.
Vector3 Swiper::Shot(Vector3 ball) {
    const Vector3 keeper = JugadasMNG::Instance()->Portero()->Object().Position();
    float bestFree = -1, across = 0;
    for (const float x : {-11.8F, -9.5F, 9.5F, 11.8F}) {
        float free = std::abs(x - keeper.x) * 0.6F;
        const Vector3 way = (Vector3{x, 0, GoalLine} - ball).Flat();
        for (const auto& npc : IAComunicator::Instance().GetTeamInfo(NpcTeam::Defensor).allNpcs) {
            if (!npc) continue;
            const Vector3 to = (npc->Object().Position() - ball).Flat();
            const float ahead = Dot(to, way.Normalized());
            const float aside = (to - way.Normalized() * ahead).Length();
            if (ahead > 0 && ahead < way.Length() && aside < 4) free -= 8 - aside * 2;
        }
        if (free > bestFree || bestFree == -1) {
            bestFree = free;
            across = x;
        }
    }
    if (m_skill != Skill::Good) across *= m_random.Real(m_skill == Skill::Fair ? 0.3F : -0.2F, m_skill == Skill::Fair ? 1 : 0.7F);
    across += Spread(1.6F, 4.5F, 14);
    const float wanted = m_skill == Skill::Good ? m_random.Real(3.5F, 7.2F) : m_random.Real(0.5F, m_skill == Skill::Fair ? 8.5F : 14);
    const Vector3 way = (Vector3{across, 0, GoalLine} - ball).Flat();
    const TouchSwipeLauncher& swipe = *JugadasMNG::Instance()->Ball()->Swipe();
    Vector3 target = ball + way * 1.15F;
    float least = 1000;
    for (float far = 1.02F; far < 1.9F; far += 0.02F) {
        const Vector3 end = ball + way.Normalized() * std::min(way.Length() * far, swipe.MaxDistance());
        const ShotCurve curve = ShotCurve::OnGround(ball, {end.x, 0.25F, end.z}, {}, true);
        const float height = curve.path.PointAtLength(curve.path.NearestLength({across, wanted, GoalLine})).y;
        if (std::abs(height - wanted) >= least) continue;
        least = std::abs(height - wanted);
        target = end;
    }
    m_bow = Spread(1.2F, 2, 6);
    return target;
}

// A teammate whom no opponent is closer to, a step ahead of him.
Vector3 Swiper::Pass(Vector3 ball) {
    const NPCBaseController* best = nullptr;
    float most = -1000;
    IAComunicator& footballers = IAComunicator::Instance();
    for (const auto& npc : footballers.GetTeamInfo(NpcTeam::Atacante).allNpcs) {
        if (!npc) continue;
        const Vector3 place = npc->Object().Position();
        float free = 60;
        for (const auto& other : footballers.GetTeamInfo(NpcTeam::Defensor).allNpcs)
            if (other) free = std::min(free, Distance(other->Object().Position(), place));
        const float value = free - std::max(Distance(place, ball) - JugadasMNG::Instance()->Ball()->Swipe()->MaxDistance(), 0.0F) * 5 +
                            Spread(4, 20, 60) - Distance(place, Vector3{0, 0, GoalLine}) * 0.15F;
        if (value <= most) continue;
        most = value;
        best = npc;
    }
    const Vector3 aim = best ? best->Object().Position() : Vector3{0, 0, GoalLine};
    return aim + Vector3{Spread(3, 10, 45), 0, Spread(3, 10, 45)};
}
