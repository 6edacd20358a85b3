#include "game/pitch/Figures/Elbowroom.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "engine/core/Clock.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Basics/PitchMeasures.h"
#include "game/pitch/Basics/PlayLayers.h"
#include "game/pitch/Figures/FigureMotion.h"
#include "game/pitch/Figures/NPCBaseController.h"
#include "game/pitch/Figures/PorteroIANuevo.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(Elbowroom);

namespace {

constexpr float Least = 3.25F;   // between two men; a wall stands a little wider
constexpr float Comfort = 4.3F;  // what it takes with legs apart

bool DoesOneOf(const NPCBaseController& footballer, std::initializer_list<ActionType> actions) {
    return std::ranges::count(actions, footballer.CurrentStateID()) > 0;
}

// The shortest way from one line to another that doesn't cross it.
Vector3 Between(Vector3 from, Vector3 to, Vector3 otherFrom, Vector3 otherTo) {
    const auto nearest = [](Vector3 point, Vector3 start, Vector3 end) {
        const Vector3 line = end - start;
        const float length = line.LengthSquared();
        return length < 1e-6F ? start : start + line * std::clamp(Dot(point - start, line) / length, 0.0F, 1.0F);
    };
    const std::array ways{nearest(from, otherFrom, otherTo) - from, nearest(to, otherFrom, otherTo) - to,
                          otherFrom - nearest(otherFrom, from, to), otherTo - nearest(otherTo, from, to)};
    return std::ranges::min(ways, {}, &Vector3::LengthSquared);
}

}  // namespace

void Elbowroom::OnStart() {
    m_ball = ComponentOf<BallShooter>(Scenes::FindTagged(PlayTag::Ball));
    for (FigureMotion* motion : Object().Parent()->GetAllInChildren<FigureMotion>(true)) {
        Body body;
        body.motion = motion;
        body.footballer = motion->Get<NPCBaseController>();
        body.keeper = motion->Get<PorteroIANuevo>();
        body.place = motion->Object().Position().Flat();
        if (body.footballer || body.keeper) m_bodies.push_back(body);  // a drill's dummies stand apart
    }
    for (const float post : {-PostDistance, PostDistance})
        m_bodies.push_back({.place = {post, 0, GoalLine}, .claim = Claim::IsPost});
}

bool Elbowroom::Body::IsThere() const { return claim == Claim::IsPost || (motion && motion->IsRunning()); }

Elbowroom::Claim Elbowroom::ClaimOf(const Body& body) {
    using enum ActionType;
    using enum PorteroIANuevo::AccionPortero;
    if (body.keeper) {
        const bool runs = body.keeper->Accion() == Salida || body.keeper->Accion() == RecuperarPosicion;
        return runs && !body.motion->IsPlaying() ? Claim::WantsBall : Claim::KeepsGoal;
    }
    if (DoesOneOf(*body.footballer, {ActionControlBall, ActionShoot, ActionPass, ActionRemateAlto, ActionPlayerShoot}))
        return Claim::HasBall;
    if (DoesOneOf(*body.footballer, {ActionMoveToLookingAtBall, ActionPursueBall, ActionInterceptBall}))
        return Claim::WantsBall;
    constexpr float Standing = 4;
    return body.velocity.Length() < Standing ? Claim::Stands : Claim::Runs;
}

void Elbowroom::OnPhysicsStep() {
    if (!m_ball) return;
    using enum ActionType;
    for (Body& body : m_bodies) {
        if (!body.motion) continue;
        constexpr float Elsewhere = 5;  // in a step; who begins there has not walked
        const Vector3 now = body.motion->Object().Position().Flat();
        body.last = Distance(body.place, now) < Elsewhere ? body.place : now;
        body.velocity = (now - body.place) / Clock::PhysicsStepSeconds;
        body.place = now;
        body.claim = ClaimOf(body);
        body.inWall = body.footballer && DoesOneOf(*body.footballer, {ActionAwaitingBarrera, ActionSaltoBarrera});
        std::tie(body.feet, body.head) = body.motion->Covers();
    }
    constexpr int Rounds = 3;  // who makes way may come too close to a third
    for (int round = 0; round < Rounds; ++round)
        for (std::size_t i = 0; i < m_bodies.size(); ++i)
            for (std::size_t k = i + 1; k < m_bodies.size(); ++k) Part(m_bodies[i], m_bodies[k]);
    constexpr float Farthest = 1.4F;  // in a step
    for (Body& body : m_bodies) {
        if (!body.motion) continue;
        const Vector3 before = body.motion->Object().Position();
        body.place = MoveTowards(body.last, body.place, Farthest);
        if (before.Flat() != body.place) body.motion->Object().SetPosition({body.place.x, before.y, body.place.z});
    }
}

void Elbowroom::Part(Body& one, Body& other) const {
    constexpr float Longest = 12;
    if (Distance(one.place, other.place) > Longest || !one.IsThere() || !other.IsThere()) return;
    if (std::min(one.claim, other.claim) >= Claim::KeepsGoal) return;  // a dive may end at the post
    const Vector3 way =
        Between(one.place + one.feet, one.place + one.head, other.place + other.feet, other.place + other.head);
    const float length = way.Length(), distance = length + one.Slimmer() + other.Slimmer();
    if (distance >= Comfort || length < 0.01F) return;
    constexpr float Eases = 0.1F;  // of what is wanted, in a step
    const bool shoulderToShoulder = one.inWall && other.inWall;
    const float lacks = std::max(Least - distance, shoulderToShoulder ? 0 : (Comfort - distance) * Eases);
    if (lacks <= 0) return;
    const auto toBall = [this](const Body& body) { return Distance(body.place, m_ball->Position()); };
    const float share = one.claim != other.claim      ? (one.claim < other.claim ? 1.0F : 0.0F)
                        : one.claim < Claim::HasBall  ? 0.5F
                        : toBall(one) > toBall(other) ? 1.0F
                                                      : 0.0F;
    one.place -= way * (lacks / length * share);
    other.place += way * (lacks / length * (1 - share));
}

Vector3 Elbowroom::WayRound(const SceneObject& runner, Vector3 way, float speed) const {
    const float distance = way.Length();
    if (distance < 0.01F || speed < 1) return way;
    const auto self = std::ranges::find_if(
        m_bodies, [&runner](const Body& body) { return body.motion && &body.motion->Object() == &runner; });
    if (self == m_bodies.end()) return way;
    constexpr float LooksAhead = 0.8F, Clear = Comfort + 0.2F, MostAside = 0.8F;
    const Vector3 velocity = way * (speed / distance);
    float soonest = std::min(LooksAhead, distance / speed);
    Vector3 aside;
    for (const Body& other : m_bodies) {
        if (&other == &*self || !other.IsThere()) continue;
        // Who goes for the ball turns aside for nobody who runs.
        if (self->claim == Claim::WantsBall && (other.claim == Claim::WantsBall || other.claim == Claim::Runs))
            continue;
        const Vector3 between = other.place - self->place, closing = velocity - other.velocity;
        const float seconds = Dot(between, closing) / std::max(closing.LengthSquared(), 1.0F);
        if (seconds <= 0 || seconds >= soonest) continue;
        const Vector3 miss = between - closing * seconds;
        const float off = miss.Length(), clear = Clear - other.Slimmer();
        if (off >= clear) continue;
        soonest = seconds;
        const Vector3 away = off > 0.1F ? -miss / off : Cross(Up, velocity).Normalized();
        aside = away * std::min((clear - off) / std::max(seconds, 0.1F), speed * MostAside);
    }
    return (velocity + aside).Normalized() * distance;
}

}  // namespace kickvane
