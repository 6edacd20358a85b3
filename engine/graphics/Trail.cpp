#include "engine/graphics/Trail.h"

#include <algorithm>

#include "engine/core/Clock.h"

namespace engine {

ENGINE_COMPONENT(Trail);
ENGINE_COMPONENT(Line);

namespace {

std::shared_ptr<Material> BandMaterial(const std::string& name, const std::string& owner) {
    return name.empty() ? Material::Make("Glass", owner) : Material::Load(name);
}

}  // namespace

void Trail::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("material", m_materialName);
    fields("seconds", m_seconds);
    fields("step", m_step);
    fields("width", m_width);
    fields("color", m_color);
    fields("endColor", m_endColor);
    fields("emits", m_emits);
}

void Trail::OnCreated() { SetMaterial(BandMaterial(m_materialName, Name())); }

void Trail::OnEnabled() {
    Renderer::OnEnabled();
    m_marks.clear();
}

void Trail::Clear() { m_marks.clear(); }

void Trail::SetColor(const Color& color) {
    m_color = color;
    m_endColor = color.WithAlpha(m_endColor.a);
}

void Trail::OnLateFrame() {
    const double now = Clock::Time();
    const Vector3 place = Object().Position();
    if (m_emits && m_seconds > 0 && (m_marks.empty() || Distance(m_marks.back().position, place) >= m_step))
        m_marks.push_back({place, now});
    const auto young = std::ranges::find_if(m_marks, [&](const Mark& mark) { return now - mark.time < m_seconds; });
    m_marks.erase(m_marks.begin(), young);
}

void Trail::Prepare(const Camera& camera) {
    QuadRenderer::Clear();
    m_points.clear();
    if (m_marks.size() + (m_emits ? 1 : 0) >= 2) {
        const auto add = [&](Vector3 position, float age) {
            m_points.push_back({position, LerpFree(m_width.x, m_width.y, age), Lerp(m_color, m_endColor, age)});
        };
        // Ages count from the end, so that a trail that never fades is tapered too.
        const float last = float(m_marks.size());
        for (std::size_t i = 0; i < m_marks.size(); ++i) add(m_marks[i].position, 1 - float(i) / last);
        if (m_emits) add(Object().Position(), 0);
        AddBand(m_points, camera);
    }
    Finish();
}

void Line::DescribeFields(FieldList& fields) {
    Renderer::DescribeFields(fields);
    fields("material", m_materialName);
    fields("points", m_points);
    fields("width", m_width);
    fields("color", m_color);
}

void Line::OnCreated() { SetMaterial(BandMaterial(m_materialName, Name())); }

void Line::Prepare(const Camera& camera) {
    QuadRenderer::Clear();
    m_band.clear();
    for (const Vector3 point : m_points) m_band.push_back({Object().ToWorld(point), m_width, m_color});
    if (m_band.size() >= 2) AddBand(m_band, camera);
    Finish();
}

}  // namespace engine
