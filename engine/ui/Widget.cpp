#include "engine/ui/Widget.h"

#include <algorithm>
#include <cmath>

#include "engine/core/EnumTable.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Page.h"
#include "engine/ui/PageTree.h"
#include "engine/ui/Panel.h"

namespace engine {
namespace {

// The rectangle that an object's widget is tied to, in the space of the object's parent.
Rect AroundParent(const SceneObject& object) {
    Vector2 shift;
    const auto moved = [&shift](Rect rect) {
        return Rect{rect.x - shift.x, rect.y - shift.y, rect.width, rect.height};
    };
    Vector2 seen{Page::LeastWidth, Page::Height};
    for (const SceneObject* outer = object.Parent(); outer; outer = outer->Parent()) {
        if (const Widget* widget = outer->Get<Widget>()) return moved(widget->RestingRect());
        if (const Page* page = outer->Get<Page>()) {
            seen = page->SeenSize();
            break;
        }
        shift += outer->LocalPosition().XY();
    }
    return moved({-seen.x / 2, -seen.y / 2, seen.x, seen.y});
}

enum class Side { Middle, Low, High, Both };
struct Tie {
    Side across, up;
};

Tie TieOf(AnchorTo anchor) {
    using enum Side;
    static constexpr EnumTable<AnchorTo, Tie> ties{{
        {Middle, Middle},  // Free
        {Low, Middle},     // Left
        {High, Middle},    // Right
        {Middle, High},    // Top
        {Middle, Low},     // Bottom
        {Low, High},       // TopLeft
        {High, High},      // TopRight
        {Low, Low},        // BottomLeft
        {High, Low},       // BottomRight
        {Both, Both},      // Fill
        {Both, High},      // FillTop
        {Both, Middle},    // FillMiddle
        {Both, Low},       // FillBottom
        {Low, Both},       // FillLeft
        {Middle, Both},    // FillCentre
        {High, Both},      // FillRight
    }};
    return ties[anchor];
}

// Where the object's origin goes along one axis so that its own edge meets the other.
float Meet(Side side, float from, float length, float ownFrom, float ownLength) {
    if (side == Side::Low) return from - ownFrom;
    if (side == Side::High) return from + length - (ownFrom + ownLength);
    return from + length / 2 - (ownFrom + ownLength / 2);
}

}  // namespace

ENGINE_WIDGET(Widget, "widget");

Widget::Widget(Vector2 size) : m_size(size) {}
Widget::~Widget() = default;

void Widget::SetSize(Vector2 size) {
    if (size == m_size) return;
    m_size = size;
    MarkChanged();
    OnResized();
    PlaceByAnchor();
    PlaceAnchoredBelow(Object());
}

void Widget::SetDepth(int depth) {
    if (depth == m_depth) return;
    m_depth = depth;
    PageTree::Disorder();
}

void Widget::SetColor(const Color& color) {
    if (color == m_color) return;
    if (color.WithAlpha(m_color.a) != m_color) MarkChanged();
    m_color = color;
    m_refaded = true;
}

Paint Widget::ShownPaint() const {
    return m_paint.IsFlat() ? Paint(m_color.WithAlpha(m_paint.top.a)) : Tinted(m_paint);
}

Paint Widget::Tinted(const Paint& paint) const {
    const Color tint = m_color.WithAlpha(1);
    return {paint.top * tint, paint.bottom * tint};
}

void Widget::SetPaint(const Paint& paint) {
    SetColor((paint.IsFlat() ? paint.top : White).WithAlpha(m_color.a));
    if (paint == m_paint) return;
    m_paint = paint;
    MarkChanged();
}

void Widget::SetAnchor(AnchorTo anchor, float inset) {
    const Vector3 place = Object().LocalPosition();
    m_anchor = anchor;
    m_inset = inset;
    PlaceByAnchor();
    const Tie tie = TieOf(anchor);
    Vector3 now = Object().LocalPosition();
    if (tie.across != Side::Both) now.x = place.x;
    if (tie.up != Side::Both) now.y = place.y;
    Object().SetLocalPosition(now);
}

void Widget::PlaceByAnchor() {
    if (m_anchor == AnchorTo::Free) return;
    const Tie tie = TieOf(m_anchor);
    const Rect outer = AroundParent(Object());
    Vector2 size = m_size;
    if (tie.across == Side::Both) size.x = std::max(0.0F, outer.width - 2 * m_inset);
    if (tie.up == Side::Both) size.y = std::max(0.0F, outer.height - 2 * m_inset);
    if (size != m_size) {
        m_size = size;
        MarkChanged();
        OnResized();
        PlaceAnchoredBelow(Object());
    }
    const Rect own = RestingRect();
    const Vector2 point{Meet(tie.across, outer.x, outer.width, own.x, own.width),
                        Meet(tie.up, outer.y, outer.height, own.y, own.height)};
    const Vector2 move = point - m_anchorPoint;
    m_anchorPoint = point;
    Object().SetLocalPosition(Object().LocalPosition() + Vector3{move.x, move.y, 0});
}

void Widget::PlaceAnchoredBelow(const SceneObject& object) {
    for (int i = 0; i < object.ChildCount(); ++i) {
        const SceneObject& child = *object.ChildAt(i);
        Widget* widget = child.Get<Widget>();
        if (!widget) {
            PlaceAnchoredBelow(child);
            continue;
        }
        widget->PlaceByAnchor();
        // A panel without a size of its own is as large as the page.
        if (const auto* panel = dynamic_cast<Panel*>(widget); panel && !panel->HasOwnSize()) PlaceAnchoredBelow(child);
    }
}

Page* Widget::GetPage() const { return Page::Of(Object()); }

Rect Widget::PageRect() const {
    const Page* page = GetPage();
    const Matrix4 toPage = page ? page->Object().LocalToWorld().Inverse() : Matrix4();
    return PagePlace::Of(toPage, Object().LocalToWorld()).Around(LocalRect());
}

void Widget::DescribeFields(FieldList& fields) {
    fields("size", m_size);
    fields("depth", m_depth);
    Paint paint = m_paint;
    fields("color", paint);
    if (paint != m_paint) SetPaint(paint);
    fields("alpha", m_color.a);
    fields("anchor", m_anchor);
    fields("inset", m_inset);
    bool touch = false;
    fields("touch", touch);
    bool main = false;
    fields("main", main);
    bool back = false;
    fields("back", back);
    bool decides = false;
    fields("decides", decides);
    if (touch || main || back || decides) Object().GetOrAdd<TapArea>();
    if (main) Object().Require<TapArea>().SetLeadsOn();
    if (back) Object().Require<TapArea>().SetLeadsBack();
    if (decides) Object().Require<TapArea>().SetDecides();
    MarkChanged();
}

void Widget::OnCreated() { PlaceByAnchor(); }
void Widget::OnEnabled() { PageTree::Disorder(); }
void Widget::OnDisabled() { PageTree::Disorder(); }

Rect BoundsOf(const SceneObject& object, const SceneObject& space, bool inactiveToo) {
    const Matrix4 toSpace = space.LocalToWorld().Inverse();
    Vector2 low{1e9F, 1e9F}, high{-1e9F, -1e9F};
    const auto include = [&](auto& include, const SceneObject& one) -> void {
        const Widget* widget = one.Get<Widget>();
        const auto* panel = dynamic_cast<const Panel*>(widget);
        if (widget && widget->IsEnabled() && (!panel || panel->Clips())) {
            const Rect rect = PagePlace::Of(toSpace, one.LocalToWorld()).Around(widget->LocalRect());
            low = {std::min(low.x, rect.x), std::min(low.y, rect.y)};
            high = {std::max(high.x, rect.x + rect.width), std::max(high.y, rect.y + rect.height)};
            if (panel) return;
        }
        for (int i = 0; i < one.ChildCount(); ++i)
            if (const SceneObject* child = one.ChildAt(i); child->IsActiveSelf() || inactiveToo)
                include(include, *child);
    };
    include(include, object);
    if (low.x > high.x) return {};
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace engine
