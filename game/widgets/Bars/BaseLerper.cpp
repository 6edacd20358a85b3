#include "game/widgets/Bars/BaseLerper.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using engine::Clock;

ENGINE_COMPONENT(LabelLerper);
ENGINE_COMPONENT(ProgressBarLerper);
ENGINE_COMPONENT(UISpriteFillLerper);
ENGINE_COMPONENT(CircleProgressBarLerper);
ENGINE_COMPONENT(CircleProgressBarSetter);

namespace {

void CallAll(std::vector<std::function<void()>>& callbacks) {
    for (const auto& callback : std::exchange(callbacks, {})) callback();
}

}  // namespace

// --- sound

void StepSound::DescribeFields(engine::FieldList& fields) {
    fields("sound", m_sound);
    fields("soundStep", m_soundStep);
    fields("playOnce", m_playOnce);
    fields("playSound", m_playSound);
}

void StepSound::Begin(bool valueMoves, bool toNothing) {
    m_enabled = valueMoves;
    m_last = Clock::Time();
    if (m_playOnce || toNothing) Play();
}

void StepSound::Step(double now) {
    if (m_enabled && !m_sound.empty()) {
        m_gathered += static_cast<float>(now - m_last);
        if (m_gathered > m_soundStep && !m_playOnce) {
            m_gathered = 0;
            Play();
        }
    }
    m_last = now;
}

void StepSound::Play() const {
    SoundMNG& sounds = SoundMNG::Required();
    if (m_playSound && !m_sound.empty()) sounds.PlaySoundOne(sounds.playerBebidas, m_sound);
}

// --- continuous values

void BaseLerper::DescribeFields(engine::FieldList& fields) {
    fields("from", m_from);
    fields("to", m_to);
    fields("duration", m_duration);
    fields("curve", m_animCurve);
    m_sound.DescribeFields(fields);
}

void BaseLerper::Play(float from, float to, float duration, std::function<void()> finished) {
    if (finished) m_finished.push_back(std::move(finished));
    m_from = from;
    m_to = to;
    m_duration = duration;
    Play();
}

void BaseLerper::Play() {
    m_flow.Stop();
    m_sound.Begin(m_from != m_to, m_to == 0);
    m_moving = true;
    m_flow = Routine(Animate());
}

engine::Task<> BaseLerper::Animate() {
    const double start = Clock::Time();
    // The last value shown is the curve's end; the callbacks follow a frame later.
    for (double elapsed = 0; elapsed <= m_duration && std::abs(m_duration) > 0.001F;) {
        elapsed = std::max(0.0, Clock::Time() - start);
        const float part = std::clamp(m_animCurve.At(static_cast<float>(elapsed) / m_duration), 0.0F, 1.0F);
        UpdateUIElement(m_from + (m_to - m_from) * part);
        m_sound.Step(Clock::Time());
        co_await engine::NextFrame();
    }
    m_moving = false;
    CallAll(m_finished);
}

void BaseLerper::Stop() {
    m_flow.Stop();
    m_moving = false;
    UpdateUIElement(m_to);
}

void BaseLerper::OnDisabled() {
    // What was hidden half way shows its end when it is seen again.
    if (m_moving) Stop();
}

void LabelLerper::DescribeFields(engine::FieldList& fields) {
    BaseLerper::DescribeFields(fields);
    fields("format", m_format);
    fields("prefix", m_prefix);
    fields("suffix", m_suffix);
}

std::string LabelLerper::Number(float value) const {
    const std::size_t point = m_format.find('.');
    const int decimals = point == std::string::npos ? 0 : static_cast<int>(m_format.size() - point - 1);
    std::string number = engine::FixedText(value, decimals);
    if (m_format.ends_with(".#") && number.ends_with(".0")) number.resize(number.size() - 2);
    return m_isPercent ? engine::LocalizedPercent(number) : engine::LocalizedDecimal(number);
}
std::string LabelLerper::Text(float value) const { return m_prefix + Number(value) + m_suffix; }

void LabelLerper::UpdateUIElement(float value) { Require<engine::Label>().SetText(Text(value)); }

void ProgressBarLerper::UpdateUIElement(float value) { Require<engine::ProgressBar>().SetValue(value / 100); }

void UISpriteFillLerper::UpdateUIElement(float value) { Require<engine::Sprite>().SetFill(value / 100); }

void CircleProgressBarSetter::DescribeFields(engine::FieldList& fields) {
    fields.Optional("start", m_start);
    fields("fill", m_fill);
    fields.Optional("end", m_end);
    fields("difference", m_differenceBetweenFillAndStartEnd);
}

void CircleProgressBarSetter::SetValue(float progress) {
    const auto show = [](engine::SceneObject* object, float amount) {
        if (auto* sprite = engine::ComponentOf<engine::Sprite>(object)) sprite->SetFill(std::min(1.0F, amount));
    };
    show(m_start, m_differenceBetweenFillAndStartEnd);
    show(m_fill, progress);
    show(m_end, progress + m_differenceBetweenFillAndStartEnd);
}

void CircleProgressBarLerper::UpdateUIElement(float value) { Require<CircleProgressBarSetter>().SetValue(value / 100); }

// --- pieces

void BasePiecesLerper::DescribeFields(engine::FieldList& fields) {
    fields("duration", m_duration);
    m_sound.DescribeFields(fields);
}

void BasePiecesLerper::Play(int from, int to, float duration, std::function<void()> finished) {
    if (finished) m_finished.push_back(std::move(finished));
    m_from = from;
    m_to = to;
    m_duration = duration;
    Play();
}

void BasePiecesLerper::Play() {
    m_flow.Stop();
    if (!Object().IsActiveSelf()) return;
    m_sound.Begin(m_from != m_to, m_to == 0);
    m_flow = Routine(Animate());
}

engine::Task<> BasePiecesLerper::Animate() {
    double last = Clock::Time();
    while (m_from != m_to) {
        co_await engine::NextFrame();
        if (Clock::Time() - last <= m_duration) continue;
        m_from += m_from < m_to ? 1 : -1;
        UpdateUIElement(m_from, true);
        last = Clock::Time();
        m_sound.Step(last);
    }
    CallAll(m_finished);
}

void BasePiecesLerper::Stop() {
    m_flow.Stop();
    if (m_from != m_to) UpdateUIElement(m_from = m_to, false);
}

}  // namespace kickvane
