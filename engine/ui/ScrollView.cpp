#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/ui/Touch.h"

namespace engine {

ENGINE_WIDGET(ScrollView, "scroll");

void ScrollView::DescribeFields(FieldList& fields) {
    Panel& panel = *Object().GetOrAdd<Panel>();
    panel.SetClips(true);
    panel.DescribeFields(fields);
    fields("axes", m_axes);
    fields("padding", m_padding);
    fields("wheel", m_takesWheel);
    fields("centred", m_isCentred);
}

void ScrollView::OnCreated() {
    Object().GetOrAdd<Panel>();
    Object().GetOrAdd<TapArea>();  // the gaps between its children can be dragged too
}

// Once the layouts inside have started as well, and unless it was sent somewhere already.
void ScrollView::OnStart() { m_resets = !m_glide; }

// A glide goes on when it is seen again: what it brings must not stand between two places.
void ScrollView::OnDisabled() {
    m_isDragging = m_isPressed = false;
    m_speed = {};
}

Rect ScrollView::Content() const {
    std::optional<Rect> whole;
    for (int i = 0; i < Object().ChildCount(); ++i) {
        const SceneObject& child = *Object().ChildAt(i);
        if (!child.IsActiveSelf()) continue;
        const Rect one = BoundsOf(child, Object());
        if (one == Rect{}) continue;
        if (!whole) {
            whole = one;
            continue;
        }
        const float right = std::max(whole->x + whole->width, one.x + one.width);
        const float top = std::max(whole->y + whole->height, one.y + one.height);
        whole->x = std::min(whole->x, one.x);
        whole->y = std::min(whole->y, one.y);
        whole->width = right - whole->x;
        whole->height = top - whole->y;
    }
    Rect content = whole.value_or(Rect{});
    if (CanMoveAcross()) {
        content.x -= m_padding;
        content.width += 2 * m_padding;
    }
    if (CanMoveDown()) {
        content.y -= m_padding;
        content.height += 2 * m_padding;
    }
    return content;
}

Vector2 ScrollView::WayBack(Vector2 gone) const {
    const Rect content = Content();
    Rect view = GetPanel().LocalRect();
    view.x -= gone.x;
    view.y -= gone.y;
    const float left = view.x - content.x, right = left + view.width - content.width;
    const float bottom = view.y - content.y, top = bottom + view.height - content.height;
    Vector2 way;
    // What is smaller than the view stays at its left and upper edge, or in the middle.
    const float part = m_isCentred ? 0.5F : 0;
    way.x = content.width <= view.width ? LerpFree(left, right, part) : left < 0 ? left : std::max(0.0F, right);
    way.y = content.height <= view.height ? LerpFree(top, bottom, part) : top > 0 ? top : std::min(0.0F, bottom);
    return Movable(way);
}

Vector2 ScrollView::Movable(Vector2 delta) const {
    return {CanMoveAcross() ? delta.x : 0, CanMoveDown() ? delta.y : 0};
}

void ScrollView::MoveBy(Vector2 delta) {
    if (delta == Vector2{}) return;
    Panel& panel = GetPanel();
    Object().SetLocalPosition(Object().LocalPosition() + Vector3{delta.x, delta.y, 0});
    panel.SetClipOffset(panel.ClipOffset() - delta);
}

void ScrollView::ResetPosition() {
    StopMoving();
    m_resets = false;
    m_edges = GetPanel().RestingRect();
    const Rect view = GetPanel().LocalRect(), content = Content();
    MoveBy(Movable({view.x - content.x, view.y + view.height - content.y - content.height}));
    if (m_isCentred) MoveBy(WayBack());
}

void ScrollView::Restrict(bool instantly) {
    const Vector2 way = WayBack();
    if (way.Length() < 0.5F) return;
    if (instantly)
        MoveBy(way);
    else
        SpringTo(Object().LocalPosition().XY() + way, 13);
}

Vector2 ScrollView::WayFromMiddle(const SceneObject& object) const {
    return Movable(Object().ToLocal(object.Position()).XY() - GetPanel().LocalRect().Centre());
}

Vector2 ScrollView::Inside(Vector2 localPosition) const {
    return localPosition + WayBack(localPosition - Object().LocalPosition().XY());
}

void ScrollView::SpringTo(Vector2 localPosition, float strength, std::function<void()> finished) {
    m_resets = false;
    m_glide = Glide{localPosition, strength, std::move(finished)};
}

void ScrollView::StopMoving() {
    m_speed = {};
    m_glide.reset();
}

void ScrollView::SetFrozen(bool frozen) {
    m_isFrozen = frozen;
    if (frozen) m_isDragging = m_isPressed = false;
}

void ScrollView::Catch() {
    if (std::exchange(m_speed, {}) != Vector2{} && !m_glide) Restrict();
}

void ScrollView::Press(bool down) {
    if (!IsRunning() || m_isFrozen || down == m_isPressed) return;
    m_isPressed = down;
    if (down) {
        m_dragged = {};
        Catch();
        return;  // a glide waits, and goes on if this is only a tap
    }
    if (m_dragged != Vector2{}) MeasureSpeed();  // a quick flick may begin and end in one frame
    const bool wasDragged = std::exchange(m_isDragging, false);
    if (wasDragged) DragFinished();
    if (wasDragged && !m_glide) Restrict();
}

void ScrollView::Drag(Vector2 delta) {
    delta = Movable(delta);
    if (!IsRunning() || !m_isPressed || m_isFrozen || delta == Vector2{}) return;
    if (!std::exchange(m_isDragging, true)) DragStarted();
    m_glide.reset();
    // Outside its bounds the content follows at half the pace.
    const Vector2 way = WayBack();
    if (way.x * delta.x < 0) delta.x /= 2;
    if (way.y * delta.y < 0) delta.y /= 2;
    MoveBy(delta);
    m_dragged += delta;
}

// A row also follows the usual wheel, which turns up and down.
void ScrollView::Wheel(Vector2 notches) {
    if (!IsRunning() || m_isFrozen || m_isPressed || !m_takesWheel) return;
    const Vector2 way = Movable(CanMoveDown() ? notches * -1 : Vector2{notches.y - notches.x, 0});
    if (TakeNotch) {
        for (m_notches += way.x; std::abs(m_notches) >= 1; m_notches -= std::copysign(1.0F, m_notches))
            TakeNotch(m_notches < 0 ? 1 : -1);
        return;
    }
    if (way == Vector2{}) return;
    constexpr float Notch = 260, Strength = 3.5F;
    const Vector2 from = m_glide ? m_glide->to : Object().LocalPosition().XY();
    SpringTo(Inside(from + way * Notch), Strength);
}

// The speed of the last moments, for when the finger lets go.
void ScrollView::MeasureSpeed() {
    const float seconds = Clock::RealFrameSeconds();
    if (seconds > 0) m_speed = m_speed * 0.5F + m_dragged * (0.5F / seconds);
    m_dragged = {};
    if (m_speed.Length() < 1) m_speed = {};
}

void ScrollView::AdvanceGlide(float seconds) {
    const Vector2 way = m_glide->to - Object().LocalPosition().XY();
    if (m_speed != Vector2{}) m_speed = way * m_glide->strength;  // it has taken over a flick
    constexpr float Beyond = 24;  // it heads for a place behind: it would creep over the last bit for ever
    const float left = way.Length();
    const float next = (left + Beyond) * std::exp(-m_glide->strength * seconds) - Beyond;
    if (next > 0) return MoveBy(way * (1 - next / left));
    MoveBy(way);
    m_speed = {};
    const std::function<void()> finished = std::move(m_glide->finished);
    m_glide.reset();
    if (finished)
        finished();
    else
        Restrict();  // the content may have changed its size meanwhile
}

// In a window of another shape they lie elsewhere. The upper one still shows the same, or the lower one where he was at
// the end.
void ScrollView::FollowEdges() {
    const Rect now = GetPanel().RestingRect(), last = std::exchange(m_edges, now);
    if ((now.width == last.width && now.height == last.height) || m_isPressed || m_glide) return;
    if (!CanMoveAcross() && !m_isCentred && last.height > 0) {
        const Rect content = Content();
        const float below = last.y + GetPanel().ClipOffset().y - content.y;
        const bool wasAtEnd = below < 1 && content.height > last.height;
        MoveBy({0, now.y - last.y + (wasAtEnd ? 0 : now.height - last.height)});
    }
    Restrict(true);
}

void ScrollView::OnLateFrame() {
    if (m_resets) ResetPosition();
    FollowEdges();
    const float seconds = Clock::RealFrameSeconds();
    if (m_isPressed) {
        MeasureSpeed();
    } else if (m_glide) {
        AdvanceGlide(seconds);
    } else if (m_speed != Vector2{}) {
        MoveBy(m_speed * seconds);
        const bool isOutside = WayBack().Length() > 0.5F;
        m_speed = m_speed * std::exp(-seconds * (isOutside ? 20.0F : 3.5F));
        if (m_speed.Length() > 20) return;
        Restrict();
        if (!m_glide) m_speed = {};
    }
}

}  // namespace engine
