#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

// A value over time, through keys with tangents. Outside its ends it has the value of the end.
class Curve {
public:
    struct Key {
        float time = 0, value = 0, inTangent = 0, outTangent = 0;
        bool operator==(const Key&) const = default;
    };
    Curve() = default;
    explicit Curve(std::vector<Key> keys) : m_keys(std::move(keys)) {}

    // "0:0 0.5:0.8 1:1": time:value, smooth through the keys; "time:value:in:out" gives tangents; "linear", "easeIn",
    // "easeOut" and "easeInOut" are curves from 0:0 to 1:1.
    static std::optional<Curve> Parse(std::string_view text);
    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);

    float At(float time) const;
    bool IsEmpty() const { return m_keys.empty(); }
    bool operator==(const Curve&) const = default;

private:
    std::vector<Key> m_keys;
};

// A chain of cubic Bézier pieces: point, handle, handle, point, handle, handle, point ...
class BezierPath {
public:
    BezierPath() = default;
    explicit BezierPath(std::vector<Vector3> points);
    // A smooth path through all of the points.
    static BezierPath Through(const std::vector<Vector3>& points, float tension = 0.5F);

    float Length() const { return m_lengths.empty() ? 0 : m_lengths.back(); }
    Vector3 PointAtLength(float length) const;
    Vector3 DirectionAtLength(float length) const;
    // The length at which the path comes nearest to the point.
    float NearestLength(Vector3 point) const;
    const std::vector<Vector3>& Points() const { return m_points; }

private:
    Vector3 PointAt(float parameter) const;
    float ParameterAtLength(float length) const;

    std::vector<Vector3> m_points;
    std::vector<float> m_lengths;  // at evenly spaced parameters
};

}  // namespace engine
