#pragma once

#include <functional>

#include "engine/core/Curve.h"
#include "engine/scene/Component.h"

namespace kickvane {

// The sound that goes along with a moving value: once at its start, or again and again while it moves.
class StepSound {
public:
    void DescribeFields(engine::FieldList& fields);
    void Begin(bool valueMoves, bool fromNothing);
    void Step(double now);

private:
    void Play() const;
    engine::SoundName m_sound;
    float m_soundStep = 0.1F, m_gathered = 0;
    double m_last = 0;
    bool m_playOnce = false, m_playSound = true, m_enabled = false;
};

// Moves something shown from one number to another along a curve, in game time.
class BaseLerper : public engine::Component {
public:
    // A running one starts anew. Callbacks of runs that never ended are called with the next end.
    void Play();
    void Play(float from, float to, float duration, std::function<void()> finished = {});
    // Shows the end at once. Nobody is called.
    void Stop();
    void ForceValue(float value) { UpdateUIElement(value); }
    bool IsPlaying() const { return m_moving; }

    const engine::Curve& AnimCurve() const { return m_animCurve; }
    void SetAnimCurve(engine::Curve curve) { m_animCurve = std::move(curve); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnDisabled() override;

protected:
    virtual void UpdateUIElement(float value) = 0;

private:
    engine::Task<> Animate();

    engine::Curve m_animCurve = *engine::Curve::Parse("easeOut");
    std::vector<std::function<void()>> m_finished;
    StepSound m_sound;
    engine::TaskHandle m_flow;
    float m_from = 0, m_to = 100, m_duration = 10;
    bool m_moving = false;
};

// Counts in the label on its own object. Formats: "0", "0.0", "0.00", and "0.#" for 7.5 but 10.
class LabelLerper : public BaseLerper {
public:
    void SetFormat(std::string format) { m_format = std::move(format); }
    void SetPrefix(std::string prefix) { m_prefix = std::move(prefix); }
    void ShowPercent(bool percent = true) { m_isPercent = percent; }
    std::string Text(float value) const;  // with prefix and suffix

    void DescribeFields(engine::FieldList& fields) override;

protected:
    void UpdateUIElement(float value) override;

private:
    std::string Number(float value) const;
    std::string m_format = "0.00", m_prefix, m_suffix;
    bool m_isPercent = false;
};

// Moves the progress bar on its own object; 100 is full.
class ProgressBarLerper : public BaseLerper {
protected:
    void UpdateUIElement(float value) override;
};

// Fills the sprite on its own object; 100 is full.
class UISpriteFillLerper : public BaseLerper {
protected:
    void UpdateUIElement(float value) override;
};

// Three round sprites that draw an arc with round ends: a cap at its start, the filled part, and a cap that runs ahead
// of it.
class CircleProgressBarSetter : public engine::Component {
public:
    void SetValue(float progress);  // 0 to 1
    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Ref<engine::SceneObject> m_start, m_fill, m_end;
    float m_differenceBetweenFillAndStartEnd = 0;
};

// Moves the gauge whose setter is on the same object.
class CircleProgressBarLerper : public BaseLerper {
protected:
    void UpdateUIElement(float value) override;
};

// Moves a whole number one piece at a time.
class BasePiecesLerper : public engine::Component {
public:
    void Play();
    // Seconds for each piece.
    void Play(int from, int to, float duration, std::function<void()> finished = {});
    // Shows the end at once. Nobody is called.
    void Stop();
    void ForceValue(int value) { UpdateUIElement(value, false); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnDisabled() override { Stop(); }

protected:
    virtual void UpdateUIElement(int value, bool animated) = 0;
    int m_from = 100, m_to = 100;  // the same while it stands still
    engine::TaskHandle m_flow;

private:
    engine::Task<> Animate();
    std::vector<std::function<void()>> m_finished;
    StepSound m_sound;
    float m_duration = 0.3F;
};

}  // namespace kickvane
