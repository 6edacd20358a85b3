#include "game/pitch/Figures/IABase.h"

#include <limits>

#include "engine/scene/Scenes.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Figures/IAComunicator.h"
#include "game/pitch/Figures/MoveIAController.h"

namespace kickvane {

using namespace engine;

namespace {
constexpr float FeetHeight = 7;  // what is higher wants a header
constexpr float MeetingReach = 34.5F;
constexpr float BeyondBounce = 0.45F;  // of the run: where a ball that can't be met will be
}  // namespace

void IABase::OnStart() {
    m_mover = Get<MoveIAController>();
    m_ball = ComponentOf<BallShooter>(Scenes::Find("oBall"));
    m_team = &IAComunicator::Instance().GetTeamInfo(m_info.team);
    Init();
}

float IABase::GetFinalDistance() const {
    if (!m_ball) return std::numeric_limits<float>::max();
    return Distance(Object().Position(), m_ball->FollowsPath() ? m_ball->CurveEnd() : m_ball->Position());
}

Vector3 IABase::getBallinHeight() const { return m_ball->GetClosestPointFromCurve(Object().Position()); }

// Where the ball comes down into reach.
Vector3 IABase::getBallHigh() const {
    constexpr float Reachable = 8;
    const std::vector<Vector3>& points = m_ball->CurvePositions();
    for (std::size_t i = points.size() / 2; i < points.size(); ++i)
        if (points[i].y < Reachable) return points[i];
    return m_ball->GetClosestPointFromCurve({});
}

IABase::Meeting IABase::getBestPosition2Ball() {
    const Vector3 end = m_ball->CurveEnd(), run = end - m_ball->Position();
    if (!m_ball->FollowsPath()) {
        setBallType(BallType::Raso);
        return {true, end + run * 0.2F};
    }
    constexpr float HighPath = 8;
    const Vector3 point = m_ball->Curve().height < HighPath ? getBallinHeight() : getBallHigh();
    if (point.LengthSquared() < 9.9999994e-11F) return {false, point.Flat()};
    if (Distance(Object().Position(), point.Flat()) > MeetingReach) {
        setBallType(BallType::Disputada);
        return {true, (end + run * BeyondBounce).Flat()};
    }
    setBallType(point.y > FeetHeight ? BallType::Alta : BallType::Normal);
    return {true, point.Flat()};
}

}  // namespace kickvane
