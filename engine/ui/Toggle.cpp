#include "engine/ui/Toggle.h"

#include "engine/ui/Button.h"

namespace engine {
namespace {
constexpr Vector2 SwitchSize{144, 72}, KnobSize{72, 76};
}  // namespace

ENGINE_WIDGET(Toggle, "toggle");

void Toggle::DescribeFields(FieldList& fields) {
    Sprite& look = *Object().GetOrAdd<Sprite>();
    const bool isNew = look.Size() == Vector2{100, 100};
    look.DescribeFields(fields);
    fields("on", m_on);
    const bool hasLook = !look.ShapeName().empty() || !look.SpriteName().empty() || Object().ChildCount() > 0;
    if (hasLook) return;
    if (isNew && look.Size() == Vector2{100, 100}) look.SetSize(SwitchSize);
    look.SetSprite("pill_72");
    SceneObject* knob = SceneObject::Make("Knob", &Object());
    Sprite* disc = knob->Add<Sprite>();
    disc->SetSprite("knob");
    disc->SetSize(KnobSize);
    m_drawsSwitch = true;
}

void Toggle::OnCreated() {
    Object().GetOrAdd<TapArea>();
    Show();
}

void Toggle::SetOnQuietly(bool on) {
    m_on = on;
    Show();
}

void Toggle::SetOn(bool on) {
    if (on == m_on) return;
    SetOnQuietly(on);
    Changed();
}

void Toggle::OnTap() {
    SetOn(!m_on);
    Button::AnyTapped()("");
}

void Toggle::Show() {
    if (SceneObject* on = ChildOptional("On")) on->SetActive(m_on);
    if (SceneObject* off = ChildOptional("Off")) off->SetActive(!m_on);
    if (!m_drawsSwitch) return;
    Sprite* track = Get<Sprite>();
    track->SetPaint(Theme::GetPaint(m_on ? "green" : "ink3"));
    const float end = (track->Width() - KnobSize.x) / 2;
    if (SceneObject* knob = ChildOptional("Knob")) knob->SetLocalPosition({m_on ? end : -end, 0, 0});
}

}  // namespace engine
