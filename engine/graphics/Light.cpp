#include "engine/graphics/Light.h"

namespace engine {

ENGINE_COMPONENT(Sun);
ENGINE_COMPONENT(Fog);

namespace {

std::vector<Sun*>& Suns() {
    static std::vector<Sun*> suns;
    return suns;
}
std::vector<Fog*>& Fogs() {
    static std::vector<Fog*> fogs;
    return fogs;
}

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

const Fog* Fog::Current() { return Fogs().empty() ? nullptr : Fogs().back(); }

void Fog::DescribeFields(FieldList& fields) {
    fields("color", color);
    fields("start", start);
    fields("end", end);
}

void Fog::OnEnabled() { Fogs().push_back(this); }
void Fog::OnDisabled() { std::erase(Fogs(), this); }

}  // namespace engine
