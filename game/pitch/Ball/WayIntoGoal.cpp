#include "game/pitch/Ball/WayIntoGoal.h"

#include <algorithm>
#include <cmath>

#include "game/pitch/Basics/PitchMeasures.h"

namespace kickvane {

using namespace engine;

namespace {

constexpr float BallRoom = 0.8F;      // that the ball needs beside a post or under the bar
constexpr float KeeperRoom = 2;       // and beside the keeper
constexpr float KeeperHeight = 9.5F;  // with his arms up

// How far from the keeper the ball passes, at most KeeperRoom; less than 0 when it doesn't go in.
float RoomOn(const BezierPath& path, Vector3 keeper) {
    constexpr float AtFoot = 0.5F, Step = 0.5F, FliesOn = 10;
    const float behindLine = std::min(path.PointAtLength(0).z, GoalLine) - BallRoom / 2;
    float room = KeeperRoom;
    for (float length = AtFoot; length < path.Length() + FliesOn; length += Step) {
        const float over = std::max(length - path.Length(), 0.0F);
        const Vector3 point = path.PointAtLength(length) + path.DirectionAtLength(path.Length()) * over;
        const float fromPost = std::abs(point.x) - PostDistance;
        const bool between = fromPost < -BallRoom;
        const bool atFrame = between ? point.y > BarHeight - BallRoom : fromPost < BallRoom;
        if (atFrame && point.z < GoalLine + BallRoom) return -1;
        if (between && point.z <= GoalLine) return room;
        if (point.z < behindLine) return -1;
        if (point.y < KeeperHeight) room = std::min(room, Distance(point.Flat(), keeper.Flat()));
    }
    return -1;
}

}  // namespace

WayIntoGoal WayIntoGoal::Find(Vector3 ball, Vector3 target, Vector3 keeper) {
    constexpr float BehindLine = -87, WidestBow = 12;
    WayIntoGoal best{target, {}};
    float most = RoomOn(ShotCurve::ShootCurveGeneration(ball, target, {}, {}).path, keeper);
    const auto weigh = [&](const WayIntoGoal& way) {
        const float room = RoomOn(ShotCurve::ShootCurveGeneration(ball, way.target, way.bow, {}).path, keeper);
        if (room > most) best = way;
        most = std::max(most, room);
    };
    for (float bow = 0; bow <= WidestBow && most < KeeperRoom; ++bow)
        for (const float height : {target.y, target.y / 2})
            for (const float post : {target.x, -target.x})
                for (const float side : {1.0F, -1.0F})
                    weigh({{post, height, BehindLine}, {.distance = bow, .direction = side}});
    return best;
}

}  // namespace kickvane
