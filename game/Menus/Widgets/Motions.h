#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Plays the tweens of its object's PlayTween now and again: the light that crosses a button.
class UIReflection : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Shine();
    float m_interval = 10;  // seconds
};

// The position tween of its object starts from where a layout has put the object.
// On no screen yet.
class TweenFixX : public engine::Component {
public:
    void OnEnabled() override;

private:
    engine::Task<> TakePlace();
};

// A figure in the background: it walks, and does something with its hands or head, each from its own moment on.
// On no screen yet.
class RandAnimFrame : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    bool m_muteExtraAnims = false;
};

}  // namespace kickvane
