#pragma once

#include "engine/core/Curve.h"
#include "engine/scene/Component.h"

namespace engine {

enum class TweenLoop { Once, Loop, PingPong };
constexpr auto FieldNames(TweenLoop) { return std::array{"once", "loop", "pingPong"}; }

// Changes something of its object over time. In real time. Plays while it is enabled and disables itself when done:
// <TweenPosition from="0 -60 0" to="0 0 0" duration="0.2" enabled="false"/> waits for code or a PlayTween.
class Tween : public Component {
public:
    Event<> Finished;

    float Duration() const { return m_duration; }
    void SetDuration(float seconds) { m_duration = seconds; }
    float Delay() const { return m_delay; }
    void SetDelay(float seconds) { m_delay = seconds; }
    int Group() const { return m_group; }
    void SetCurve(Curve curve) { m_curve = std::move(curve); }
    void SetLoop(TweenLoop loop) { m_loop = loop; }

    // From where it is now.
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Play(bool forward);
    // At its start (or end, when it last played in reverse), ready to play from there; doesn't start or stop it.
    void ResetToBeginning();
    void JumpToStart() { JumpTo(0); }
    void JumpToEnd() { JumpTo(1); }
    bool IsPlaying() const { return IsRunning(); }
    bool IsForward() const { return m_forward; }
    // How far it is, 0 to 1.
    float Progress() const { return m_progress; }

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnFrame() override;

protected:
    // The curve's value: 0 is from, 1 is to, and it may overshoot.
    virtual void Show(float value) = 0;

private:
    void JumpTo(float progress);
    Curve m_curve;
    float m_duration = 1, m_delay = 0, m_progress = 0;
    double m_startTime = -1;
    int m_group = 0;
    TweenLoop m_loop = TweenLoop::Once;
    bool m_forward = true;
};

template <typename Value>
class TweenOf : public Tween {
public:
    const Value& From() const { return m_from; }
    const Value& To() const { return m_to; }
    void SetFrom(const Value& from) { m_from = from; }
    void SetTo(const Value& to) { m_to = to; }
    // Starts anew from the present value: TweenPosition::Begin(object, 0.35F, target).
    virtual Value Present() const = 0;
    void DescribeFields(FieldList& fields) override {
        Tween::DescribeFields(fields);
        fields("from", m_from);
        fields("to", m_to);
    }

protected:
    Value m_from{}, m_to{};
};

// Makes or reuses the object's tween of this kind and plays it from the present value.
template <typename T, typename Value>
T* BeginTween(SceneObject& object, float seconds, const Value& to) {
    T* tween = object.GetOrAdd<T>();
    tween->SetEnabled(false);
    tween->SetFrom(tween->Present());
    tween->SetTo(to);
    tween->SetDuration(seconds);
    tween->JumpToStart();
    tween->PlayForward();
    return tween;
}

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

// Plays all tweens of one group on an object, or also below it, and tells when the last one ended.
// <PlayTween group="2" target="Panel_Info" withChildren="true" when="tap"/>
class PlayTween : public Component {
public:
    enum class When { Asked, Shown, Tapped };
    Event<> Finished;

    void Play(bool forward = true);
    void SetTarget(SceneObject* target) { m_target = target; }
    SceneObject* Target() const;
    int Group() const { return m_group; }
    void SetGroup(int group) { m_group = group; }
    void SetDelay(float seconds) { m_delay = seconds; }
    bool IsPlaying() const { return m_left > 0; }

    void DescribeFields(FieldList& fields) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    void PlayNow();
    void OnOneFinished();
    Ref<SceneObject> m_target;
    int m_group = 0, m_left = 0;
    float m_delay = 0;
    bool m_withChildren = false, m_forward = true, m_restarts = true;
    bool m_showsTarget = true, m_hidesAfterReverse = false;
    When m_when = When::Asked;
};
constexpr auto FieldNames(PlayTween::When) { return std::array{"asked", "shown", "tapped"}; }

}  // namespace engine
