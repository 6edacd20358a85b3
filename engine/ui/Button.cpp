#include "engine/ui/Button.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprites.h"

namespace engine {
namespace {

Ref<Button> s_current;

// Makes its object a little smaller while it is pressed.
class PressScale : public Component {
public:
    void Follow(bool down) {
        if (down && m_share == 0) m_full = m_shown = Object().LocalScale();
        m_down = down;
        SetEnabled(true);
    }
    void OnFrame() override {
        const float seconds = m_down ? 0.06F : 0.12F;
        m_share = std::clamp(m_share + (m_down ? 1 : -1) * Clock::RealFrameSeconds() / seconds, 0.0F, 1.0F);
        // A tap may have made the object larger for good.
        if (Object().LocalScale() != m_shown) m_full = Object().LocalScale();
        m_shown = m_full * (1 - 0.04F * m_share);
        Object().SetLocalScale(m_shown);
        if (m_share == (m_down ? 1 : 0)) SetEnabled(false);
    }

private:
    Vector3 m_full, m_shown;
    float m_share = 0;
    bool m_down = false;
};

// Keeps an icon at the left of its button's text, and both together in the middle.
class IconPlace : public Component {
public:
    Ref<Label> label;
    void OnLateFrame() override {
        const float text = label ? label->TextSize().x : 0;
        if (text == m_text) return;
        m_text = text;
        const float icon = Get<Widget>()->Width(), whole = icon + Gap + text;
        Vector3 place = Object().LocalPosition();
        Object().SetLocalPosition({-whole / 2 + icon / 2, place.y, 0});
        place = label->Object().LocalPosition();
        label->Object().SetLocalPosition({whole / 2 - text / 2, place.y, 0});
    }
    static constexpr float Gap = 14;

private:
    float m_text = -1;
};

// Larger buttons write larger: 50 at a height of 100, 108 at 212.
float FontSizeFor(Vector2 size) {
    if (size.x < size.y * 1.3F) return size.x * 0.6F;
    constexpr std::array<Vector2, 4> steps{{{100, 50}, {120, 56}, {176, 72}, {212, 108}}};
    if (size.y <= steps[0].x) return size.y / 2;
    for (std::size_t i = 1; i < steps.size(); ++i)
        if (size.y <= steps[i].x)
            return Lerp(steps[i - 1].y, steps[i].y, (size.y - steps[i - 1].x) / (steps[i].x - steps[i - 1].x));
    return steps.back().y;
}

}  // namespace

ENGINE_WIDGET(Button, "button");

Button* Button::Current() { return s_current; }
Event<const std::string&>& Button::AnyTapped() {
    static Event<const std::string&> anyTapped;
    return anyTapped;
}

void Button::DescribeFields(FieldList& fields) {
    Sprite& look = *Object().GetOrAdd<Sprite>();
    look.DescribeFields(fields);
    fields("sound", m_sound);
    fields("interactive", m_interactive);
    std::string text;
    TextKey key;
    PictureName icon;
    fields("text", text);
    fields("key", key);
    fields("icon", icon);
    const bool isPainted = look.GetPaint() != Paint() || look.GetColor().WithAlpha(1) != White;
    if (look.ShapeName().empty() && look.SpriteName().empty() &&
        (isPainted || !text.empty() || !key.empty() || !icon.empty()))
        look.SetShape("button");
    m_shape = look.ShapeName();
    MakeParts(text, key, icon);
}

void Button::MakeParts(const std::string& text, const std::string& key, const std::string& icon) {
    const Sprite& look = *Get<Sprite>();
    const Shape* shape = Theme::FindShape(m_shape);
    const Vector2 size = look.Size();
    const float lift = shape ? shape->lift : 0;
    const bool hasText = !text.empty() || !key.empty();
    if (hasText) {
        m_label = FindOptional<Label>("Label");
        if (!m_label) {
            SceneObject* child = SceneObject::Make("Label", &Object());
            child->SetLocalPosition({0, lift, 0});
            m_label = child->Add<Label>();
            m_label->SetStyle("button");
            m_label->SetFontSize(FontSizeFor(size));
            m_label->SetOn(look.GetPaint());
            const float air = size.x < size.y * 1.3F ? 0 : std::max(size.y * 0.42F, 48.0F);
            m_label->SetSize({size.x - air - (icon.empty() ? 0 : size.y * 0.56F + IconPlace::Gap), size.y});
        }
        if (key.empty())
            m_label->SetText(text);
        else
            m_label->SetKey(key);
    }
    if (icon.empty()) return;
    Sprite* picture = FindOptional<Sprite>("Icon");
    if (!picture) {
        SceneObject* child = SceneObject::Make("Icon", &Object());
        child->SetLocalPosition({0, lift, 0});
        picture = child->Add<Sprite>();
        // Glyphs bring no room of their own, pictures do.
        const SpriteImage* image = Sprites::Find(icon);
        const bool isGlyph = image && image->size.x < 100;
        const float edge = hasText ? size.y * 0.56F : std::min(size.x, size.y) * (isGlyph ? 0.5F : 0.66F);
        picture->SetSize({edge, edge});
        if (hasText) child->Add<IconPlace>()->label = m_label;
    }
    picture->SetSprite(icon);
}

void Button::OnCreated() {
    Object().GetOrAdd<Sprite>();
    TapArea* area = Object().GetOrAdd<TapArea>();
    if (!m_interactive) {
        area->SetEnabled(false);
        ShowState();
    }
}

void Button::OnDisabled() {
    if (std::exchange(m_down, false)) ShowState();
}

void Button::SetInteractive(bool interactive) {
    if (interactive == m_interactive) return;
    m_interactive = interactive;
    Object().GetOrAdd<TapArea>()->SetEnabled(interactive);
    m_down = false;
    ShowState();
}

void Button::ShowState() {
    Sprite* look = Get<Sprite>();
    const Shape* shape = m_shape.empty() ? nullptr : Theme::FindShape(m_shape);
    if (!look || !shape) return;
    const bool isOff = !m_interactive && !shape->disabled.empty(), isDown = m_down && !shape->pressed.empty();
    look->SetShape(isOff ? shape->disabled : isDown ? shape->pressed : m_shape);
    Sink(isDown ? shape->sink : 0);
    if (m_label) m_label->SetOn(isOff ? Theme::GetPaint("grey") : look->GetPaint());
}

void Button::Sink(float units) {
    if (units == m_sunkBy) return;
    for (const Ref<SceneObject>& child : m_sunk)
        if (child) child->SetLocalPosition(child->LocalPosition() + Up * m_sunkBy);
    m_sunk.clear();
    m_sunkBy = units;
    if (units == 0) return;
    for (SceneObject* child : Object().Children()) {
        m_sunk.emplace_back(child);
        child->SetLocalPosition(child->LocalPosition() - Up * units);
    }
}

void Button::OnPress(bool down) {
    if (down == m_down) return;
    m_down = down;
    const Shape* shape = m_shape.empty() ? nullptr : Theme::FindShape(m_shape);
    if (shape && !shape->pressed.empty())
        ShowState();
    else
        Object().GetOrAdd<PressScale>()->Follow(down);
}

void Button::OnTap() {
    if (!m_interactive) return;
    const Ref<Button> outer = std::exchange(s_current, Ref<Button>(this));
    const std::string sound = m_sound;
    LogDebug("tap on {}", Object().Path());
    Tapped();
    AnyTapped()(sound);
    s_current = outer;
}

}  // namespace engine
