#include "engine/ui/ProgressBar.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Button.h"
#include "engine/ui/Page.h"

namespace engine {
namespace {
constexpr Vector2 KnobSize{72, 76};
}  // namespace

ENGINE_WIDGET(ProgressBar, "bar");
ENGINE_WIDGET(Slider, "slider");

void ProgressBar::DescribeFields(FieldList& fields) {
    Sprite& track = *Object().GetOrAdd<Sprite>();
    const Paint before = track.GetPaint();
    track.DescribeFields(fields);
    Paint paint = Theme::GetPaint("blue");
    fields("color", paint);
    track.SetPaint(before);
    fields("value", m_value);
    fields("steps", m_steps);
    fields("fills", m_fills);
    fields("bar", m_foreground);
    if (!m_foreground) MakeParts(paint);
}

void ProgressBar::MakeParts(const Paint& paint) {
    Sprite& track = *Get<Sprite>();
    const std::string height = track.Height() > 40 ? "48" : "32";
    if (track.ShapeName().empty() && track.SpriteName().empty()) {
        track.SetSprite("pill_" + height);
        track.SetPaint(Theme::GetPaint("deep"));
    }
    SceneObject* child = ChildOptional("Fill");
    if (!child) {
        child = SceneObject::Make("Fill", &Object());
        child->SetSiblingIndex(0);  // under what the file puts on the bar
    }
    m_foreground = child->GetOrAdd<Sprite>();
    m_foreground->SetSprite("fill_" + height);
    m_foreground->SetPaint(paint);
    m_foreground->SetSize(track.Size());
}

void ProgressBar::OnCreated() {
    if (!m_foreground) m_foreground = FindOptional<Sprite>("Fill");
    if (!m_foreground) return;
    m_fullWidth = m_foreground->Width();
    m_left = m_foreground->Object().LocalPosition().x - m_fullWidth / 2;
    Show();
}

void ProgressBar::SetValueQuietly(float value) {
    value = std::clamp(value, 0.0F, 1.0F);
    if (m_steps > 0) value = std::nearbyint(value * static_cast<float>(m_steps)) / static_cast<float>(m_steps);
    if (value == m_value) return;
    m_value = value;
    Show();
}

void ProgressBar::SetValue(float value) {
    const float before = m_value;
    SetValueQuietly(value);
    if (before != m_value) Changed();
}

void ProgressBar::Show() {
    if (!m_foreground || m_fullWidth <= 0) return;
    if (m_fills) {
        m_foreground->SetFill(m_value);
        return;
    }
    // Never narrower than high, or its round ends would break.
    const float least = std::min(m_foreground->Height(), m_fullWidth);
    const float width = std::max(m_fullWidth * m_value, least);
    m_foreground->SetEnabled(m_value > 0);
    m_foreground->SetWidth(width);
    Vector3 place = m_foreground->Object().LocalPosition();
    place.x = m_left + width / 2;
    m_foreground->Object().SetLocalPosition(place);
}

// --- slider

void Slider::DescribeFields(FieldList& fields) {
    ProgressBar::DescribeFields(fields);
    Get<Sprite>()->SetPaint(Color{0.624F, 0.769F, 0.89F});
    if (ChildOptional("Knob")) return;
    Sprite* knob = SceneObject::Make("Knob", &Object())->Add<Sprite>();
    knob->SetSprite("knob");
    knob->SetSize(KnobSize);
}

void Slider::OnCreated() {
    ProgressBar::OnCreated();
    Object().GetOrAdd<TapArea>()->SetGrow(24);
}

void Slider::Show() {
    ProgressBar::Show();
    const float width = Get<Sprite>()->Width();
    if (SceneObject* knob = ChildOptional("Knob")) knob->SetLocalPosition({(Value() - 0.5F) * width, 0, 0});
}

void Slider::FollowFinger() {
    const Page* page = Page::Of(Object());
    const float width = Get<Sprite>()->Width();
    if (page && width > 0) SetValue(page->FromPage(Object(), Touch::PagePoint()).x / width + 0.5F);
}

void Slider::OnPress(bool down) {
    if (down)
        FollowFinger();
    else
        Button::AnyTapped()("");
}

void Slider::OnDrag(Vector2) { FollowFinger(); }

}  // namespace engine
