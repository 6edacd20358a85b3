#pragma once

#include "engine/core/Curve.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace engine {

enum class TweenLoop { Once, Loop, PingPong };

// Changes something of its object over time, in real time. Begins each time that its object is shown:
// <TweenPosition from="0 -60" to="0 0" duration="0.2"/>. With enabled="false" it waits for code or a PlayTween.
class Tween : public Component {
public:
    Event<> Finished;

    float Duration() const { return m_duration; }
    void SetDuration(float seconds) { m_duration = seconds; }
    void SetDelay(float seconds) { m_delay = seconds; }
    int Group() const { return m_group; }
    void SetCurve(Curve curve) { m_curve = std::move(curve); }
    void SetLoop(TweenLoop loop) { m_loop = loop; }

    // From where it is now. Enabling the component does the same, but starts over when it had come to its end or begins
    // by itself.
    void Play(bool forward = true);
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    // At its start (the end, when it last played in reverse). Doesn't start or stop it.
    void ResetToBeginning() { JumpTo(m_forward ? 0 : 1); }
    void JumpToStart() { JumpTo(0); }
    void JumpToEnd() { JumpTo(1); }
    bool IsPlaying() const { return IsRunning(); }
    float Progress() const { return m_progress; }  // 0 to 1

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnFrame() override;

protected:
    // 0 is from, 1 is to; the curve may overshoot.
    virtual void Show(float value) = 0;

private:
    void JumpTo(float progress);
    void ShowNow();
    void End();

    Curve m_curve;
    float m_duration = 1, m_delay = 0, m_progress = 0, m_wait = 0;
    int m_group = 0;
    TweenLoop m_loop = TweenLoop::Once;
    bool m_forward = true, m_isFirstFrame = true, m_beginsWhenShown = false;
};

template <typename Value>
class TweenOf : public Tween {
public:
    const Value& From() const { return m_from; }
    const Value& To() const { return m_to; }
    void SetFrom(const Value& from) { m_from = from; }
    void SetTo(const Value& to) { m_to = to; }
    virtual Value Present() const = 0;
    void DescribeFields(FieldList& fields) override {
        Tween::DescribeFields(fields);
        fields("from", m_from);
        fields("to", m_to);
    }

protected:
    Value m_from{}, m_to{};
};

class TweenPosition : public TweenOf<Vector3> {
public:
    Vector3 Present() const override;

protected:
    void Show(float value) override;
};

class TweenRotation : public TweenOf<Vector3> {  // degrees
public:
    Vector3 Present() const override;

protected:
    void Show(float value) override;
};

class TweenScale : public TweenOf<Vector3> {
public:
    TweenScale() { m_from = m_to = One3; }
    Vector3 Present() const override;

protected:
    void Show(float value) override;
};

class TweenColor : public TweenOf<Color> {
public:
    Color Present() const override;

protected:
    void Show(float value) override;
};

class TweenAlpha : public TweenOf<float> {
public:
    TweenAlpha() { m_from = m_to = 1; }
    float Present() const override;

protected:
    void Show(float value) override;
};

class TweenSize : public TweenOf<Vector2> {
public:
    Vector2 Present() const override;

protected:
    void Show(float value) override;
};

// Plays the object's tween of this kind, made when there is none, from what it shows now:
// BeginTween<TweenPosition>(object, 0.35F, {0, 200, 0});
template <typename T>
T* BeginTween(SceneObject& object, float seconds, const std::remove_cvref_t<decltype(std::declval<T>().To())>& to) {
    T* tween = object.Get<T>();
    if (!tween) tween = object.Add<T>();
    tween->SetEnabled(false);
    tween->SetFrom(tween->Present());
    tween->SetTo(to);
    tween->SetDuration(seconds);
    tween->JumpToStart();
    tween->PlayForward();
    return tween;
}

}  // namespace engine
