#include "game/pitch/Kits/NameRT_Generator.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Text.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Text3D.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(NameRT_Generator);

void NameRT_Generator::DescribeFields(FieldList& fields) {
    fields("name", Name);
    fields("upperCase", m_upperCase);
    fields("most", m_maxLength);
    fields("room", m_room);
}

void NameRT_Generator::OnCreated() {
    constexpr int Width = 512, Height = 128;
    m_target = Texture::MakeTarget(Width, Height, "the texture " + Object().Name());
    m_target->SetFilter(Texture::Filter::Smooth);
}

std::string NameRT_Generator::TextFor(const std::string& name) const {
    if (name == "China") return "";
    const std::string text = TextLength(name) > m_maxLength ? TextStart(name, m_maxLength - 1) : name;
    return m_upperCase ? Localization::InCapitals(text) : text;
}

void NameRT_Generator::Render() { Run(Draw()); }

Task<> NameRT_Generator::Draw() {
    co_await Seconds(0.1);
    auto& label = Object().RequireInChildren<Text3D>(true);
    auto& camera = Object().RequireInChildren<Camera>(true);
    for (Text3D* layer : Object().GetAllInChildren<Text3D>(true)) layer->SetText(TextFor(Name));
    const float fits = std::min(1.0F, m_room / std::max(label.Width(), 0.01F));
    label.Object().SetLocalScale({fits, std::sqrt(fits), 1});  // long names get smaller, and a little narrower
    co_await NextFrame();
    camera.SetTarget(m_target);
    camera.DrawNow();
}

}  // namespace kickvane
