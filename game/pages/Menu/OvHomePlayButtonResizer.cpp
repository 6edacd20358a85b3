#include "game/pages/Menu/OvHomePlayButtonResizer.h"

#include <cmath>

#include "engine/ui/Page.h"
#include "engine/ui/Widget.h"

namespace kickvane {

ENGINE_COMPONENT(OvHomePlayButtonResizer);

namespace {
constexpr float FullWidth = 316, Margin = 22;
}

void OvHomePlayButtonResizer::DescribeFields(engine::FieldList& fields) { fields("rest", m_rest); }

// The player may pull the window into another shape.
void OvHomePlayButtonResizer::OnFrame() {
    const engine::Page* page = engine::Page::Of(Object());
    if (page && page->SeenSize().x != m_seenWidth) Resize();
}

void OvHomePlayButtonResizer::Resize() {
    const engine::Page* page = engine::Page::Of(Object());
    const auto* bar = Object().Parent()->Get<engine::Widget>();
    if (!page || !bar) return;
    m_seenWidth = page->SeenSize().x;
    const float seen = std::trunc(m_seenWidth), area = bar->LocalRect().width;
    const float width = std::trunc(FullWidth - (engine::Page::DesignWidth / 2 - seen * 0.5F) * 0.5F);
    auto& button = Require<engine::Widget>();
    button.SetWidth(width);
    engine::Vector3 place = Object().LocalPosition();
    place.x = -area * 0.5F + width * 0.5F + Margin;
    Object().SetLocalPosition(place);

    if (!m_rest) return;
    const float left = place.x + width * 0.5F + Margin, right = area * 0.5F - Margin / 2;
    m_rest->Require<engine::Widget>().SetWidth(std::trunc(right - left));
    m_rest->SetLocalPosition({(left + right) / 2, m_rest->LocalPosition().y, 0});
    Resized();
}

}  // namespace kickvane
