#include "engine/graphics/Light.h"

#include <algorithm>

#include "engine/scene/Runtime.h"

namespace engine {

ENGINE_COMPONENT(Sun);
ENGINE_COMPONENT(Fog);

namespace {

std::vector<Sun*>& Suns() {
    static std::vector<Sun*> suns;
    return suns;
}

const bool g_added = Runtime::AddResetWork([] { Fog::Current() = {}; });

}  // namespace

const Sun* Sun::Current() { return Suns().empty() ? nullptr : Suns().back(); }

void Sun::DescribeFields(FieldList& fields) {
    fields("color", color);
    fields("strength", strength);
    fields("sky", sky);
    fields("ground", ground);
    fields("shadows", shadows);
    fields("reach", reach);
    fields("shade", shade);
}

void Sun::OnEnabled() { Suns().push_back(this); }
void Sun::OnDisabled() { std::erase(Suns(), this); }

Fog::Values& Fog::Current() {
    static Values values;
    return values;
}

void Fog::DescribeFields(FieldList& fields) {
    fields("color", m_values.color);
    fields("start", m_values.start);
    fields("end", m_values.end);
}

void Fog::OnEnabled() {
    m_before = Current();
    m_values.on = true;
    Current() = m_values;
}

void Fog::OnDisabled() { Current() = m_before; }

}  // namespace engine
