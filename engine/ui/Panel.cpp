#include "engine/ui/Panel.h"

#include "engine/ui/Page.h"
#include "engine/ui/Theme.h"

namespace engine {

ENGINE_WIDGET(Panel, "panel");

Panel::Panel() : Widget({}) {}

Rect Panel::LocalRect() const {
    const Rect rect = RestingRect();
    return {rect.x + m_clipOffset.x, rect.y + m_clipOffset.y, rect.width, rect.height};
}

Rect Panel::RestingRect() const {
    Vector2 size = Size();
    if (!HasOwnSize()) {
        const Page* page = GetPage();
        size = page ? page->SeenSize() : Vector2{Page::LeastWidth, Page::Height};
    }
    return {m_clipCentre.x - size.x / 2, m_clipCentre.y - size.y / 2, size.x, size.y};
}

Vector4 Panel::ClipRegion() const {
    const Rect rect = LocalRect();
    return {m_clipCentre.x, m_clipCentre.y, rect.width, rect.height};
}

void Panel::SetClipRegion(Vector4 region) {
    m_clipCentre = {region.x, region.y};
    SetSize({region.z, region.w});
}

void Panel::DescribeFields(FieldList& fields) {
    Widget::DescribeFields(fields);
    Storey storey{Depth()};
    fields("storey", storey);
    SetDepth(storey.depth);
    fields("clips", m_clips);
    fields("clipCentre", m_clipCentre);
}

}  // namespace engine
