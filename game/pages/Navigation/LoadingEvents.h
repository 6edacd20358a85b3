#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Tween.h"

namespace kickvane {

// What the transition's panel does at the marks of its animation.
class LoadingEvents : public engine::Component {
public:
    void IntroAnimEvent();
    void OutroAnimEvent();
    void IntroFinish() {}
    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Ref<engine::Tween> m_tweenFullscreen, m_tweenPanel;
};

// The turning ball of the transition. State 2 plays its way out.
class BallAnimation : public engine::Component {
public:
    static constexpr int Running = 0, Outro = 2;
    int State() const { return m_state; }
    void SetState(int state);
    void DescribeFields(engine::FieldList& fields) override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    float m_degreesPerSecond = 240;
    int m_state = Running;
};

}  // namespace kickvane
