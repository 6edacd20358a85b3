#include "engine/ui/Tween.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/graphics/Text3D.h"
#include "engine/ui/Widget.h"

namespace engine {

ENGINE_COMPONENT(TweenPosition);
ENGINE_COMPONENT(TweenRotation);
ENGINE_COMPONENT(TweenScale);
ENGINE_COMPONENT(TweenColor);
ENGINE_COMPONENT(TweenAlpha);
ENGINE_COMPONENT(TweenSize);

void Tween::DescribeFields(FieldList& fields) {
    m_beginsWhenShown = IsEnabled();
    fields("duration", m_duration);
    fields("delay", m_delay);
    fields("curve", m_curve);
    fields("group", m_group);
    fields("loop", m_loop);
}

void Tween::Play(bool forward) {
    if (!IsRunning()) {
        const float progress = m_progress;
        SetEnabled(true);
        JumpTo(progress);
    }
    m_forward = forward;
}

// Played by code and hidden on its way, it goes on where it was.
void Tween::OnEnabled() {
    if (m_beginsWhenShown) m_forward = true;
    const bool startsOver = m_beginsWhenShown || m_progress == (m_forward ? 1 : 0);
    // What waits, or is shown after the tweens' turn, would be drawn as it is in the end.
    startsOver ? ResetToBeginning() : JumpTo(m_progress);
}

void Tween::JumpTo(float progress) {
    m_progress = progress;
    m_isFirstFrame = true;
    m_wait = m_delay;
    ShowNow();
}

void Tween::ShowNow() { Show(m_curve.IsEmpty() ? m_progress : m_curve.At(m_progress)); }

void Tween::OnFrame() {
    // The frame in which it begins may have been a long one and doesn't count.
    float seconds = std::exchange(m_isFirstFrame, false) ? 0 : Clock::RealFrameSeconds();
    if (m_wait > 0) {
        m_wait -= seconds;
        if (m_wait > 0) return;
        seconds = -m_wait;
    }
    const float step = m_duration > 0 ? seconds / m_duration : 1;
    m_progress += m_forward ? step : -step;
    if (m_progress >= 0 && m_progress <= 1 && !(m_duration <= 0 || m_progress == (m_forward ? 1 : 0))) {
        ShowNow();
        return;
    }
    if (m_loop == TweenLoop::Loop && m_duration > 0) {
        m_progress -= std::floor(m_progress);
        ShowNow();
    } else if (m_loop == TweenLoop::PingPong && m_duration > 0) {
        m_progress = std::clamp(m_forward ? 2 - m_progress : -m_progress, 0.0F, 1.0F);
        m_forward = !m_forward;
        ShowNow();
    } else {
        End();
    }
}

void Tween::End() {
    m_progress = m_forward ? 1 : 0;
    ShowNow();
    m_beginsWhenShown ? Rest() : SetEnabled(false);
    Finished();
}

// Code adds a tween before it says where to go. Until then, with both ends alike, the object stays as it is.

Vector3 TweenPosition::Present() const { return Object().LocalPosition(); }
void TweenPosition::Show(float value) {
    if (m_from != m_to) Object().SetLocalPosition(m_from + (m_to - m_from) * value);
}

Vector3 TweenRotation::Present() const { return Object().LocalRotation().EulerAngles(); }
void TweenRotation::Show(float value) {
    if (m_from != m_to) Object().SetLocalEuler(m_from + (m_to - m_from) * value);
}

Vector3 TweenScale::Present() const { return Object().LocalScale(); }
void TweenScale::Show(float value) {
    if (m_from != m_to) Object().SetLocalScale(m_from + (m_to - m_from) * value);
}

Color TweenColor::Present() const {
    const Widget* widget = Get<Widget>();
    return widget ? widget->GetColor() : White;
}
void TweenColor::Show(float value) {
    if (m_from != m_to) Require<Widget>().SetColor(Lerp(m_from, m_to, value));
}

float TweenAlpha::Present() const {
    const Widget* widget = Get<Widget>();
    return widget ? widget->Alpha() : 1;
}
void TweenAlpha::Show(float value) {
    if (m_from == m_to) return;
    const float alpha = std::clamp(LerpFree(m_from, m_to, value), 0.0F, 1.0F);
    if (Widget* widget = Get<Widget>()) return widget->SetAlpha(alpha);
    auto& sprite = Require<SpriteRenderer>();
    sprite.SetColor(sprite.GetColor().WithAlpha(alpha));
}

Vector2 TweenSize::Present() const {
    const Widget* widget = Get<Widget>();
    return widget ? widget->Size() : Vector2{};
}
void TweenSize::Show(float value) {
    if (m_from != m_to) Require<Widget>().SetSize(m_from + (m_to - m_from) * value);
}

}  // namespace engine
