#include "game/pitch/Ball/ShotCurve.h"

#include <algorithm>
#include <array>

#include "game/system/Basics/RMath.h"

namespace kickvane {

using namespace engine;

namespace {

constexpr float MiddleShare = 0.55F;  // of the way from start to target
constexpr float RollingLength = 50;   // the user's kicks up to here roll
constexpr float DefaultTangent = 3;

struct Node {
    Vector3 position, forward;
    float forwardTangent = DefaultTangent, backTangent = DefaultTangent;
};
using Nodes = std::array<Node, 3>;

BezierPath PathOf(const Nodes& nodes) {
    std::vector<Vector3> points{nodes[0].position};
    for (std::size_t i = 1; i < nodes.size(); ++i) {
        points.push_back(nodes[i - 1].position + nodes[i - 1].forward * nodes[i - 1].forwardTangent);
        points.push_back(nodes[i].position - nodes[i].forward * nodes[i].backTangent);
        points.push_back(nodes[i].position);
    }
    return BezierPath(std::move(points));
}

Vector3 Sideways(Vector3 start, Vector3 middle, ShotCurve::Effect effect) {
    const Vector3 side = Cross(middle - start, Up).Normalized();
    return side * (effect.direction > 0 ? -effect.distance : effect.distance);
}

// Rounds the middle and takes the speed from the length.
void Finish(ShotCurve& curve, Nodes& nodes) {
    nodes[1].forwardTangent = PathOf(nodes).Length() / 5;
    nodes[1].backTangent = PathOf(nodes).Length() / 3;
    curve.path = PathOf(nodes);
    const float wanted = 0.7F * curve.path.Length();
    curve.speed = wanted < 70 ? 75 : std::min(wanted, 90.0F) + 5;
    curve.lastLeg = nodes[2].position - nodes[1].position;
    curve.end = nodes[2].position;
}

}  // namespace

ShotCurve::Effect ShotCurve::CalculateCurveEffect(Vector3 start, Vector3 end, const std::vector<Vector3>& swipe,
                                                  float technique) {
    Effect effect;
    if (swipe.empty()) return effect;
    const float most = Distance(start, end) / 30;
    // Seen from above: aiming higher is no bow.
    const Vector3 line = (end - start).Flat().Normalized();
    std::size_t widest = 0;
    float drawn = 0;
    for (std::size_t i = 1; i < swipe.size(); ++i) {
        const Vector3 from = (swipe[i] - start).Flat();
        const float deviation = (from - line * Dot(from, line)).Length();
        drawn = std::max(drawn, deviation);
        if (deviation <= effect.distance) continue;
        effect.distance = std::min(deviation, most) * (1 + 1.5F * technique / 100);
        widest = i;
    }
    effect.lost = std::max(drawn - effect.distance, 0.0F);
    effect.direction = RMath::AngleSigned((start - end).Flat(), (start - swipe[widest]).Flat());
    return effect;
}

Vector3 ShotCurve::GetPosicionIntermedia(Vector3 start, Vector3 end) { return Lerp(start, end, MiddleShare); }

ShotCurve ShotCurve::CreateCurve(Vector3 start, Vector3 end, Effect effect, bool byUser) {
    ShotCurve curve;
    const Vector3 along = (end - start).Normalized();
    const Vector3 middle = GetPosicionIntermedia(start, end);
    Nodes nodes{Node{start, along}, Node{middle + Sideways(start, middle, effect), along}, Node{end, along}};
    const float length = PathOf(nodes).Length();
    curve.height = length / 10;
    curve.follows = !(byUser && length <= RollingLength);
    if (curve.follows) nodes[1].position.y += curve.height;
    Finish(curve, nodes);
    return curve;
}

ShotCurve ShotCurve::ShootCurveGeneration(Vector3 start, Vector3 end, Effect effect, Loft loft) {
    ShotCurve curve;
    const float ground = (start.y + end.y) / 2;
    const float rise = loft.lengthHighFactor != 0 ? loft.lengthHighFactor : Distance(start, end) / 10;
    Vector3 middle = Lerp(start, end, std::clamp(loft.midPointHOffset + MiddleShare, 0.0F, 1.0F));
    if (loft.midPointHOffset != 0) middle.y -= (loft.midPointHOffset - 0.05F) / 0.2F * 0.33F + 0.33F;
    const float top = ground + std::clamp(loft.midPointVOffset, 0.0F, 1.0F) * (2 * (ground + rise) - ground);
    middle += Sideways(start, middle, effect);
    const float lift = top / 2;

    Nodes nodes;
    nodes[0] = {start, Vector3{middle.x - start.x, lift + middle.y - start.y, middle.z - start.z}.Normalized()};
    float middleHeight = 0;
    if (loft.low) {
        end.y = 0;
        nodes[2] = {end, (end - middle).Flat().Normalized()};
    } else {
        middleHeight = (top + middle.y) / 2;
        nodes[2] = {end, Vector3{end.x - middle.x, end.y - (lift + middleHeight), end.z - middle.z}.Normalized()};
    }
    nodes[1] = {{middle.x, middleHeight, middle.z}, (end - start).Normalized()};
    curve.height = rise;
    Finish(curve, nodes);
    return curve;
}

}  // namespace kickvane
