#include "engine/core/Curve.h"

#include <algorithm>
#include <array>
#include <limits>

#include "engine/core/Text.h"

namespace engine {
namespace {

constexpr int SamplesPerPiece = 24;

// Tangents that lead smoothly through the keys, flat at a peak.
void Smooth(std::vector<Curve::Key>& keys) {
    const auto slope = [&](std::size_t a, std::size_t b) {
        const float time = keys[b].time - keys[a].time;
        return time > 0 ? (keys[b].value - keys[a].value) / time : 0;
    };
    for (std::size_t i = 0; i < keys.size(); ++i) {
        const float before = i > 0 ? slope(i - 1, i) : 0, after = i + 1 < keys.size() ? slope(i, i + 1) : 0;
        const float tangent = i == 0                 ? after
                              : i + 1 == keys.size() ? before
                              : before * after <= 0  ? 0
                                                     : (before + after) / 2;
        keys[i].inTangent = keys[i].outTangent = tangent;
    }
}

}  // namespace

std::optional<Curve> Curve::Parse(std::string_view text) {
    text = Trim(text);
    if (text == "linear") return Linear(0, 0, 1, 1);
    if (text == "easeIn") return Curve({{0, 0, 0, 0}, {1, 1, 2, 2}});
    if (text == "easeOut") return Curve({{0, 0, 2, 2}, {1, 1, 0, 0}});
    if (text == "easeInOut") return Curve({{0, 0, 0, 0}, {1, 1, 0, 0}});
    std::vector<Key> keys;
    bool tangentsGiven = false;
    for (const std::string& word : Split(text, ' ')) {
        if (word.empty()) continue;
        std::array<float, 4> numbers{};
        const std::size_t count = ReadNumbers(ReplaceAll(word, ":", " "), numbers);
        if ((count != 2 && count != 4) || (!keys.empty() && numbers[0] < keys.back().time)) return {};
        keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
        tangentsGiven |= count == 4;
    }
    if (keys.empty()) return {};
    if (!tangentsGiven) Smooth(keys);
    return Curve(std::move(keys));
}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    const float slope = toTime > fromTime ? (toValue - fromValue) / (toTime - fromTime) : 0;
    return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

float Curve::At(float time) const {
    if (m_keys.empty()) return 0;
    if (time <= m_keys.front().time) return m_keys.front().value;
    if (time >= m_keys.back().time) return m_keys.back().value;
    const auto after = std::ranges::upper_bound(m_keys, time, {}, &Key::time);
    const Key &a = *(after - 1), &b = *after;
    const float length = b.time - a.time, t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.outTangent + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * length * b.inTangent;
}

BezierPath::BezierPath(std::vector<Vector3> points) : m_points(std::move(points)) {
    if (m_points.size() < 4) return;
    const int samples = static_cast<int>(m_points.size() - 1) / 3 * SamplesPerPiece;
    m_lengths.reserve(static_cast<std::size_t>(samples) + 1);
    m_lengths.push_back(0);
    Vector3 last = m_points.front();
    for (int i = 1; i <= samples; ++i) {
        const Vector3 next = PointAt(static_cast<float>(i) / SamplesPerPiece);
        m_lengths.push_back(m_lengths.back() + Distance(last, next));
        last = next;
    }
}

BezierPath BezierPath::Through(const std::vector<Vector3>& points, float tension) {
    if (points.size() < 2) return {};
    std::vector<Vector3> chain{points.front()};
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const Vector3& before = points[i > 0 ? i - 1 : i];
        const Vector3& after = points[std::min(i + 2, points.size() - 1)];
        chain.push_back(points[i] + (points[i + 1] - before) * (tension / 3));
        chain.push_back(points[i + 1] - (after - points[i]) * (tension / 3));
        chain.push_back(points[i + 1]);
    }
    return BezierPath(std::move(chain));
}

Vector3 BezierPath::PointAt(float parameter) const {
    const int pieces = static_cast<int>(m_points.size() - 1) / 3;
    const int piece = std::clamp(static_cast<int>(parameter), 0, pieces - 1);
    const float t = parameter - static_cast<float>(piece), s = 1 - t;
    const Vector3* p = &m_points[static_cast<std::size_t>(piece) * 3];
    return p[0] * (s * s * s) + p[1] * (3 * s * s * t) + p[2] * (3 * s * t * t) + p[3] * (t * t * t);
}

float BezierPath::ParameterAtLength(float length) const {
    if (length <= 0) return 0;
    const auto above = std::ranges::lower_bound(m_lengths, length);
    const auto index = static_cast<float>(above - m_lengths.begin());
    if (above == m_lengths.end()) return (index - 1) / SamplesPerPiece;
    const float span = *above - *(above - 1);
    const float part = span > 0 ? (length - *(above - 1)) / span : 0;
    return (index - 1 + part) / SamplesPerPiece;
}

Vector3 BezierPath::PointAtLength(float length) const {
    if (m_lengths.empty()) return m_points.empty() ? Vector3{} : m_points.front();
    return PointAt(ParameterAtLength(length));
}

Vector3 BezierPath::DirectionAtLength(float length) const {
    const float step = Length() / 200;
    return (PointAtLength(std::min(length + step, Length())) - PointAtLength(std::max(length - step, 0.0F)))
        .Normalized();
}

float BezierPath::NearestLength(Vector3 point) const {
    float nearest = 0, best = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < m_lengths.size(); ++i) {
        const float distance = Distance(PointAt(static_cast<float>(i) / SamplesPerPiece), point);
        if (distance < best) {
            best = distance;
            nearest = m_lengths[i];
        }
    }
    // Between the neighbours of the nearest sample, by halves of the step.
    for (float step = Length() / static_cast<float>(std::max<std::size_t>(m_lengths.size(), 1)); step > 1e-3F;
         step /= 2)
        for (const float candidate : {nearest - step, nearest + step}) {
            const float length = std::clamp(candidate, 0.0F, Length());
            if (Distance(PointAtLength(length), point) < Distance(PointAtLength(nearest), point)) nearest = length;
        }
    return nearest;
}

}  // namespace engine
