/*
 * Holds an NPC's AI states, switches between them, and works out where he can meet the ball.
 * States come in through addIAState, and each switch ends in ForceState, whether asked for
 * directly or through doIATransition. FindOthers has to run before getBestPosition2Ball, which
 * needs the ball and also writes the kind of ball into the team's info.
 */
#include "game/Plays/AI/IAController.h"

#include <algorithm>
#include <limits>

#include "engine/scene/Scenes.h"
#include "game/Plays/BallShooter.h"
#include "game/Plays/IAComunicator.h"
#include "game/Plays/MoveIAController.h"
#include "game/Plays/NPCBaseController.h"

namespace kickvane {

using namespace engine;

namespace {
constexpr float FeetHeight = 7;  // what is higher wants a header
constexpr float MeetingReach = 34.5F;
constexpr float BeyondBounce = 0.45F;  // of the run: where a ball that can't be met will be
}  // namespace

// The cast isn't checked, so a controller has to be part of an NPCBaseController.
NPCBaseController& IAController::Self() { return static_cast<NPCBaseController&>(*this); }

bool IAController::FindOthers() {
    m_mover = Get<MoveIAController>();
    m_ball = ComponentOf<BallShooter>(Scenes::Find("oBall"));
    m_team = &IAComunicator::Instance().GetTeamInfo(m_info.team);
    return m_mover && m_ball;
}

void IAController::addIAState(std::unique_ptr<IAStatus> state) {
    if (!state) return;
    const ActionType type = state->Type();
    const bool first = m_states.empty();
    // A second state of the same type is dropped. The first state of all also starts at once, as
    // long as m_default is None.
    if (std::ranges::any_of(m_states, [type](const auto& other) { return other->Type() == type; })) return;
    m_states.push_back(std::move(state));
    if (!first || m_default != ActionType::None) return;
    m_defaultStatus = type;
    ForceState(type);
}

void IAController::ForceState(ActionType type) {
    const auto found = std::ranges::find_if(m_states, [type](const auto& state) { return state->Type() == type; });
    // None or a type that wasn't added leaves the current state running.
    if (type == ActionType::None || found == m_states.end()) return;
    m_last = m_current;
    m_current = type;
    m_state = found->get();
    // Comes last, so that onSet finds the new state in place. Forcing the current type again runs
    // its onSet anew.
    m_state->onSet(Self());
}

void IAController::doIATransition(IATransition transition) {
    if (m_state && transition != IATransition::None) ForceState(m_state->getOutputState(transition));
}

void IAController::deleteIAState(ActionType type) {
    std::erase_if(m_states, [type](const auto& state) { return state->Type() == type; });
}

float IAController::GetFinalDistance() const {
    // Without a ball the distance is the largest there is, so he never counts as near.
    if (!m_ball) return std::numeric_limits<float>::max();
    return Distance(Object().Position(), m_ball->FollowsPath() ? m_ball->CurveEnd() : m_ball->Position());
}

// Where the ball comes down into reach.
Vector3 IAController::PointOfHighFlight() const {
    constexpr float Reachable = 8;
    const std::vector<Vector3>& points = m_ball->CurvePositions();
    // Starts in the middle of the curve to skip the rise: of 20 points it looks at 10 to 19. If
    // none is below 8, the closest-point search takes over.
    for (std::size_t i = points.size() / 2; i < points.size(); ++i)
        if (points[i].y < Reachable) return points[i];
    return m_ball->GetClosestPointFromCurve({});
}

IAController::Meeting IAController::getBestPosition2Ball() {
    if (!m_ball) return {};
    const Vector3 end = m_ball->CurveEnd(), run = end - m_ball->Position();
    if (!m_ball->FollowsPath()) {
        m_team->ballType = BallType::Raso;
        // Without a path he aims a fifth of the run past its end: from 0 to 10 that is 12.
        return {true, end + run * 0.2F};
    }
    constexpr float HighPath = 8;
    const Vector3 point =
        m_ball->Curve().height < HighPath ? m_ball->GetClosestPointFromCurve(Object().Position()) : PointOfHighFlight();
    // A point practically at the origin counts as no meeting, hence the false.
    if (point.LengthSquared() < 9.9999994e-11F) return {false, point.Flat()};
    // Too far to reach in flight, so he aims behind the bounce: a run from 0 to 100 gives 145.
    if (Distance(Object().Position(), point.Flat()) > MeetingReach) {
        m_team->ballType = BallType::Disputada;
        return {true, (end + run * BeyondBounce).Flat()};
    }
    // The height is read before Flat drops it. A high ball is caught below 8, so between 7 and 8
    // it still counts as Alta.
    m_team->ballType = point.y > FeetHeight ? BallType::Alta : BallType::Normal;
    return {true, point.Flat()};
}

}  // namespace kickvane
