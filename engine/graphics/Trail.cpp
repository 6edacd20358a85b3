#include "engine/graphics/Trail.h"

#include <algorithm>

#include "engine/core/Clock.h"

namespace engine {

ENGINE_COMPONENT(Trail);
ENGINE_COMPONENT(Line);

void Trail::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("seconds", m_seconds);
    fields("width", m_width);
    fields("color", m_color);
    fields("endColor", m_endColor);
}

void Trail::OnCreated() { SetMaterial(Material::Make("Glass", Name())); }

void Trail::OnEnabled() {
    Renderer::OnEnabled();
    m_marks.clear();
}

void Trail::OnLateFrame() {
    const double now = Clock::Time();
    const Vector3 place = Object().Position();
    constexpr float Step = 0.2F;
    if (m_seconds > 0 && (m_marks.empty() || Distance(m_marks.back().position, place) >= Step))
        m_marks.push_back({place, now});
    const auto young = std::ranges::find_if(m_marks, [&](const Mark& mark) { return now - mark.time < m_seconds; });
    m_marks.erase(m_marks.begin(), young);
}

void Trail::Prepare(const Camera& camera) {
    QuadRenderer::Clear();
    m_points.clear();
    if (m_seconds > 0 && !m_marks.empty()) {
        const auto add = [&](Vector3 position, float age) {
            m_points.push_back({position, LerpFree(m_width.x, m_width.y, age), Lerp(m_color, m_endColor, age)});
        };
        // Ages count from the end, so that a trail that never fades is tapered too.
        const float last = float(m_marks.size());
        for (std::size_t i = 0; i < m_marks.size(); ++i) add(m_marks[i].position, 1 - float(i) / last);
        add(Object().Position(), 0);
        AddBand(m_points, camera);
    }
    Finish();
}

void Line::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("points", m_points);
    fields("width", m_width);
    fields("color", m_color);
}

void Line::OnCreated() { SetMaterial(Material::Make("Glass", Name())); }

void Line::Prepare(const Camera& camera) {
    QuadRenderer::Clear();
    m_band.clear();
    for (const Vector3 point : m_points) m_band.push_back({Object().ToWorld(point), m_width, m_color});
    if (m_band.size() >= 2) AddBand(m_band, camera);
    Finish();
}

}  // namespace engine
